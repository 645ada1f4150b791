using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Rocket boxes, which players see as pens, have a colour, a direction and a number. The player's move takes one off
/// each box that it hits, and so does the board's own turn after it. At zero the box gives all sweets ahead of it its
/// colour at the end of the move, and begins anew.
/// </summary>
public sealed class RocketBoxes : BoardThing
{
    private RocketBoxPaint RocketBoxPaint => field ??= Create<RocketBoxPaint>();

    /// <summary>The figure of a box, below its piece.</summary>
    internal const string FigureName = "Rocket";

    /// <summary>The badge on the figure, and the number on that: the hits that are left.</summary>
    private const string Badge = "Badge",
        ShownHits = FigureName + "/" + Badge + "/count";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForHit = 250,
        PointsForPaint = 1000;

    // ---- From the level ----

    /// <summary>The hits of each box that the level has yet to place, in the order of their cells.</summary>
    private readonly List<int> rocketBoxHits = [];

    /// <summary>Where each of these boxes points, see <see cref="PaintDirection"/>.</summary>
    private List<int> rocketBoxDirections = [];

    internal void Read(LevelDocument level, LevelContents contents) =>
        rocketBoxDirections = level.GetCounts(
            "rocketDirection",
            contents.CountThings(LevelId.RocketBoxes),
            repeatsLast: true
        );

    private void Make(SceneObject piece, int colour)
    {
        // Only for levels that don't say it. All of the game's do.
        const int usualHits = 3;
        Recolour(piece, colour);
        piece.Name = piece.PlainName() + ",ColorRoCket";
        piece.SetKind(PieceKind.RocketBox);
        var box = piece.GetOrAdd<RocketBox>();
        box.HitsToPaint = StartCountSource.TakeFirst(rocketBoxHits) ?? usualHits;
        box.Direction = StartCountSource.TakeFirst(rocketBoxDirections) ?? PaintDirection.Up;

        var template = "GamePlay/Squeezzer_" + FormatNumber(piece.Colour());
        if (ReplacePicture(piece, template, FigureName, new Vector3(0, 0, -0.1f)) is not { } look)
            return;
        piece.SetNumber(ShownHits, box.HitsToPaint);
        // The box turns, but not the number on it.
        look.LocalAngle = PaintDirection.AngleOf(box.Direction);
        look.Require(Badge).LocalAngle = -look.LocalAngle;
    }

    // ---- Hits ----

    /// <summary>Boxes that have taken a hit, and take no other until <see cref="AllowNextHits"/>.</summary>
    private readonly List<Cell> hitRocketBoxes = [];

    /// <summary>Boxes at zero. They paint at the end of the move.</summary>
    private readonly List<Cell> readyRocketBoxes = [];

    public bool HasReadyBoxes => readyRocketBoxes.Count > 0;

    /// <summary>The player's move is over, or the board's own turn after it: each box can take a hit again.</summary>
    internal void AllowNextHits() => hitRocketBoxes.Clear();

    private void Hit(Cell cell)
    {
        if (cell.Piece == null || !hitRocketBoxes.AddOnce(cell))
            return;
        AddPoints(PointsForHit);

        var left = Math.Max((cell.Piece.GetNumber(ShownHits) ?? 1) - 1, 0);
        cell.Piece.SetNumber(ShownHits, left);
        if (left == 0)
            readyRocketBoxes.AddOnce(cell);

        Board.ShowCountDown(cell.Piece.Find(FigureName));
        var number = cell.Piece.Find(ShownHits);
        if (number != null)
            PulseNumber(number);
    }

    private static void PulseNumber(SceneObject number)
    {
        const float smallSize = 0.65f,
            time = 0.07f;
        number.DoScale(smallSize, time).OnComplete(() => number.DoScale(1, time));
    }

    // ---- Painting ----

    /// <summary>
    /// Lets all ready boxes paint. What matches then may hit other boxes, which paint in their turn. This ends, as no
    /// box takes a second hit meanwhile.
    /// </summary>
    internal IEnumerator<Wait> PaintReady()
    {
        while (!IsWon && readyRocketBoxes.Count > 0)
            yield return StartRoutine(PaintOnce());
    }

    private IEnumerator<Wait> PaintOnce()
    {
        const float timeToPaint = 1.3f;
        List<Cell> painted = [];
        foreach (var cell in readyRocketBoxes.Where(cell => HoldsKind(cell, PieceKind.RocketBox)))
        {
            var piece = cell.Piece!;
            var box = piece.GetOrAdd<RocketBox>();
            var line = PaintDirection.CellsAhead(Grid, cell, box.Direction);
            painted.AddRange(line);
            AddPoints(PointsForPaint);
            RocketBoxPaint.Spray(piece, line);
            piece.SetNumber(ShownHits, box.HitsToPaint);
        }

        readyRocketBoxes.Clear();
        PlaySound(BoardClips.Instance.RocketColourChange);
        yield return Wait.Seconds(timeToPaint);

        foreach (var cell in painted)
            Board.Unsettled.AddLanded(cell);
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        ClearedByBlasts
        | ClearedByTwoBombs
        | NeverFalls
        | ResistsBlastWaves
        | BlocksIceBags
        | HitOnItsCell
        | HitAcrossStick
        | ShieldedBySticks
        | RocketSpecial
        | BlocksCandyBags
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.RocketBoxes.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.RocketBoxes, "RocketFromBox{c}", at => at.Board.RocketBoxes.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                Counts = new("rocketAdjecentCount", board => board.RocketBoxes.rocketBoxHits)
                {
                    FillWith = StartCountSource.Filler.LastNumber,
                },
            },
        ],
    };
}
