using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Colour generators are paint pots that never move. A match beside one makes it fly to the middle of the board and
/// spray its colour over some sweets. They do so once a move.
/// </summary>
public sealed class ColourGenerators : BoardThing
{
    /// <summary>
    /// The generator's figure, and in it the pot, which leaves its stand to spray. In the template it is called after
    /// the first colour.
    /// </summary>
    private const string FigureName = "ColorGenerator",
        Pot = FigureName + "/Blue";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForSpray = 500;

    /// <summary>The text in which a generator remembers how many sweets it sprays.</summary>
    private const string SprayCount = "sprayCount";

    /// <summary>The same for generators that the level has yet to place, in the order of their cells.</summary>
    private readonly List<int> sprayCounts = [];

    /// <summary>The cells of generators that were hit and are about to spray.</summary>
    private readonly List<Cell> generatorsToSpray = [];

    /// <summary>The cascade of the player's move is in its first step, in which generators spray.</summary>
    private bool isFirstStep = true;

    private PaintPotFlight PotFlight => field ??= Create<PaintPotFlight>();

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        var look = ReplacePicture(piece, "GamePlay/ColorGun_" + FormatNumber(piece.Colour()), FigureName, Vector3.Zero);
        if (look != null)
            look.LocalScale = new Vector3(1.08f, 1.08f, 1);
        piece.AddHiddenNumber(SprayCount, StartCountSource.TakeFirst(sprayCounts) ?? 1);
        piece.SetKind(PieceKind.ColourGenerator);
    }

    internal void Hit(Cell cell) => generatorsToSpray.AddOnce(cell);

    internal void PrepareNextMove() => isFirstStep = true;

    /// <summary>
    /// Called in each step of the cascade. In the first one, the generators that the move has hit spray, one after the
    /// other. Hits of later steps are forgotten: the sprayed sweets match, and the pots would go on hitting each other.
    /// </summary>
    internal IEnumerator<Wait> SprayInFirstStep()
    {
        if (isFirstStep)
        {
            isFirstStep = false;
            yield return StartRoutine(SprayAll());
        }

        generatorsToSpray.Clear();
    }

    private IEnumerator<Wait> SprayAll()
    {
        HashSet<Cell> painted = [];
        foreach (var cell in generatorsToSpray.Where(cell => HoldsKind(cell, PieceKind.ColourGenerator)).ToList())
            yield return StartRoutine(SprayFrom(cell.Piece!, painted));
    }

    /// <param name="painted">Cells that another generator has just painted, and that keep their colour. This one adds
    /// its own.</param>
    private IEnumerator<Wait> SprayFrom(SceneObject generator, HashSet<Cell> painted)
    {
        const float untilReturn = 0.5f;
        var (colour, count) = (generator.Colour(), generator.GetNumber(SprayCount) ?? 1);
        var home = generator.Position;
        AddPoints(PointsForSpray);

        generator.ShowPart(Pot, false);
        PaintPotFlight.ShowPuff(home);
        PlaySound(BoardClips.Instance.PaintBottleRelease);
        var template = "Particles/Prefabs/new updates-2017/spray_bottle" + FormatNumber(colour);
        var pot = Templates.Load(template)!.Spawn(Object);
        yield return StartRoutine(PotFlight.FlyToMiddle(pot, home));
        yield return StartRoutine(PaintSweets(colour, count, painted));
        yield return Wait.Seconds(untilReturn);
        yield return StartRoutine(PotFlight.FlyHome(pot, home));

        PlaySound(BoardClips.Instance.PaintBottleBack);
        PaintPotFlight.ShowPuff(home);
        if (generator != null)
            generator.ShowPart(Pot, true);
    }

    private IEnumerator<Wait> PaintSweets(int colour, int count, HashSet<Cell> painted)
    {
        const float timeForAll = 0.7f;
        var candidates = Grid.CellsWhere(cell =>
            HoldsKind(cell, PieceKind.Sweet)
            && cell.Piece!.Colour() != colour
            && !painted.Contains(cell)
            && CellCode.IsOpenOrWired(cell.Code)
        );
        ShuffleList(candidates);
        var chosen = candidates.Take(count).ToList();
        PlaySound(BoardClips.Instance.ColourChange);
        foreach (var cell in chosen)
        {
            if (cell.Piece == null)
                continue;
            Recolour(cell.Piece, colour);
            Specials.Swell(cell.Piece);
            painted.Add(cell);
            MarkChanged(cell);
            yield return Wait.Seconds(timeForAll / chosen.Count);
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Post | HitAcrossStick | BlocksWebs)
    {
        Reaction = AtOnce((board, hit) => board.ColourGenerators.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.ColourGenerators, "ColorGun_{c}", at => at.Board.ColourGenerators.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("colorGeneratorCount", board => board.ColourGenerators.sprayCounts)
                {
                    FillWith = StartCountSource.Filler.LastNumber,
                },
            },
        ],
    };
}
