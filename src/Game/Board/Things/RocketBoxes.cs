using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Rocket boxes, which players see as pens, have a colour, a direction and a number. Each move that hits one takes one
/// off. At zero the box gives all sweets ahead of it its colour at the end of the move, and begins anew.
/// </summary>
/// <remarks>
/// What a box knows of itself are texts below its scene object: the number that players see
/// (<see cref="HitsLeft"/>), and the hidden <see cref="Total"/> and <see cref="Direction"/>. Written boards set them
/// there.
/// </remarks>
public sealed class RocketBoxes : ThingOnBoard
{
    /// <summary>The number that players see on a box.</summary>
    private const string HitsLeft = "Rocket/Badge/count";

    /// <summary>The text in which a box remembers its <see cref="PaintDirection"/>.</summary>
    private const string Direction = "dir";

    private const int UsualHits = 3,
        PointsForHit = 250,
        PointsForPaint = 1000;

    /// <summary>
    /// For each box that the level places, and that has not been made yet: how many hits it takes. The form above says
    /// where the level has them.
    /// </summary>
    private readonly List<int> rocketBoxHits = [];

    /// <summary>The <see cref="PaintDirection"/> of each of these boxes.</summary>
    private List<int> rocketBoxDirections = [];

    /// <summary>Boxes that have taken their hit of this move.</summary>
    private readonly List<Cell> hitRocketBoxes = [];

    /// <summary>Boxes at zero. They paint at the end of the move.</summary>
    private readonly List<Cell> readyRocketBoxes = [];

    internal void Read(LevelDocument level, LevelContents contents) =>
        rocketBoxDirections = level.Counts(
            "rocketDirection",
            contents.CountThings(LevelId.RocketBoxes),
            repeatsLast: true
        );

    private void Make(SceneObject piece, int colourId)
    {
        Recolour(piece, colourId);
        piece.Name = piece.PlainName() + ",ColorRoCket";
        var look = Dress(piece, "GamePlay/Squeezzer_" + Digits(piece.Colour()), "Rocket", new Vector3(0, 0, -0.1f));
        var count = TakeFirst(rocketBoxHits) ?? UsualHits;
        var direction = TakeFirst(rocketBoxDirections) ?? PaintDirection.Up;
        Remember(piece, Total, count);
        Remember(piece, Direction, direction);
        piece.SetKind(PieceKind.RocketBox);
        if (look == null)
            return;
        look.Require("Badge/count").Require<TextView>().Text = Digits(count);
        Turn(look, PaintDirection.AngleOf(direction));
    }

    /// <summary>The box turns, but not the number on it.</summary>
    private static void Turn(SceneObject look, float angle)
    {
        look.LocalAngle = angle;
        look.Require("Badge").LocalAngle = -angle;
    }

    private void Hit(Cell cell)
    {
        if (cell.Piece == null || !hitRocketBoxes.AddOnce(cell))
            return;
        AddPoints(PointsForHit);

        var left = Math.Max((cell.Piece.CountOf(HitsLeft) ?? 1) - 1, 0);
        cell.Piece.SetCount(HitsLeft, left);
        if (left == 0)
            readyRocketBoxes.AddOnce(cell);

        Board.TickOff(cell.Piece.Find("Rocket"));
        var number = cell.Piece.Find(HitsLeft);
        if (number != null)
            number.DoScale(0.65f, 0.07f).OnComplete(() => number.DoScale(1, 0.07f));
    }

    public bool AreReady => readyRocketBoxes.Count > 0;

    /// <summary>The move is over: each box can take a hit again.</summary>
    internal void AllowNextHits() => hitRocketBoxes.Clear();

    /// <summary>
    /// Lets all ready boxes paint. What matches then may hit other boxes, which paint in their turn. This ends, as no
    /// box takes two hits in a move.
    /// </summary>
    internal IEnumerator<Wait> PaintReady()
    {
        while (!IsWon && readyRocketBoxes.Count > 0)
            yield return StartRoutine(PaintOnce());
    }

    private IEnumerator<Wait> PaintOnce()
    {
        List<Cell> painted = [];
        foreach (var cell in readyRocketBoxes.Where(cell => HoldsKind(cell, PieceKind.RocketBox)))
        {
            var box = cell.Piece!;
            var line = PaintDirection.CellsAhead(Grid, cell, box.CountOf(Direction) ?? 0);
            painted.AddRange(line);
            AddPoints(PointsForPaint);
            Board.RocketBoxPaint.Spray(box, line);
            // The box begins anew.
            box.SetCount(HitsLeft, box.CountOf(Total) ?? 1);
        }

        readyRocketBoxes.Clear();
        StartClip(BoardClips.Instance.RocketColourChange);
        const float timeToPaint = 1.3f;
        yield return Wait.Seconds(timeToPaint);

        foreach (var cell in painted)
            Board.Unsettled.AddLanded(cell);
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        TakenByBlasts
        | ClearedByTwoBombs
        | Stays
        | Heavy
        | BlocksIceBags
        | HitOnItsCell
        | HitAcrossStick
        | HitUnderCovers
        | RocketSpecial
        | BlocksCandyBags
        | KeepsFrogsOff
        | KeepsStonesOff;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.RocketBoxes.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.RocketBoxes, "RocketFromBox{c}", at => at.Board.RocketBoxes.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                Counts = new("rocketAdjecentCount", board => board.RocketBoxes.rocketBoxHits) { RepeatsLast = true },
            },
        ],
    };
}
