using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Colour generators are paint pots that never move. A match beside one makes it fly to the middle of the board and
/// spray its colour over some sweets. They do so once a move.
/// </summary>
public sealed class ColourGenerators : ThingOnBoard
{
    /// <summary>The generator's figure, and in it the pot. That is called "Blue" in every colour.</summary>
    private const string Look = "ColorGenerator",
        Pot = Look + "/Blue";

    private const int PointsForSpray = 500;

    /// <summary>Seconds in which the pot flies one way.</summary>
    private const float FlightTime = 0.3f;

    /// <summary>The text in which a generator remembers how many sweets it sprays.</summary>
    private const string SprayCount = "counts";

    /// <summary>
    /// How many sweets each generator sprays that the level has yet to place, in the order of their cells.
    /// </summary>
    private readonly List<int> sprayCounts = [];

    /// <summary>The cells of generators that were hit and are about to spray.</summary>
    private readonly List<Cell> generatorsToSpray = [];

    /// <summary>
    /// Generators spray only in the first step of a move's cascade. This is true from then on until the move ends, also
    /// if none was hit.
    /// </summary>
    private bool isTimeToSprayOver;

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        var pot = Dress(piece, "GamePlay/ColorGun_" + Digits(piece.Colour()), Look, Vector3.Zero);
        if (pot != null)
            pot.LocalScale = new Vector3(1.08f, 1.08f, 1);
        Remember(piece, SprayCount, TakeFirst(sprayCounts) ?? 1);
        piece.SetKind(PieceKind.ColourGenerator);
    }

    internal void Hit(Cell cell) => generatorsToSpray.AddOnce(cell);

    internal void PrepareNextMove() => isTimeToSprayOver = false;

    /// <summary>
    /// In each step of the cascade. In the first one, generators that the move has hit spray, one after the other. Hits
    /// of later steps are forgotten.
    /// </summary>
    internal IEnumerator<Wait> SprayOnceInMove()
    {
        if (isTimeToSprayOver)
        {
            generatorsToSpray.Clear();
            yield break;
        }

        isTimeToSprayOver = true;
        yield return StartRoutine(SprayAll());
    }

    private IEnumerator<Wait> SprayAll()
    {
        HashSet<Cell> painted = [];
        foreach (var generator in generatorsToSpray.Where(cell => HoldsKind(cell, PieceKind.ColourGenerator)).ToList())
            yield return StartRoutine(SprayFrom(generator, painted));
        generatorsToSpray.Clear();
    }

    /// <summary>The pot flies to the middle of the board, sprays, and comes back.</summary>
    /// <param name="painted">Cells that other generators have painted in this step. They keep their colour, and those
    /// of this one join them.</param>
    private IEnumerator<Wait> SprayFrom(Cell cell, HashSet<Cell> painted)
    {
        var generator = cell.Piece!;
        var colour = generator.Colour();
        var home = generator.Position;
        AddPoints(PointsForSpray);
        var template = "Particles/Prefabs/new updates-2017/spray_bottle" + Digits(colour);
        var flyingPot = Templates.Load(template)?.Spawn(Object);

        generator.ShowPart(Pot, false);
        ShowPuff(home);
        StartClip(BoardClips.Instance.PaintBottleRelease);
        if (flyingPot != null)
            yield return StartRoutine(FlyToMiddle(flyingPot, home));

        yield return StartRoutine(PaintSweets(cell, colour, painted));
        yield return Wait.Seconds(0.5f);
        if (flyingPot != null)
            yield return StartRoutine(FlyHome(flyingPot, home));

        StartClip(BoardClips.Instance.PaintBottleBack);
        ShowPuff(home);
        if (generator != null)
            generator.ShowPart(Pot, true);
    }

    private IEnumerator<Wait> FlyToMiddle(SceneObject pot, Vector3 home)
    {
        const float untilSpray = 0.8f,
            untilSecondSpray = 0.3f,
            untilColours = 0.6f;
        pot.Position = home - new Vector3(0, 0, 1.5f);
        pot.DoMove(Board.BoardCentre.AsVector2(), FlightTime).SetDelay(0.3f).SetEase(Ease.Linear);
        yield return Wait.Seconds(untilSpray);
        pot.ShowPart("bottle/spray", true);
        Trigger(pot, "bottle", "move");
        StartClip(BoardClips.Instance.PaintSpray);
        StartClip(BoardClips.Instance.PaintSpray, untilSecondSpray);
        yield return Wait.Seconds(untilColours);
    }

    private IEnumerator<Wait> FlyHome(SceneObject pot, Vector3 home)
    {
        const float untilHome = 0.5f;
        pot.Require("bottle/spray").Require<ParticleView>().Stop();
        Trigger(pot, "bottle", "setBack");
        pot.DoMove(new Vector2(home.X, home.Y), FlightTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(untilHome);
        Destroy(pot);
    }

    private IEnumerator<Wait> PaintSweets(Cell generator, int colour, HashSet<Cell> painted)
    {
        const float wholeTime = 0.7f;
        var candidates = Grid.CellsWhere(cell =>
            HoldsKind(cell, PieceKind.Sweet)
            && cell.Piece!.Colour() != colour
            && !painted.Contains(cell)
            && CellCode.IsOpenOrWired(cell.Code)
        );
        ShuffleList(candidates);
        var chosen = candidates.Take(generator.Piece!.CountOf(SprayCount) ?? 1).ToList();
        StartClip(BoardClips.Instance.ColourChange);
        foreach (var cell in chosen)
        {
            if (cell.Piece == null)
                continue;
            Recolour(cell.Piece, colour);
            Specials.Swell(cell.Piece);
            painted.Add(cell);
            NoteChanged(cell);
            yield return Wait.Seconds(wholeTime / chosen.Count);
        }
    }

    private static void ShowPuff(Vector3 home) =>
        ParticleSpawner.ParticlePool.Spawn("spray_out_in_flash", position: home + new Vector3(0.2f, -0.2f, -0.6f));

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Post | HitAcrossStick | KeepsWebsOff)
    {
        HitBeside = AtOnce((board, hit) => board.ColourGenerators.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.ColourGenerators, "ColorGun_{c}", at => at.Board.ColourGenerators.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("colorGeneratorCount", board => board.ColourGenerators.sprayCounts) { RepeatsLast = true },
            },
        ],
    };
}
