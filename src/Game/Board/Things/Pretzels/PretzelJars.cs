using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Pretzel jars wait for <see cref="Pretzels"/>, which fly into them (<see cref="PretzelFlights"/>). A full jar flies
/// to its goal.
/// </summary>
public sealed class PretzelJars : BoardThing
{
    /// <summary>The figure of a jar, and its glass, which carries the number.</summary>
    private const string FigureName = "pretzelJar";

    internal const string Glass = FigureName + "/jar-1";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForFullJar = 2500;

    /// <summary>
    /// What the level says of the jars that have not been made yet: how many pretzels each of them takes.
    /// </summary>
    private readonly List<int> pretzelJarNeeds = [];

    public readonly List<SceneObject> PretzelJarsOnBoard = [];

    /// <summary>Jars that need no more pretzels. They leave with the next step.</summary>
    private readonly List<SceneObject> fullPretzelJars = [];

    private readonly OrderTally filledPretzelJars = new();

    private void Make(SceneObject piece, bool fromTop)
    {
        var standsOnCell = new Vector3(0, -0.42f, 0);
        var jar = ReplacePicture(piece, "GamePlay/pretzelJar", FigureName, standsOnCell);
        var count = StartCount(fromTop ? FromTopId.PretzelJar : null, pretzelJarNeeds);
        if (jar != null)
            PieceNumbers.AddCount(jar.Require("jar-1"), count, -0.2f);
        piece.AddHiddenNumber(NeedPart, count);
        piece.SetKind(PieceKind.CollectorJar);
        PretzelJarsOnBoard.Add(piece);
        if (count == 0)
            MarkFull(piece);
        ResetPieceScale(piece);
    }

    /// <summary>Honey jars are of the same kind, but have another figure.</summary>
    internal static bool IsPretzelJar(SceneObject jar) => jar.Find(FigureName) != null;

    /// <summary>The jar collects: it stands free.</summary>
    internal void Register(SceneObject jar) => PretzelJarsOnBoard.AddOnce(jar);

    /// <summary>The jar collects no more: snow covers it.</summary>
    internal void Unregister(SceneObject jar) => PretzelJarsOnBoard.Remove(jar);

    internal void MarkFull(SceneObject jar) => fullPretzelJars.AddOnce(jar);

    // ---- Full jars ----

    /// <summary>Full jars fly to their goal, one after the other. The sweets in their place are cleared.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (fullPretzelJars.Count == 0)
            yield break;
        List<Cell> emptied = [];
        foreach (var jar in ReadyThings.Take(fullPretzelJars))
        {
            PretzelJarsOnBoard.Remove(jar);
            if (jar == null || !jar.IsKind(PieceKind.CollectorJar) || FindCell(jar) is not { } cell)
                continue;
            filledPretzelJars.Count++;
            AddPoints(PointsForFullJar);
            yield return Wait.Seconds(PretzelFlights.FlightTime);

            // A copy of the jar flies, whatever has become of the piece meanwhile.
            SendFullJar(cell);
            if (jar == null)
                continue;
            // The piece is a sweet again, and is cleared with the others below.
            jar.RemovePart(FigureName);
            jar.RemovePart(SweetMaker.Splash);
            jar.SetKind(PieceKind.Sweet);
            emptied.Add(cell);
        }

        HitAndQueue(emptied);
        yield return StartRoutine(ClearQueuedCells());
    }

    private void SendFullJar(Cell cell)
    {
        var flight = new SmallFlight(cell, OrderId.PretzelJar, "jarCollect", CollectJar);
        var flying = GoalFlights.SendSmall(flight);
        if (flying == null)
            return;
        FlightMotion.GrowAndShrink(flying);
        // Full jars sound like ice bags that are collected.
        var sounds = BoardClips.Instance;
        PlaySound(sounds.IceBagCountUpdate);
        PlaySound(sounds.IceBagGiftDone);
        PlaySound(sounds.IceBagCollect, 0.2f);
    }

    /// <summary>A full jar has arrived at its goal. It may finish the order.</summary>
    public void CollectJar(FlightArrival arrival)
    {
        Board.GoalProgress.CloseOrder(OrderId.PretzelJar);
        GoalArrivals.EndHeavyFlight(arrival);
    }

    // ---- Their form and their order, for the rules of others ----

    /// <summary>How levels place them. They are pieces of the same kind as honey jars, whose rules list this.</summary>
    internal static ThingForm JarForm =>
        new(LevelId.PretzelJar, "pretzelJar", at => at.Board.PretzelJars.Make(at.Piece, at.IsFromTop))
        {
            Counts = new("JarCounter", board => board.PretzelJars.pretzelJarNeeds),
            FromTop = [FromTopKind.One(FromTopId.PretzelJar)],
        };

    /// <summary>
    /// The order for full jars. The rules of <see cref="Pretzels"/> list it, for rockets look for these then.
    /// </summary>
    internal static Order JarOrder =>
        new(OrderId.PretzelJar, "pretzelJar", board => board.PretzelJars.filledPretzelJars)
        {
            FormId = LevelId.PretzelJar,
            RocketTargetKind = PieceKind.Pretzel,
        };
}
