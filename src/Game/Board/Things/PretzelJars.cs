using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Pretzel jars wait for <see cref="Pretzels"/>. Each cleared pretzel flies into the jar that needs the fewest. A full
/// jar flies to its goal.
/// </summary>
public sealed class PretzelJars : ThingOnBoard
{
    /// <summary>Pretzel jars are of the same kind as honey jars, whose row has this form.</summary>
    internal static ThingForm JarForm => new(LevelId.PretzelJar, "pretzelJar", at => at.Board.PretzelJars.Make(at.Piece, at.IsFromTop))
    {
        Counts = new("JarCounter", board => board.PretzelJars.pretzelJarNeeds),
        FromTop = [FromTopKind.One(FromTopId.PretzelJar)],
    };

    internal static Order JarOrder => new(OrderId.PretzelJar, "pretzelJar", board => board.PretzelJars.filledPretzelJars)
    {
        Asks = LevelId.PretzelJar,
        RocketsSeek = PieceKind.Pretzel,
    };

    /// <summary>The figure of a jar, and its glass, which carries the number.</summary>
    private const string Look = "pretzelJar";

    internal const string Glass = Look + "/jar-1";

    private const int PointsForBadge = 400,
        PointsForFullJar = 2500;

    /// <summary>Seconds that a pretzel flies, without the delay that <see cref="JarSplashes"/> adds.</summary>
    private const float FlightTime = 0.5f;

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
        var jar = Dress(piece, "GamePlay/pretzelJar", Look, standsOnCell);
        var count = StartCount(fromTop ? FromTopId.PretzelJar : null, CountFromLevel, pretzelJarNeeds);
        if (jar != null)
            ShowCountOn(jar.Require("jar-1"), count, -0.2f);
        Remember(piece, Need, count);
        piece.SetKind(PieceKind.CollectorJar);
        PretzelJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>Honey jars are of the same kind, but have another figure.</summary>
    internal static bool IsPretzelJar(SceneObject jar) => jar.Find(Look) != null;

    /// <summary>The jar collects: it stands free.</summary>
    internal void Register(SceneObject jar) => PretzelJarsOnBoard.AddOnce(jar);

    /// <summary>The jar collects no more: snow covers it, or it has gone.</summary>
    internal void Unregister(SceneObject jar) => PretzelJarsOnBoard.Remove(jar);

    internal void NoteFull(SceneObject jar) => fullPretzelJars.AddOnce(jar);

    // ---- Pretzels fly into jars ----

    /// <summary>
    /// A pretzel has been cleared. One with a badge counts for several, which several jars may share.
    /// </summary>
    internal void Feed(SceneObject pretzel)
    {
        if (PretzelJarsOnBoard.Count == 0)
            return;
        var units = SweetBadge.UnitsOf(pretzel);
        if (units > 1)
            AddPoints(PointsForBadge);
        foreach (var share in CollectorShare.ShareOut(units, PretzelJarsOnBoard, fits: _ => true))
            FeedJar(share.Collector, pretzel, share.Units, share.NeedsAfter);
    }

    private void FeedJar(SceneObject jar, SceneObject pretzel, int units, int needsAfter)
    {
        SendPretzel(pretzel, jar, units);
        jar.SetCount(Need, needsAfter);
        if (needsAfter > 0)
            return;

        // The number goes just before the last pretzel lands.
        var timeOfNumber = FlightTime - 0.05f;
        Destroy(jar.Find(Glass + "/" + Number), Board.JarSplashes.Delay + timeOfNumber);
        NoteFull(jar);
    }

    private void SendPretzel(SceneObject from, SceneObject jar, int units)
    {
        OpenLid(jar);
        if (Templates.Load("Prefabs/GamePlay/pretzel")?.Spawn(Object) is not { } pretzel)
            return;
        pretzel.Position = from.ToWorld(Pretzels.PlaceOnCell) with { Z = FlightDepth };
        var behindPretzel = from.Position with { Z = FlightDepth + 0.05f };
        ParticleSpawner.ParticlePool.Spawn("pretzel_collect", position: behindPretzel);
        StartClipOnce(BoardClips.Instance.PretzelJarOpen);
        StartClipOnce(BoardClips.Instance.PretzelDestroy);

        var arrival = new FlightArrival(pretzel, jar, units);
        var place = jar.Position with { Z = FlightDepth };
        var time = FlightTime + Board.JarSplashes.Delay;
        SendInto(pretzel, place, scale: 0.7f, time, delay: 0, () => LandInJar(arrival));
        Board.JarSplashes.DelayNext(0.05f);
    }

    private static void OpenLid(SceneObject jar)
    {
        var lid = jar.Find(Glass + "/jar-cap");
        var animator = lid == null ? null : lid.Get<StateAnimator>();
        if (animator != null)
            animator.SetBool("Honey_Jar_Up", true);
    }

    /// <param name="arrival">Its target is the jar, its count the pretzels that have come.</param>
    private void LandInJar(FlightArrival arrival)
    {
        Destroy(arrival.FlyingCopy);
        StartClip(BoardClips.Instance.PretzelIntoJar);
        var jar = arrival.Target;
        var glass = jar == null ? null : jar.Find(Glass);
        if (jar == null || glass == null)
            return;

        if (Board.JarSplashes.TrySplash(jar))
        {
            ShowFilled(glass);
            var inFront = jar.Position - new Vector3(0, 0, 0.05f);
            ParticleSpawner.ParticlePool.Spawn("pretzel_jar_in", position: inFront);
        }

        Trigger(jar, Glass, "HoneyJumpIn");
        Board.JarSplashes.CountArrival(glass.TextOf(Number), arrival.Count);
    }

    /// <summary>
    /// An empty jar has the picture "jar-2". After the first pretzel it shows the one of its part "jarFill".
    /// </summary>
    private static void ShowFilled(SceneObject glass)
    {
        var picture = glass.Get<BoardSprite>();
        var filled = glass.Find("jarFill");
        if (picture != null && filled != null && picture.Sprite == "jar-2")
            picture.Sprite = filled.Require<SpriteView>().Sprite;
    }

    // ---- Full jars ----

    internal void FindReady() => NoteReady(PretzelJarsOnBoard, fullPretzelJars, IsFull);

    private static bool IsFull(SceneObject jar)
    {
        var glass = jar.Find(Glass);
        return glass != null && (glass.Find(Number) == null || jar.CountOf(Need) == 0);
    }

    /// <summary>Full jars fly to their goal, one after the other. The sweets in their place are cleared.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (fullPretzelJars.Count == 0)
            yield break;
        List<Cell> emptied = [];
        foreach (var jar in fullPretzelJars.ToList())
        {
            PretzelJarsOnBoard.Remove(jar);
            if (jar == null || FindCell(jar) is not { } cell)
                continue;
            filledPretzelJars.Count++;
            AddPoints(PointsForFullJar);
            yield return Wait.Seconds(0.5f);

            SendFullJar(cell);
            if (jar == null)
                continue;
            jar.RemovePart(Look);
            jar.RemovePart(CellMaker.Splash);
            jar.SetKind(PieceKind.Sweet);
            emptied.Add(cell);
        }

        HitAndQueue(emptied);
        yield return StartRoutine(ClearQueuedCells());
        fullPretzelJars.Clear();
    }

    private void SendFullJar(Cell cell)
    {
        var flight = new SmallFlight(cell, OrderId.PretzelJar, "jarCollect", CollectJar) { LandsBelow = 0 };
        var flying = GoalFlights.SendSmall(flight);
        if (flying == null)
            return;
        FlightMotion.GrowAndShrink(flying);
        var sounds = BoardClips.Instance;
        StartClip(sounds.IceBagCountUpdate);
        StartClip(sounds.IceBagGiftDone);
        StartClip(sounds.IceBagCollect, 0.2f);
    }

    /// <summary>A full jar has arrived at its goal. It may finish the order.</summary>
    public void CollectJar(FlightArrival arrival)
    {
        Board.GoalProgress.UpdateOrder(OrderId.PretzelJar);
        GoalFlights.EndFlight(arrival, GoalFlights.IconHit);
    }
}
