using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Sweets fall, slide and pass what is in their way, until the board is at rest.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2, "-" an empty cell and "x" a hole.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class GravityTests : BoardTest
{
    [Fact]
    public void Boards_with_anything_in_the_way_come_to_rest()
    {
        for (var seed = 1; seed <= 200; seed++)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test with { Seed = seed });
            var text = RandomBoard(new Random(seed));
            var board = Build(text);
            try
            {
                FallToRest(board);
                AssertSound(board);

                // A second time nothing more falls or slides.
                var atRest = Draw(board);
                FallToRest(board);
                Assert.Equal(atRest, Draw(board));
            }
            catch (Exception e)
            {
                throw new InvalidOperationException($"seed {seed}\n{text}", e);
            }
        }
    }

    [Fact]
    public void Every_fall_takes_the_same_time_and_the_board_knows_its_end_at_once()
    {
        var board = Build("1 2 / - - / - 3 / - 4");
        var fallsDeep = At("0,0").Piece!;
        var fallsByOne = At("0,1").Piece!;
        board.Gravity.DropColumn(0);
        board.Gravity.DropColumn(1);

        // The cells have their new sweets before these have moved.
        Assert.Equal(fallsDeep, At("3,0").Piece);
        Assert.Equal(fallsByOne, At("1,1").Piece);
        Assert.Equal(0, board.Grid.Count(cell => cell.Piece == null));

        // Both arrive between a tenth and a quarter of a second later.
        Stage.Run(0.1f);
        Assert.True(Tween.IsMoving(fallsDeep) && Tween.IsMoving(fallsByOne));
        Stage.Run(0.12f);
        Assert.False(Tween.IsMoving(fallsDeep) || Tween.IsMoving(fallsByOne));
        Assert.Equal(At("3,0").Tile.LocalPosition.Y, fallsDeep.LocalPosition.Y, 4);
    }

    [Theory]
    [InlineData("1 2 / 3 4 / 1 2", false)]
    [InlineData("- 2 / 3 4", true)]
    [InlineData("1 2 / - 4", true)]
    [InlineData("1:Mine 2 / - 4", false)]
    [InlineData("1 2 / - 4\nstick 0,0 1,0", false)]
    public void The_first_column_knows_whether_it_will_move(string rows, bool expected) =>
        Assert.Equal(expected, Build(rows).FallForecast.HasGaps(0));

    /// <summary>The candy wants to slide from 0,1 to 1,0. Each stick stands between its two cells.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("1,0 0,0", false)]
    [InlineData("1,0 0,0 | 0,0 0,1", false)]
    [InlineData("0,1 1,1 | 1,1 1,0", true)]
    [InlineData("1,0 0,0 | 1,0 1,1", true)]
    [InlineData("1,0 0,0 | 0,1 0,0 | 1,1 0,1", true)]
    public void Sticks_can_keep_a_candy_from_sliding(string sticks, bool blocked)
    {
        var lines = sticks.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(stick => "\nstick " + stick.Trim());
        var board = Build("1 2 / 3 4" + string.Concat(lines));
        Assert.Equal(blocked, board.Sticks.IsSlideBlocked(At("1,0"), At("0,1")));
        // Beside the edge of the board there is no cell from which anything could slide.
        Assert.False(board.Sticks.IsSlideBlocked(At("0,0"), null));
    }

    [Fact]
    public void A_teleport_that_leads_up_its_own_column_comes_to_rest()
    {
        var board = Build(
            $"""
            5 1 - x - 4
            - - x 3 4:CandyBag 4:Mine
            x 2 - - 2 5
            1 4 x - - 2
            3 2 2 - 1 -
            codes
            . . . Hole . .
            . . Hole . . .
            Hole . . TrayOrWeb . .
            Stone . Hole . . .
            . . . VacantStone . .
            {NoShuffle}
            teleport 4,4 1,4
            """
        );
        FallToRest(board);
        AssertSound(board);
    }

    /// <summary>Every object is on one cell only, is shown there, and the cell knows that it is taken.</summary>
    private static void AssertSound(Board board)
    {
        HashSet<SceneObject> seen = [];
        foreach (var cell in board.Grid)
        {
            if (cell.Piece == null)
                continue;
            Assert.False(CellCode.IsVacant(cell.Code), $"{cell} has an object and code {cell.Code}");
            Assert.True(seen.Add(cell.Piece), $"{cell} shares its object");
            Assert.DoesNotContain(cell.Piece, board.SpareSweets.All);
            var (place, wanted) = (cell.Piece.LocalPosition, cell.Tile.LocalPosition);
            Assert.True(
                MathF.Abs(place.X - wanted.X) + MathF.Abs(place.Y - wanted.Y) < 0.001f,
                $"the object of {cell} stands elsewhere"
            );
            Assert.True(!cell.IsPlayable || cell.Piece.LocalScale == Vector3.One, $"the object of {cell} is misshapen");
        }
    }

    /// <summary>A board of any size with many gaps, and with all that can stand in the way of a fall.</summary>
    private static string RandomBoard(Random random)
    {
        var (rows, columns) = (random.Next(3, 10), random.Next(2, 10));
        List<string> lines = [],
            codes = [];
        for (var row = 0; row < rows; row++)
        {
            List<string> words = [],
                codesOfRow = [];
            for (var column = 0; column < columns; column++)
            {
                // The first cell always has a sweet: a board without any can't be built.
                var (word, code) = row + column == 0 ? (RandomColour(random), ".") : RandomCell(random);
                words.Add(word);
                codesOfRow.Add(code);
            }

            lines.Add(string.Join(' ', words));
            codes.Add(string.Join(' ', codesOfRow));
        }

        lines.AddRange(["codes", .. codes]);
        AddSticks(lines, random, rows, columns);
        AddTeleports(lines, random, rows, columns);
        return string.Join('\n', lines);
    }

    private static string RandomColour(Random random) => $"{random.Next(1, 6)}";

    /// <summary>What stands on a cell, and its code. The numbers are the sums of the percentages.</summary>
    private static (string Word, string Code) RandomCell(Random random) =>
        random.Next(100) switch
        {
            < 10 => ("x", "Hole"),
            < 50 => ("-", "."),
            < 53 => ("-", "TrayOrWeb"),
            < 56 => (RandomColour(random), "Stone"),
            < 58 => ("-", "VacantStone"),
            < 62 => ($"{RandomColour(random)}:{RandomObstacle(random)}", "."),
            _ => (RandomColour(random), "."),
        };

    private static string RandomObstacle(Random random) =>
        random.Next(10) switch
        {
            < 5 => "CandyBag",
            < 8 => "Mine",
            _ => "ColourGenerator",
        };

    private static void AddSticks(List<string> lines, Random random, int rows, int columns)
    {
        for (var stick = random.Next(14); stick > 0; stick--)
        {
            var (row, column) = (random.Next(rows - 1), random.Next(columns - 1));
            var neighbour = random.Next(2) == 0 ? $"{row + 1},{column}" : $"{row},{column + 1}";
            lines.Add($"stick {row},{column} {neighbour}");
        }
    }

    private static void AddTeleports(List<string> lines, Random random, int rows, int columns)
    {
        var ends = Enumerable
            .Range(0, random.Next(10))
            .Select(_ => $"{random.Next(rows)},{random.Next(columns)}")
            .Distinct();
        foreach (var pair in ends.Chunk(2).Where(pair => pair.Length == 2))
            lines.Add($"teleport {pair[0]} {pair[1]}");
    }
}
