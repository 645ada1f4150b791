using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rocket boxes count down, paint a line of sweets in their colour at the end of the move, and load again.</summary>
public sealed class RocketBoxes : ThingOnBoard
{
    internal static ThingRules Row => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | BlocksIceBags
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | RocketSpecial | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.RocketBoxes.Hit(hit.Cell, true)),
        Forms =
        [
            new(LevelId.RocketBoxes, "RocketFromBox{c}", at => at.Board.RocketBoxes.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                Counts = new("rocketAdjecentCount", board => ref board.RocketBoxes.rocketBoxHits) { RepeatsLast = true },
            },
        ],
    };

    private const string Load = "Rocket/Badge/count", Direction = "dir";

    /// <summary>Quarter turns to the left of a box that paints up, right, down or left.</summary>
    private static readonly int[] Angles = [0, -90, 180, 90];

    /// <summary>By direction: rows down and columns to the right for each cell of the line.</summary>
    private static readonly (int Down, int Right)[] PaintDirections = [(-1, 0), (0, 1), (1, 0), (0, -1)];

    /// <summary>What the level says of each: hits until it paints, and which way.</summary>
    private List<int> rocketBoxHits = [], rocketBoxDirections = [];

    /// <summary>Hit since they were last reloaded, and those that paint next.</summary>
    private readonly List<Cell> hitRocketBoxes = [], readyRocketBoxes = [];

    internal void Read(LevelDocument level, LevelContents contents) =>
        rocketBoxDirections = level.Counts("rocketDirection", contents.CountThings(LevelId.RocketBoxes), repeatsLast: true);

    private void Make(SceneObject piece, int colourId)
    {
        Recolour(piece, colourId);
        var colour = Digits(piece.Colour());
        piece.Name = piece.PlainName() + ",ColorRoCket";
        var look = Dress(piece, "GamePlay/Squeezzer_" + colour, "Rocket", new Vector3(0, 0, -0.1f));
        var count = TakeFirst(rocketBoxHits) ?? 3;
        var direction = TakeFirst(rocketBoxDirections) ?? 1;
        Remember(piece, Total, count);
        Remember(piece, Direction, direction).Object.Tag = colour;
        piece.SetKind(PieceKind.RocketBox);
        if (look == null) return;
        var number = look.Require("Badge/count");
        number.Require<TextView>().Text = Digits(count);
        if (direction is < 1 or > 4) return;
        look.LocalAngle = Angles[direction - 1];
        look.Require("Badge").LocalAngle = -Angles[direction - 1];
    }

    /// <summary>Once a move, however many hits reach it.</summary>
    private void Hit(Cell cell, bool fromMatch)
    {
        if (cell.Piece == null || !hitRocketBoxes.AddOnce(cell)) return;
        AddPoints(fromMatch ? 250 : 500);
        var left = Math.Max((cell.Piece.CountOf(Load) ?? 1) - 1, 0);
        cell.Piece.SetCount(Load, left);
        if (left == 0) readyRocketBoxes.AddOnce(cell);
        TickOff(cell.Piece.Find("Rocket"));
        var number = cell.Piece.Find(Load);
        if (number != null) number.DoScale(0.65f, 0.07f).OnComplete(() => number.DoScale(1, 0.07f));
    }

    public bool AreReady => readyRocketBoxes.Count > 0;

    /// <summary>The next hit counts again for every box.</summary>
    internal void Reload() => hitRocketBoxes.Clear();

    /// <summary>What they paint may fall and load others. No box is loaded twice, see <see cref="Hit"/>.</summary>
    internal IEnumerator<Wait> Fire()
    {
        while (!IsWon && readyRocketBoxes.Count > 0) yield return StartRoutine(FireOnce());
    }

    private IEnumerator<Wait> FireOnce()
    {
        List<Cell> painted = [];
        foreach (var box in readyRocketBoxes.Where(box => HoldsKind(box, PieceKind.RocketBox)))
        {
            var line = LineOf(box);
            painted.AddRange(line);
            AddPoints(1000);
            Trigger(box.Piece, "Rocket", "push");
            // Shown anew, it sprays again.
            foreach (var shown in (bool[])[false, true]) box.Piece!.ShowPart("Rocket/Candy/Color_Par", shown);
            StartRoutine(PaintLine(line, box.Piece!.Require(Direction).Tag));
            box.Piece!.SetCount(Load, box.Piece!.CountOf(Total) ?? 1);
        }

        readyRocketBoxes.Clear();
        StartClip(BoardClips.Instance.RocketColourChange);
        yield return Wait.Seconds(1.3f);
        foreach (var cell in painted) Board.Unsettled.AddLanded(cell);
        yield return StartRoutine(LetPiecesFall(true));
    }

    private List<Cell> LineOf(Cell box)
    {
        List<Cell> line = [];
        if (box.Piece!.CountOf(Direction) is not (>= 1 and <= 4 and var direction)) return line;
        var (down, right) = PaintDirections[direction - 1];
        for (var cell = Grid.CellAt(box.Row + down, box.Column + right); cell is not null; cell = Grid.CellAt(cell.Row + down, cell.Column + right))
            line.Add(cell);
        return line;
    }

    /// <summary>Gives plain sweets a colour, one after the other.</summary>
    private IEnumerator<Wait> PaintLine(List<Cell> line, string colour)
    {
        yield return Wait.Seconds(0.2f);
        foreach (var cell in line)
        {
            if (!HoldsKind(cell, PieceKind.Sweet) || cell.Code is < CellCode.FirstWired or > CellCode.Tray) continue;
            ExchangeColour(cell.Piece!, colour.ToIntOrDefault(1), false);
            yield return Wait.Seconds(0.04f);
        }
    }
}
