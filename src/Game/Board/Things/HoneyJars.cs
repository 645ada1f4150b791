using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey jars collect sweets of their colour, and burst when they are full. Pretzel jars are of the same kind.</summary>
public sealed class HoneyJars : ThingOnBoard
{
    internal static Thing Row => new(Swappable | PlainForBlasts | NeverSpecial | KeepsFrogsOff
        | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.HoneyJars, "Candy_{c}_Blast", at => at.Board.HoneyJars.GenerateColorBlastCandy(
                at.Candy, at.Colour, at.IsFromTop, CountFromLevel, at.IsFromTop || CellCode.IsMatchable(at.Cell._BlockType)))
            {
                HasColours = true,
                CellColour = CellColour.First,
                Counts = new("ColorBlast", board => ref board.HoneyJars.ColorBlastCountList),
                FromTop = [FromTopKind.One(FromTopId.HoneyJars) with { Pieces = FromTopKind.Counter.Second }],
            },
            PretzelJars.JarForm,
        ],
        Orders =
        [
            new(OrderId.HoneyJar, "objHoneyComb", board => ref board.HoneyJars.colorBlastCounter, board => ref board.HoneyJars.colBlastTxt)
            {
                Asks = LevelId.HoneyJars,
                TickDrop = 15,
                RocketsSeek = ObjectKind.CollectorJar,
                HintsSeek = ObjectKind.CollectorJar,
            },
        ],
    };

    private const string Lid = "/honey_comb_jarTop_anim_f";

    /// <summary>How many sweets those take that the level places.</summary>
    private List<int> ColorBlastCountList = [];

    /// <summary>And those that surprises make.</summary>
    private string normalHcCount = CountFromLevel, blueHcCount = CountFromLevel, orangeHcCount = CountFromLevel, purpleHcCount = CountFromLevel,
        yellowHcCount = CountFromLevel, greenHcCount = CountFromLevel, redHcCount = CountFromLevel, pinkHcCount = CountFromLevel;

    /// <summary>On the board, and those of them that are full.</summary>
    public readonly List<SceneObject> colorBlastContainer = [], generateColorBlast = [];

    /// <summary>No lid has been heard in this move.</summary>
    [PerMove]
    private bool isHCOpen = true;

    [PerStep]
    public int colorblastSoundCounter = 1;

    internal int colorBlastCounter;
    internal TextView? colBlastTxt;

    internal void Read(LevelDocument level)
    {
        normalHcCount = level.Text("normalHcCount", normalHcCount);
        blueHcCount = level.Text("blueHcCount", blueHcCount);
        orangeHcCount = level.Text("orangeHcCount", orangeHcCount);
        purpleHcCount = level.Text("purpleHcCount", purpleHcCount);
        yellowHcCount = level.Text("yellowHcCount", yellowHcCount);
        greenHcCount = level.Text("greenHcCount", greenHcCount);
        redHcCount = level.Text("redHcCount", redHcCount);
        pinkHcCount = level.Text("pinkHcCount", pinkHcCount);
    }

    /// <param name="colour">0 for a jar of any colour.</param>
    internal string CountOfSurprise(int colour) => colour switch
    {
        1 => blueHcCount,
        2 => orangeHcCount,
        3 => purpleHcCount,
        4 => yellowHcCount,
        5 => greenHcCount,
        6 => redHcCount,
        7 => pinkHcCount,
        _ => normalHcCount,
    };

    /// <param name="candyNo">0 draws a colour of the level.</param>
    /// <param name="counter">How many sweets it takes, or <see cref="CountFromLevel"/>.</param>
    /// <param name="addInContainer">It collects from now on; one under a cover begins when the cover is gone.</param>
    internal void GenerateColorBlastCandy(SceneObject Candy, int candyNo, bool fromTop, string counter, bool addInContainer)
    {
        Recolour(Candy, candyNo);
        var plain = Candy.PlainName();
        var count = StartCount(fromTop ? FromTopId.HoneyJars + Candy.Colour() - 1 : null, counter, ColorBlastCountList);
        Goals.ShowRemaining(Candy, count, -0.2f);
        Remember(Candy, Need, count);
        Remember(Candy, Total, count);
        SetPicture(Candy, plain + "_Blast");
        Dress(Candy, "GamePlay/" + plain + "_Blast", plain + "_Blast", Vector3.Zero);
        Candy.SetKind(ObjectKind.CollectorJar);
        if (addInContainer) colorBlastContainer.Add(Candy);
        setCandyScale(Candy);
        LoadSoundPrefeb("HoneyCombSounds");
    }

    /// <summary>What covered a jar is gone: it collects.</summary>
    internal void Register(SceneObject candy)
    {
        if (!candy.IsKind(ObjectKind.CollectorJar)) return;
        if (PretzelJars.IsOne(candy)) Board.PretzelJars.Register(candy);
        else colorBlastContainer.AddOnce(candy);
    }

    /// <summary>It collects nothing as long as it is covered.</summary>
    internal void Unregister(SceneObject candy)
    {
        if (!candy.IsKind(ObjectKind.CollectorJar)) return;
        Board.PretzelJars.Unregister(candy);
        colorBlastContainer.Remove(candy);
    }

    internal void Feed(SceneObject candy)
    {
        if (colorBlastContainer.Count == 0 || Board.completedHoneyComb.Contains(candy)) return;
        Serve(Needing(colorBlastContainer, jar => jar.Colour() == candy.Colour() && StandsInReach(jar)), Sweets.UnitsOf(candy), (jar, left, needs) =>
        {
            SendIntoJar(candy, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0) return;
            // As the last sweets land.
            Destroy(jar.Find(Number), 0.5f);
            if (jar.IsKind(ObjectKind.CollectorJar)) generateColorBlast.AddOnce(jar);
        });
    }

    private bool StandsInReach(SceneObject jar) =>
        returnBlockForCandy(jar) is { _BlockType: >= CellCode.FirstWired and <= CellCode.VacantPlain };

    private void SendIntoJar(SceneObject candy, SceneObject jar, int units)
    {
        var number = jar.Find(Number);
        if (number == null || SmallCopy(candy, FlightDepth, themed: true) is not { } copy) return;
        copy.GetOrAdd<SlerpTest9>().startAnimation(copy.Position, jar.Position + new Vector3(0, 0.13f, -0.2f),
            new collectCandyComplete(copy, jar, null, units));
        Board.delayForMixer += 0.5f;
        var lid = jar.Find(LookOf(jar) + Lid);
        if (lid == null) return;
        if (lid.Get<StateAnimator>() is var animator && animator != null) animator.SetBool("Honey_Jar_Up", true);
        if (!isHCOpen) return;
        isHCOpen = false;
        StartClip(getSound("HoneyCombSounds", "LidOpenSound"));
        StartClip(getSound("HoneyCombSounds", "LidCloseSound"), 0.7f);
    }

    internal void destroyCandiesForColorBlast(collectCandyComplete ccc)
    {
        var jar = ccc.targetObj;
        if (jar != null)
        {
            var colour = ccc.candySmall == null ? 0 : BoardColourOf(ccc.candySmall.Require<SpriteView>().Sprite);
            if (jar.Find($"{BoardObject.CandyName(colour)}_Blast") != null && Board.IsFirstSplash(jar)) StartRoutine(mixerCollectAnimation(jar, colour));
            Board.CountArrival(jar.TextOf(Number), ccc.countToReduce);
        }

        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);
    }

    /// <summary>The colour in the name of a picture such as "Candy_3_key".</summary>
    private static int BoardColourOf(string picture) =>
        picture.Length > BoardObject.CandyPrefix.Length && picture[BoardObject.CandyPrefix.Length] is >= '1' and <= '7' and var digit
            ? digit - '0' : 0;

    private IEnumerator<Wait> mixerCollectAnimation(SceneObject ccc, int candyType)
    {
        var splash = AddPart(ccc, "GamePlay/honeycomb_in", "honeycomb_in(Clone)", new Vector3(0, 0.234f, -1));
        yield return Wait.Seconds(3);
        if (splash != null) Destroy(splash);
    }

    /// <summary>A power takes one off a jar, be it for honey or for pretzels.</summary>
    internal void reduceHCCountInHammer(BlockManager block)
    {
        var jar = block._Candy;
        if (jar == null || jar.CountOf(Need) is not { } count) return;
        var glass = jar.Find(PretzelJars.Glass);
        var shown = glass != null ? glass : jar;
        if (shown.Find(Number) == null) return;
        count = Math.Max(count - 1, 0);
        jar.SetCount(Need, count);
        shown.SetCount(Number, count);
        if (count > 0) return;
        Destroy(shown.Find(Number));
        if (!jar.IsKind(ObjectKind.CollectorJar)) return;
        if (glass == null) generateColorBlast.AddOnce(jar);
        else Board.PretzelJars.NoteFull(jar);
    }

    internal void FindReady() => NoteReady(colorBlastContainer, generateColorBlast, jar => jar.IsKind(ObjectKind.CollectorJar) && (jar.Find(Number) == null || jar.CountOf(Need) == 0));

    /// <summary>Full jars burst one after the other, each with what is around it.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (generateColorBlast.Count == 0) yield break;
        List<SceneObject> full = [.. generateColorBlast.Where(jar => jar != null)];
        foreach (var jar in full)
        {
            Trigger(jar, LookOf(jar), "HoneyBlast");
            Trigger(jar, LookOf(jar) + Lid, "Honey_Jar_Shake");
        }

        yield return Wait.Seconds(0.2f);
        List<BlockManager> blasted = [];
        foreach (var jar in full)
        {
            colorBlastContainer.Remove(jar);
            if (jar == null || !jar.IsKind(ObjectKind.CollectorJar) || returnBlockForCandy(jar) is not { } cell) continue;
            Board.completedHoneyComb.Add(jar);
            colorBlastCounter++;
            AddPoints(250, cell);
            yield return Wait.Seconds(0.5f);
            if (jar == null) continue;
            StartClip(getSound("HoneyCombSounds", "honeyCombBlastSound"), limit: true);
            ParticleSpawner.ParticlePool.Spawn("honeycomb_" + Digits(jar.Colour()), position: jar.Position - new Vector3(0, 0, 5));
            jar.RemovePart(LookOf(jar));
            // Where wires hold it back they will show the sweet.
            BecomeSweet(jar);
            ShowOwnPicture(jar, false);
            blasted.AddRange(Board.Blasts.GetSquareMatrix(cell, 3, isBlastParticle: false, destroySelf: false));
            // A neighbour's blast may have looked at it while it was still a jar.
            blasted.AddOnce(cell);
        }

        addToMatchedBlock(blasted);
        yield return StartRoutine(UpdateMatchBlocks());
        Board.downgradedBlocks.Clear();
        generateColorBlast.Clear();
    }

    private static string LookOf(SceneObject jar) => jar.PlainName() + "_Blast";
}
