using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Honey jars lie among the sweets. Each sweet of their colour that is cleared anywhere flies into one of them. A full
/// jar bursts, and clears what is around it. <see cref="CollectorJars"/> has what they share with pretzel jars.
/// </summary>
public sealed class HoneyJars : BoardThing
{
    private HoneyJarBursts HoneyJarBursts => field ??= Create<HoneyJarBursts>();

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForJar = 250;

    /// <summary>How many sweets each jar takes that the level has yet to place, in the order of their cells.</summary>
    private readonly List<int> honeyJarNeeds = [];

    /// <summary>
    /// Jars that collect. Those under snow, a stone or the like are not among them; those behind wire are.
    /// </summary>
    public readonly List<SceneObject> HoneyJarsOnBoard = [];

    /// <summary>Jars for which enough sweets have set out. They burst with the next fall.</summary>
    public readonly List<SceneObject> FullHoneyJars = [];

    private readonly OrderTally collectedHoneyJars = new();

    // ---- Making ----

    private void MakeFromLevel(SpawnContext at)
    {
        int? fromTopId = at.IsFromTop ? FromTopId.HoneyJars + at.Colour - 1 : null;
        Make(at.Piece, at.Colour, StartCount(fromTopId, honeyJarNeeds));
        var isUnderCover = !at.IsFromTop && !CellCode.IsMatchable(at.Cell.Code);
        if (isUnderCover)
            Board.CollectorJars.Unregister(at.Piece);
    }

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="need">How many sweets it takes.</param>
    internal void Make(SceneObject piece, int colour, int need)
    {
        Recolour(piece, colour);
        var look = FigureNameOf(piece);
        SetPicture(piece, look);
        ReplacePicture(piece, "GamePlay/" + look, look, Vector3.Zero);
        // Sweets that are on their way are off the need already, but not yet off the number that players see.
        piece.AddHiddenNumber(NeedPart, need);
        PieceNumbers.AddCount(piece, need, depth: -0.2f);
        piece.SetKind(PieceKind.CollectorJar);
        HoneyJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("HoneyCombSounds");
    }

    /// <summary>The jar collects: it stands free.</summary>
    internal void Register(SceneObject jar) => HoneyJarsOnBoard.AddOnce(jar);

    /// <summary>The jar collects no more: a cover lies over it.</summary>
    internal void Unregister(SceneObject jar) => HoneyJarsOnBoard.Remove(jar);

    // ---- Filling ----

    /// <summary>
    /// A sweet is cleared, and the jars of its colour get it. One that counts for several may fill one jar and go on to
    /// the next.
    /// </summary>
    internal void Feed(SceneObject piece)
    {
        if (HoneyJarsOnBoard.Count == 0 || Board.BurstJars.Contains(piece))
            return;
        var units = SweetBadge.UnitsOf(piece);
        foreach (var (jar, unitsLeft, needsThen) in CollectorShare.Distribute(units, HoneyJarsOnBoard, Takes))
        {
            Board.HoneyJarFlights.Send(piece, jar, unitsLeft);
            jar.SetNumber(NeedPart, needsThen);
            if (needsThen > 0)
                continue;
            Destroy(jar.Find(CountPart), JarFlight.FlightTime);
            MarkFull(jar);
        }

        bool Takes(SceneObject jar) => jar.Colour() == piece.Colour() && IsReachable(jar);
    }

    /// <summary>A jar needs no more sweets, though the last ones may still fly.</summary>
    internal void MarkFull(SceneObject jar)
    {
        if (jar.IsKind(PieceKind.CollectorJar))
            FullHoneyJars.AddOnce(jar);
    }

    /// <summary>Whether no cover but wire lies over a jar.</summary>
    private bool IsReachable(SceneObject jar) => FindCell(jar) is { } cell && CellCode.IsOpenOrWired(cell.Code);

    // ---- Bursting ----

    /// <summary>
    /// In each step of the cascade. This also finds jars that were full from the start, and those that got full while
    /// others burst.
    /// </summary>
    internal void QueueReady() => ReadyThings.Add(HoneyJarsOnBoard, FullHoneyJars, IsFull);

    /// <summary>A jar that is full also loses the number that players see.</summary>
    private static bool IsFull(SceneObject jar) =>
        jar.IsKind(PieceKind.CollectorJar) && (jar.GetNumber(NeedPart) == 0 || jar.Find(CountPart) == null);

    /// <summary>Full jars burst, and are none any more.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (FullHoneyJars.Count == 0)
            yield break;
        yield return StartRoutine(HoneyJarBursts.Run([.. FullHoneyJars.Where(jar => jar != null)]));
        // Jars that have got full meanwhile are not lost: QueueReady finds them in the next step.
        FullHoneyJars.Clear();
    }

    /// <summary>A full jar begins to burst.</summary>
    internal void CountBurst(SceneObject jar)
    {
        Board.BurstJars.Add(jar);
        collectedHoneyJars.Count++;
        AddPoints(PointsForJar);
    }

    // ---- Its figure ----

    /// <summary>The name of a jar's figure, of its template and of its picture, such as "Candy_3_Blast".</summary>
    internal static string FigureNameOf(SceneObject jar) => FigureNameOf(jar.PlainName());

    /// <param name="sweet">The name of the sweets that it collects, such as "Candy_3".</param>
    internal static string FigureNameOf(string sweet) => sweet + "_Blast";

    internal static string LidOf(SceneObject jar) => FigureNameOf(jar) + "/honey_comb_jarTop_anim_f";

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Swappable | PlainForBlasts | NeverSpecial | BlocksFrogs | BlocksStones)
    {
        Forms =
        [
            new(LevelId.HoneyJars, "Candy_{c}_Blast", at => at.Board.HoneyJars.MakeFromLevel(at))
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("ColorBlast", board => board.HoneyJars.honeyJarNeeds),
                FromTop = [FromTopKind.Group(FromTopId.HoneyJars)],
            },
            // Pretzel jars are pieces of the same kind.
            PretzelJars.JarForm,
        ],
        Orders =
        [
            new(OrderId.HoneyJar, "objHoneyComb", board => board.HoneyJars.collectedHoneyJars)
            {
                FormId = LevelId.HoneyJars,
                TickDrop = 15,
                RocketTargetKind = PieceKind.CollectorJar,
                HintTargetKind = PieceKind.CollectorJar,
            },
        ],
    };
}
