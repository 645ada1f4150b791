using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey jars collect sweets of their colour, and burst when they are full. Pretzel jars are of the same kind.</summary>
public sealed class HoneyJars : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | PlainForBlasts | NeverSpecial | KeepsFrogsOff
        | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.HoneyJars, "Candy_{c}_Blast", at => at.Board.HoneyJars.Make(
                at.Piece, at.Colour, at.IsFromTop, CountFromLevel, at.IsFromTop || CellCode.IsMatchable(at.Cell.Code)))
            {
                HasColours = true,
                CellColour = CellColour.First,
                Counts = new("ColorBlast", board => ref board.HoneyJars.honeyJarNeeds),
                FromTop = [FromTopKind.One(FromTopId.HoneyJars) with { PieceCounts = FromTopKind.CountList.Second }],
            },
            PretzelJars.JarForm,
        ],
        Orders =
        [
            new(OrderId.HoneyJar, "objHoneyComb", board => ref board.HoneyJars.HoneyJarCount, board => ref board.HoneyJars.HoneyJarText)
            {
                Asks = LevelId.HoneyJars,
                TickDrop = 15,
                RocketsSeek = PieceKind.CollectorJar,
                HintsSeek = PieceKind.CollectorJar,
            },
        ],
    };

    private const string Lid = "/honey_comb_jarTop_anim_f";

    /// <summary>How many sweets those take that the level places.</summary>
    private List<int> honeyJarNeeds = [];

    /// <summary>And those that surprises make.</summary>
    private string anyColourJarNeed = CountFromLevel, blueJarNeed = CountFromLevel, orangeJarNeed = CountFromLevel, purpleJarNeed = CountFromLevel,
        yellowJarNeed = CountFromLevel, greenJarNeed = CountFromLevel, redJarNeed = CountFromLevel, pinkJarNeed = CountFromLevel;

    /// <summary>On the board, and those of them that are full.</summary>
    public readonly List<SceneObject> HoneyJarsOnBoard = [], FullHoneyJars = [];

    /// <summary>No lid has been heard in this move.</summary>
    [PerMove]
    private bool shouldPlayLidSound = true;

    internal int HoneyJarCount;
    internal TextView? HoneyJarText;

    internal void Read(LevelDocument level)
    {
        anyColourJarNeed = level.Text("normalHcCount", anyColourJarNeed);
        blueJarNeed = level.Text("blueHcCount", blueJarNeed);
        orangeJarNeed = level.Text("orangeHcCount", orangeJarNeed);
        purpleJarNeed = level.Text("purpleHcCount", purpleJarNeed);
        yellowJarNeed = level.Text("yellowHcCount", yellowJarNeed);
        greenJarNeed = level.Text("greenHcCount", greenJarNeed);
        redJarNeed = level.Text("redHcCount", redJarNeed);
        pinkJarNeed = level.Text("pinkHcCount", pinkJarNeed);
    }

    /// <param name="colour">0 for a jar of any colour.</param>
    internal string CountOfSurprise(int colour) => colour switch
    {
        1 => blueJarNeed,
        2 => orangeJarNeed,
        3 => purpleJarNeed,
        4 => yellowJarNeed,
        5 => greenJarNeed,
        6 => redJarNeed,
        7 => pinkJarNeed,
        _ => anyColourJarNeed,
    };

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="counter">How many sweets it takes, or <see cref="CountFromLevel"/>.</param>
    /// <param name="collects">It collects from now on; one under a cover begins when the cover is gone.</param>
    internal void Make(SceneObject piece, int colour, bool fromTop, string counter, bool collects)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        var count = StartCount(fromTop ? FromTopId.HoneyJars + piece.Colour() - 1 : null, counter, honeyJarNeeds);
        Goals.ShowRemaining(piece, count, -0.2f);
        Remember(piece, Need, count);
        Remember(piece, Total, count);
        SetPicture(piece, plain + "_Blast");
        Dress(piece, "GamePlay/" + plain + "_Blast", plain + "_Blast", Vector3.Zero);
        piece.SetKind(PieceKind.CollectorJar);
        if (collects) HoneyJarsOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("HoneyCombSounds");
    }

    /// <summary>What covered a jar is gone: it collects.</summary>
    internal void Register(SceneObject piece)
    {
        if (!piece.IsKind(PieceKind.CollectorJar)) return;
        if (PretzelJars.IsOne(piece)) Board.PretzelJars.Register(piece);
        else HoneyJarsOnBoard.AddOnce(piece);
    }

    /// <summary>It collects nothing as long as it is covered.</summary>
    internal void Unregister(SceneObject piece)
    {
        if (!piece.IsKind(PieceKind.CollectorJar)) return;
        Board.PretzelJars.Unregister(piece);
        HoneyJarsOnBoard.Remove(piece);
    }

    internal void Feed(SceneObject piece)
    {
        if (HoneyJarsOnBoard.Count == 0 || Board.Collectors.HaveTaken(piece)) return;
        Serve(Needing(HoneyJarsOnBoard, jar => jar.Colour() == piece.Colour() && StandsInReach(jar)), Sweets.UnitsOf(piece), (jar, left, needs) =>
        {
            SendIntoJar(piece, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0) return;
            // As the last sweets land.
            Destroy(jar.Find(Number), 0.5f);
            if (jar.IsKind(PieceKind.CollectorJar)) FullHoneyJars.AddOnce(jar);
        });
    }

    private bool StandsInReach(SceneObject jar) =>
        FindCell(jar) is { Code: >= CellCode.FirstWired and <= CellCode.VacantPlain };

    private void SendIntoJar(SceneObject piece, SceneObject jar, int units)
    {
        var number = jar.Find(Number);
        if (number == null || SmallCopy(piece, FlightDepth, themed: true) is not { } copy) return;
        copy.GetOrAdd<JarFlight>().StartAnimation(copy.Position, jar.Position + new Vector3(0, 0.13f, -0.2f),
            new FlightArrival(copy, jar, null, units));
        Board.Collectors.DelayNext(0.5f);
        var lid = jar.Find(LookOf(jar) + Lid);
        if (lid == null) return;
        if (lid.Get<StateAnimator>() is var animator && animator != null) animator.SetBool("Honey_Jar_Up", true);
        if (!shouldPlayLidSound) return;
        shouldPlayLidSound = false;
        StartClip(GetSound("HoneyCombSounds", "LidOpenSound"));
        StartClip(GetSound("HoneyCombSounds", "LidCloseSound"), 0.7f);
    }

    internal void LandInJar(FlightArrival arrival)
    {
        var jar = arrival.Target;
        if (jar != null)
        {
            var colour = arrival.FlyingCopy == null ? 0 : BoardColourOf(arrival.FlyingCopy.Require<SpriteView>().Sprite);
            if (jar.Find($"{PieceNames.SweetName(colour)}_Blast") != null && Board.Collectors.NoteSplash(jar)) StartRoutine(SplashHoney(jar));
            Board.Collectors.CountArrival(jar.TextOf(Number), arrival.Count);
        }

        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }

    /// <summary>The colour in the name of a picture such as "Candy_3_key".</summary>
    private static int BoardColourOf(string picture) =>
        picture.Length > PieceNames.NamePrefix.Length && picture[PieceNames.NamePrefix.Length] is >= '1' and <= '7' and var digit
            ? digit - '0' : 0;

    private IEnumerator<Wait> SplashHoney(SceneObject jar)
    {
        var splash = AddPart(jar, "GamePlay/honeycomb_in", "honeycomb_in(Clone)", new Vector3(0, 0.234f, -1));
        yield return Wait.Seconds(3);
        if (splash != null) Destroy(splash);
    }

    /// <summary>A power takes one off a jar, be it for honey or for pretzels.</summary>
    internal void TakeOneOff(Cell cell)
    {
        var jar = cell.Piece;
        if (jar == null || jar.CountOf(Need) is not { } count) return;
        var glass = jar.Find(PretzelJars.Glass);
        var shown = glass != null ? glass : jar;
        if (shown.Find(Number) == null) return;
        count = Math.Max(count - 1, 0);
        jar.SetCount(Need, count);
        shown.SetCount(Number, count);
        if (count > 0) return;
        Destroy(shown.Find(Number));
        if (!jar.IsKind(PieceKind.CollectorJar)) return;
        if (glass == null) FullHoneyJars.AddOnce(jar);
        else Board.PretzelJars.NoteFull(jar);
    }

    internal void FindReady() => NoteReady(HoneyJarsOnBoard, FullHoneyJars, jar => jar.IsKind(PieceKind.CollectorJar) && (jar.Find(Number) == null || jar.CountOf(Need) == 0));

    /// <summary>Full jars burst one after the other, each with what is around it.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (FullHoneyJars.Count == 0) yield break;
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
            if (jar == null || !jar.IsKind(PieceKind.CollectorJar) || FindCell(jar) is not { } cell) continue;
            Board.Collectors.NoteTaken(jar);
            HoneyJarCount++;
            AddPoints(250);
            yield return Wait.Seconds(0.5f);
            if (jar == null) continue;
            StartClip(GetSound("HoneyCombSounds", "honeyCombBlastSound"), limit: true);
            ParticleSpawner.ParticlePool.Spawn("honeycomb_" + Digits(jar.Colour()), position: jar.Position - new Vector3(0, 0, 5));
            jar.RemovePart(LookOf(jar));
            // Where wires hold it back they will show the sweet.
            BecomeSweet(jar);
            ShowOwnPicture(jar, false);
            blasted.AddRange(Board.Blasts.GetSquare(cell, 3, showsBlast: false, takesMiddle: false));
            // A neighbour's blast may have looked at it while it was still a jar.
            blasted.AddOnce(cell);
        }

        HitAndQueue(blasted);
        yield return StartRoutine(ClearQueuedCells());
        Board.StepHits.ForgetCells();
        FullHoneyJars.Clear();
    }

    private static string LookOf(SceneObject jar) => jar.PlainName() + "_Blast";
}
