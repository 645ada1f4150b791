using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Colour generators spray their colour over sweets, once a move.</summary>
public sealed class ColourGenerators : ThingOnBoard
{
    internal static Thing Row => new(Post | HitAcrossStick | KeepsWebsOff)
    {
        HitBeside = AtOnce((board, hit) => board.ColourGenerators.case57(hit.Cell)),
        Forms =
        [
            new(LevelId.ColourGenerators, "ColorGun_{c}", at => at.Board.ColourGenerators.GenerateColorGenerator(at.Candy, at.Colour))
            {
                HasColours = true,
                CellColour = CellColour.First,
                Counts = new("colorGeneratorCount", board => ref board.ColourGenerators.ColorGeneratorCountList) { RepeatsLast = true },
            },
        ],
    };

    /// <summary>How many sweets each of them sprays.</summary>
    private List<int> ColorGeneratorCountList = [];

    /// <summary>Hit, and about to spray.</summary>
    private readonly List<BlockManager> affectedColorGenerator = [];

    /// <summary>They have had their turn in this move.</summary>
    private bool doneCheckingColorGenerator;

    private void GenerateColorGenerator(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        var pot = Dress(Candy, "GamePlay/ColorGun_" + Digits(Candy.Colour()), "ColorGenerator", Vector3.Zero);
        if (pot != null) pot.LocalScale = new Vector3(1.08f, 1.08f, 1);
        Remember(Candy, "counts", TakeFirst(ColorGeneratorCountList) ?? 1);
        Candy.SetKind(ObjectKind.ColourGenerator);
    }

    internal void case57(BlockManager b) => affectedColorGenerator.AddOnce(b);

    internal void PrepareNextMove() => doneCheckingColorGenerator = false;

    /// <summary>Once a move: what later falls of the same move have hit is forgotten.</summary>
    internal IEnumerator<Wait> Act()
    {
        if (doneCheckingColorGenerator) affectedColorGenerator.Clear();
        else
        {
            doneCheckingColorGenerator = true;
            yield return StartRoutine(checkForColorGenerator());
        }
    }

    private IEnumerator<Wait> checkForColorGenerator()
    {
        HashSet<BlockManager> painted = [];
        foreach (var generator in affectedColorGenerator.Where(cell => HoldsKind(cell, ObjectKind.ColourGenerator)).ToList())
            yield return StartRoutine(Spray(generator, painted));
        affectedColorGenerator.Clear();
    }

    /// <summary>The pot flies to the middle of the board, sprays, and comes back.</summary>
    /// <param name="painted">What the others of this step have painted stays as it is.</param>
    private IEnumerator<Wait> Spray(BlockManager generator, HashSet<BlockManager> painted)
    {
        const float flight = 0.3f;
        var thing = generator._Candy!;
        var colour = thing.Colour();
        var home = thing.Position;
        var sounds = GamePlaySounds.instance;
        AddPoints(500, generator);
        var flying = Templates.Load("Particles/Prefabs/new updates-2017/spray_bottle" + Digits(colour))?.Spawn(Object);
        thing.ShowPart("ColorGenerator/Blue", false);
        ShowPuff(home);
        StartClip(sounds.colorBottleRelease);
        if (flying != null)
        {
            flying.Position = home - new Vector3(0, 0, 1.5f);
            flying.DoMove(MiddleOfBoard, flight).SetDelay(flight).SetEase(Ease.Linear);
            yield return Wait.Seconds(0.8f);
            flying.ShowPart("bottle/spray", true);
            Trigger(flying, "bottle", "move");
            foreach (var delay in (float[])[0, flight]) StartClip(sounds.colorSpray, delay);
            yield return Wait.Seconds(0.6f);
        }

        yield return StartRoutine(PaintSome(generator, colour, painted));
        yield return Wait.Seconds(0.5f);
        if (flying != null)
        {
            flying.Require("bottle/spray").Require<ParticleView>().Stop();
            Trigger(flying, "bottle", "setBack");
            flying.DoMove(new Vector2(home.X, home.Y), flight).SetEase(Ease.Linear);
            yield return Wait.Seconds(0.5f);
            Destroy(flying);
        }

        StartClip(sounds.colorBottleBack);
        ShowPuff(home);
        if (thing != null) thing.ShowPart("ColorGenerator/Blue", true);
    }

    private IEnumerator<Wait> PaintSome(BlockManager generator, int colour, HashSet<BlockManager> painted)
    {
        const float wholeTime = 0.7f;
        var candidates = Grid.CellsWhere(cell => HoldsKind(cell, ObjectKind.Candy) && cell._Candy!.Colour() != colour && !painted.Contains(cell)
            && CellCode.IsOpenOrWired(cell._BlockType));
        ShuffleGenericList(candidates);
        var chosen = candidates.Take(generator._Candy!.CountOf("counts") ?? 1).ToList();
        StartClip(GamePlaySounds.instance.colorChangeSound);
        foreach (var cell in chosen)
        {
            if (cell._Candy == null) continue;
            changeCandyColor(cell._Candy, colour, false);
            Specials.Swell(cell._Candy);
            painted.Add(cell);
            NoteChanged(cell);
            yield return Wait.Seconds(wholeTime / chosen.Count);
        }
    }

    private static void ShowPuff(Vector3 home) =>
        ParticleSpawner.ParticlePool.Spawn("spray_out_in_flash", position: home + new Vector3(0.2f, -0.2f, -0.6f));
}
