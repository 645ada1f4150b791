using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Honey jars lie among the sweets. Each sweet of their colour that is cleared anywhere flies into one of them. A full
/// jar bursts, and clears what is around it. Pretzel jars are the same <see cref="PieceKind"/>, so some of what is
/// asked here is answered by <see cref="PretzelJars"/>.
/// </summary>
public sealed class HoneyJars : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | PlainForBlasts | NeverSpecial | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.HoneyJars, "Candy_{c}_Blast", at => at.Board.HoneyJars.Make(at))
            {
                HasColours = true,
                CellColour = CellColour.BeforeFirstSweets,
                Counts = new("ColorBlast", board => ref board.HoneyJars.honeyJarNeeds),
                FromTop = [FromTopKind.One(FromTopId.HoneyJars) with { PieceCounts = FromTopKind.CountList.Second }],
            },
            PretzelJars.JarForm,
        ],
        Orders =
        [
            new(OrderId.HoneyJar, "objHoneyComb", board => ref board.HoneyJars.honeyJarCount, board => ref board.HoneyJars.honeyJarText)
            {
                Asks = LevelId.HoneyJars,
                TickDrop = 15,
                RocketsSeek = PieceKind.CollectorJar,
                HintsSeek = PieceKind.CollectorJar,
            },
        ],
    };

    /// <summary>The lid of a jar, in its figure.</summary>
    private const string Lid = "/honey_comb_jarTop_anim_f";

    /// <summary>How many sweets each jar takes that the level has yet to place, in the order of their cells.</summary>
    private List<int> honeyJarNeeds = [];

    /// <summary>What levels call <see cref="surpriseJarNeeds"/>.</summary>
    private static readonly string[] SurpriseElements =
    [
        "normalHcCount",
        "blueHcCount",
        "orangeHcCount",
        "purpleHcCount",
        "yellowHcCount",
        "greenHcCount",
        "redHcCount",
        "pinkHcCount",
    ];

    /// <summary>
    /// How many sweets a jar takes that a surprise leaves behind: first one of any colour, then those of the colours 1
    /// to 7.
    /// </summary>
    private readonly string[] surpriseJarNeeds = [.. SurpriseElements.Select(_ => CountFromLevel)];

    /// <summary>Jars that collect. Those under snow or another cover are not among them.</summary>
    public readonly List<SceneObject> HoneyJarsOnBoard = [];

    /// <summary>Full jars. They burst with the next fall.</summary>
    public readonly List<SceneObject> FullHoneyJars = [];

    /// <summary>Of all lids that open in a move, only the first one is heard.</summary>
    [PerMove]
    private bool isLidHeard;

    private int honeyJarCount;
    private TextView? honeyJarText;

    internal void Read(LevelDocument level)
    {
        for (var i = 0; i < SurpriseElements.Length; i++)
            surpriseJarNeeds[i] = level.Text(SurpriseElements[i], surpriseJarNeeds[i]);
    }

    /// <param name="colour">0 for a jar of any colour.</param>
    internal string CountOfSurprise(int colour) => surpriseJarNeeds[colour is >= 1 and <= 7 ? colour : 0];

    private void Make(SpawnContext at)
    {
        var isFree = at.IsFromTop || CellCode.IsMatchable(at.Cell.Code);
        Make(at.Piece, at.Colour, at.IsFromTop, CountFromLevel, collects: isFree);
    }

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="counter">How many sweets it takes, or <see cref="CountFromLevel"/>.</param>
    /// <param name="collects">It collects from now on; one under a cover begins when the cover is gone.</param>
    internal void Make(SceneObject piece, int colour, bool fromTop, string counter, bool collects)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        var count = StartCount(fromTop ? FromTopId.HoneyJars + piece.Colour() - 1 : null, counter, honeyJarNeeds);
        ShowCountOn(piece, count, -0.2f);
        Remember(piece, Need, count);
        Remember(piece, Total, count);
        SetPicture(piece, plain + "_Blast");
        Dress(piece, "GamePlay/" + plain + "_Blast", plain + "_Blast", Vector3.Zero);
        piece.SetKind(PieceKind.CollectorJar);
        if (collects)
            HoneyJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("HoneyCombSounds");
    }

    /// <summary>A piece has lost its cover. If it is a jar, it collects from now on.</summary>
    internal void Register(SceneObject piece)
    {
        if (!piece.IsKind(PieceKind.CollectorJar))
            return;
        if (PretzelJars.IsPretzelJar(piece))
            Board.PretzelJars.Register(piece);
        else
            HoneyJarsOnBoard.AddOnce(piece);
    }

    /// <summary>A piece is being covered. If it is a jar, it collects nothing until the cover is gone.</summary>
    internal void Unregister(SceneObject piece)
    {
        if (!piece.IsKind(PieceKind.CollectorJar))
            return;
        Board.PretzelJars.Unregister(piece);
        HoneyJarsOnBoard.Remove(piece);
    }

    /// <summary>A sweet is cleared. The jars of its colour get it.</summary>
    internal void Feed(SceneObject piece)
    {
        if (HoneyJarsOnBoard.Count == 0 || Board.Collectors.WasJar(piece))
            return;
        Serve(
            Needing(HoneyJarsOnBoard, jar => jar.Colour() == piece.Colour() && StandsInReach(jar)),
            Sweets.UnitsOf(piece),
            (jar, units, needsThen) =>
            {
                SendIntoJar(piece, jar, units);
                jar.SetCount(Need, needsThen);
                if (needsThen > 0)
                    return;
                // Half a second later the last sweets land.
                Destroy(jar.Find(Number), 0.5f);
                if (jar.IsKind(PieceKind.CollectorJar))
                    FullHoneyJars.AddOnce(jar);
            }
        );
    }

    /// <summary>Whether no cover but wire lies over a jar.</summary>
    private bool StandsInReach(SceneObject jar) =>
        FindCell(jar) is { Code: >= CellCode.FirstWired and <= CellCode.VacantPlain };

    private void SendIntoJar(SceneObject piece, SceneObject jar, int units)
    {
        var number = jar.Find(Number);
        if (number == null || SmallCopy(piece, FlightDepth, themed: true) is not { } copy)
            return;
        copy.GetOrAdd<JarFlight>()
            .StartAnimation(
                copy.Position,
                jar.Position + new Vector3(0, 0.13f, -0.2f),
                new FlightArrival(copy, jar, units)
            );
        Board.Collectors.DelayNext(0.5f);
        OpenLid(jar);
    }

    private void OpenLid(SceneObject jar)
    {
        var lid = jar.Find(LookOf(jar) + Lid);
        if (lid == null)
            return;
        var animator = lid.Get<StateAnimator>();
        if (animator != null)
            animator.SetBool("Honey_Jar_Up", true);
        if (isLidHeard)
            return;
        isLidHeard = true;
        StartClip(GetSound("HoneyCombSounds", "LidOpenSound"));
        StartClip(GetSound("HoneyCombSounds", "LidCloseSound"), 0.7f);
    }

    /// <summary>A sweet has flown into a jar. If the jar has changed its colour meanwhile, no honey splashes.</summary>
    internal void LandInJar(FlightArrival arrival)
    {
        var jar = arrival.Target;
        if (jar != null)
        {
            var isOfItsColour = jar.Find($"{PieceNames.SweetName(ColourOf(arrival.FlyingCopy))}_Blast") != null;
            if (isOfItsColour && Board.Collectors.AddSplash(jar))
                StartRoutine(SplashHoney(jar));
            Board.Collectors.CountArrival(jar.TextOf(Number), arrival.Count);
        }

        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }

    /// <summary>The colour in the name of a copy's picture, such as "Candy_3_key"; 0 if there is none.</summary>
    private static int ColourOf(SceneObject? copy)
    {
        if (copy == null)
            return 0;
        var picture = copy.Require<SpriteView>().Sprite;
        var digit = picture.ElementAtOrDefault(PieceNames.NamePrefix.Length);
        return digit is >= '1' and <= '7' ? digit - '0' : 0;
    }

    private IEnumerator<Wait> SplashHoney(SceneObject jar)
    {
        var splash = AddPart(jar, "GamePlay/honeycomb_in", "honeycomb_in(Clone)", new Vector3(0, 0.234f, -1));
        yield return Wait.Seconds(3);
        if (splash != null)
            Destroy(splash);
    }

    /// <summary>A power has struck a jar, be it for honey or for pretzels: it needs one sweet less.</summary>
    internal void TakeOneOff(Cell cell)
    {
        var jar = cell.Piece;
        if (jar == null || jar.CountOf(Need) is not { } need)
            return;
        // A pretzel jar shows its number on the glass.
        var glass = jar.Find(PretzelJars.Glass);
        var label = glass != null ? glass : jar;
        if (label.Find(Number) == null)
            return;
        need = Math.Max(need - 1, 0);
        jar.SetCount(Need, need);
        label.SetCount(Number, need);
        if (need > 0)
            return;

        Destroy(label.Find(Number));
        if (!jar.IsKind(PieceKind.CollectorJar))
            return;
        if (glass != null)
            Board.PretzelJars.NoteFull(jar);
        else
            FullHoneyJars.AddOnce(jar);
    }

    internal void FindReady() => NoteReady(HoneyJarsOnBoard, FullHoneyJars, IsFull);

    private static bool IsFull(SceneObject jar) =>
        jar.IsKind(PieceKind.CollectorJar) && (jar.Find(Number) == null || jar.CountOf(Need) == 0);

    /// <summary>Full jars burst one after the other, each with what is around it.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (FullHoneyJars.Count == 0)
            yield break;
        List<SceneObject> full = [.. FullHoneyJars.Where(jar => jar != null)];
        foreach (var jar in full)
        {
            Trigger(jar, LookOf(jar), "HoneyBlast");
            Trigger(jar, LookOf(jar) + Lid, "Honey_Jar_Shake");
        }

        yield return Wait.Seconds(0.2f);
        List<Cell> blasted = [];
        foreach (var jar in full)
        {
            HoneyJarsOnBoard.Remove(jar);
            if (jar == null || !jar.IsKind(PieceKind.CollectorJar) || FindCell(jar) is not { } cell)
                continue;
            Board.Collectors.NoteBurstJar(jar);
            honeyJarCount++;
            AddPoints(250);
            yield return Wait.Seconds(0.5f);
            if (jar == null)
                continue;
            Burst(jar);
            blasted.AddRange(Board.Blasts.BlastSquare(cell, 3, showsBlast: false, takesMiddle: false));
            // A neighbour's blast may have looked at it while it was still a jar.
            blasted.AddOnce(cell);
        }

        HitAndQueue(blasted);
        yield return StartRoutine(ClearQueuedCells());
        Board.StepHits.ForgetCells();
        FullHoneyJars.Clear();
    }

    /// <summary>
    /// The jar is a plain sweet now, and cleared with the others. If wires hold it back, they show it.
    /// </summary>
    private void Burst(SceneObject jar)
    {
        StartClip(GetSound("HoneyCombSounds", "honeyCombBlastSound"), limit: true);
        ParticleSpawner.ParticlePool.Spawn(
            "honeycomb_" + Digits(jar.Colour()),
            position: jar.Position - new Vector3(0, 0, 5)
        );
        jar.RemovePart(LookOf(jar));
        BecomeSweet(jar);
        ShowOwnPicture(jar, shown: false);
    }

    /// <summary>The name of a jar's figure, such as "Candy_3_Blast".</summary>
    private static string LookOf(SceneObject jar) => jar.PlainName() + "_Blast";
}
