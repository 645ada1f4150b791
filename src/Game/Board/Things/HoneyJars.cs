using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Honey jars lie among the sweets. Each sweet of their colour that is cleared anywhere flies into one of them. A full
/// jar bursts, and clears what is around it. <see cref="CollectorJars"/> has what they share with pretzel jars.
/// </summary>
public sealed class HoneyJars : ThingOnBoard
{
    internal static ThingRules Rules => new(Swappable | PlainForBlasts | NeverSpecial | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.HoneyJars, "Candy_{c}_Blast", at => at.Board.HoneyJars.MakeFromLevel(at))
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("ColorBlast", board => board.HoneyJars.honeyJarNeeds),
                FromTop = [FromTopKind.One(FromTopId.HoneyJars) with { PieceCounts = FromTopKind.CountList.Second }],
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
                RocketsSeek = PieceKind.CollectorJar,
                HintsSeek = PieceKind.CollectorJar,
            },
        ],
    };

    private const int PointsForJar = 250;

    /// <summary>How many sweets each jar takes that the level has yet to place, in the order of their cells.</summary>
    private readonly List<int> honeyJarNeeds = [];

    /// <summary>Jars that collect. Those under snow or another cover are not among them.</summary>
    public readonly List<SceneObject> HoneyJarsOnBoard = [];

    /// <summary>Full jars. They burst with the next fall.</summary>
    public readonly List<SceneObject> FullHoneyJars = [];

    private readonly OrderTally collectedHoneyJars = new();

    private void MakeFromLevel(SpawnContext at)
    {
        var isFree = at.IsFromTop || CellCode.IsMatchable(at.Cell.Code);
        Make(at.Piece, at.Colour, at.IsFromTop, need: null, collects: isFree);
    }

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="need">How many sweets it takes; null for as many as the level lists.</param>
    /// <param name="collects">It collects from now on; one under a cover begins when the cover is gone.</param>
    internal void Make(SceneObject piece, int colour, bool fromTop, int? need, bool collects)
    {
        Recolour(piece, colour);
        int? fromTopId = fromTop ? FromTopId.HoneyJars + piece.Colour() - 1 : null;
        var count = need ?? StartCount(fromTopId, honeyJarNeeds);
        // Two counts: sweets that are on their way are off the need already, but not yet off the number on the jar.
        PieceNumbers.ShowCount(piece, count, depth: -0.2f);
        Remember(piece, Need, count);
        SetPicture(piece, LookOf(piece));
        Dress(piece, "GamePlay/" + LookOf(piece), LookOf(piece), Vector3.Zero);
        piece.SetKind(PieceKind.CollectorJar);
        if (collects)
            HoneyJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("HoneyCombSounds");
    }

    /// <summary>
    /// A sweet is cleared, and the jars of its colour get it. One that counts for several may fill one jar and go on to
    /// the next.
    /// </summary>
    internal void Feed(SceneObject piece)
    {
        if (HoneyJarsOnBoard.Count == 0 || Board.BurstJars.Contains(piece))
            return;
        var units = SweetBadge.UnitsOf(piece);
        foreach (var (jar, unitsLeft, needsThen) in CollectorShare.ShareOut(units, HoneyJarsOnBoard, Takes))
        {
            Board.HoneyJarFlights.Send(piece, jar, unitsLeft);
            jar.SetCount(Need, needsThen);
            if (needsThen <= 0)
                NoteFull(jar);
        }

        bool Takes(SceneObject jar) => jar.Colour() == piece.Colour() && StandsInReach(jar);
    }

    /// <summary>Nothing else has to set out for a jar. Its number goes when the last sweets land.</summary>
    private void NoteFull(SceneObject jar)
    {
        const float untilLanding = 0.5f;
        Destroy(jar.Find(Number), untilLanding);
        if (jar.IsKind(PieceKind.CollectorJar))
            FullHoneyJars.AddOnce(jar);
    }

    /// <summary>Whether no cover but wire lies over a jar.</summary>
    private bool StandsInReach(SceneObject jar) => FindCell(jar) is { } cell && CellCode.IsOpenOrWired(cell.Code);

    /// <summary>In each step of the cascade: full jars burst next.</summary>
    internal void FindReady() => NoteReady(HoneyJarsOnBoard, FullHoneyJars, IsFull);

    private static bool IsFull(SceneObject jar) =>
        jar.IsKind(PieceKind.CollectorJar) && (jar.Find(Number) == null || jar.CountOf(Need) == 0);

    /// <summary>Full jars burst, and are none any more.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (FullHoneyJars.Count == 0)
            yield break;
        yield return StartRoutine(Board.HoneyJarBursts.Run([.. FullHoneyJars.Where(jar => jar != null)]));
        FullHoneyJars.Clear();
    }

    /// <summary>A full jar begins to burst.</summary>
    internal void CountBurst(SceneObject jar)
    {
        Board.BurstJars.Add(jar);
        collectedHoneyJars.Count++;
        AddPoints(PointsForJar);
    }

    /// <summary>The name of a jar's figure, such as "Candy_3_Blast".</summary>
    internal static string LookOf(SceneObject jar) => LookOf(jar.PlainName());

    /// <param name="sweet">The name of the sweets that it collects, such as "Candy_3".</param>
    internal static string LookOf(string sweet) => sweet + "_Blast";

    internal static string LidOf(SceneObject jar) => LookOf(jar) + "/honey_comb_jarTop_anim_f";
}
