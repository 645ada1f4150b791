using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Sweets fall, slide and go through teleports until the board is at rest. Then things that were hit do their work.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class GravityTests : BoardTest
{
    /// <summary>For boards that stay without a move: it keeps them from being shuffled.</summary>
    private const string NoShuffle = "set IsShuffling true";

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

    /// <summary>The column "1 2 - - -" is refilled with 6, 7 and 5. In its middle is the cone or the bird.</summary>
    [Theory]
    [InlineData(true, false, "76-12")]
    [InlineData(false, false, "76-12")]
    [InlineData(false, true, "57612")]
    public void Cells_of_cones_and_closed_birds_are_passed_and_stay_empty(bool isCone, bool isOpen, string expected)
    {
        var board = Build($"1 / 2 / - / - / -\nrefill 6 7 5\n{NoShuffle}\nset areFreedCellsFilled {isOpen}");
        if (isCone)
            board.Cones.Add(new Cone([At("2,0")]));
        else
            AddFreeBird(board, At("2,0"));
        FallToRest(board);
        Assert.Equal(expected, FirstColumn(board));
    }

    private static void AddFreeBird(Board board, Cell cell)
    {
        var bird = new Bird([cell]);
        bird.CellsWithGlass.Clear();
        board.Birds.Add(bird);
    }

    [Fact]
    public void New_candies_come_one_above_the_other_out_of_an_arrow_cell()
    {
        var board = Build("x / - / - / - / 1");
        board.PlusCells.ArrowCells.Add(At("0,0"));
        board.Cones.Add(new Cone([At("2,0")]));
        board.Gravity.LetColumnFall(0);

        // They begin one and two cells above the arrows. The cell of the cone gets none.
        Assert.Equal(1, CellsAboveArrows("3,0"), 3);
        Assert.Equal(2, CellsAboveArrows("1,0"), 3);
        Assert.True(At("2,0").Piece == null);

        static float CellsAboveArrows(string place) =>
            (At(place).Piece!.Position.Y - At("0,0").Tile.Position.Y) / Board.CellSize;
    }

    [Fact]
    public void Every_fall_takes_the_same_time_and_the_board_knows_its_end_at_once()
    {
        var board = Build("1 2 / - - / - 3 / - 4");
        var fallsDeep = At("0,0").Piece!;
        var fallsByOne = At("0,1").Piece!;
        board.Gravity.LetColumnFall(0);
        board.Gravity.LetColumnFall(1);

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
        Assert.False(board.Sticks.IsSlideBlocked(At("0,0"), null));
    }

    [Fact]
    public void A_conveyor_row_closes_up_and_is_filled_where_it_is_free()
    {
        // The mine stays where it is. The 1 passes it, so the first cell becomes free.
        var board = Build("1 2:Mine 3 -\nrefill 7");
        var free = board.ConveyorRefill.CloseUp([.. Enumerable.Reverse(board.Grid.Rows[0])], isRow: true);
        Assert.Equal([At("0,0")], free);

        board.ConveyorRefill.FillInPlace(free);
        Assert.Equal([7, 2, 1, 3], board.Grid.Rows[0].Select(cell => cell.Piece!.Colour()));
        Assert.Equal([0, 1, 2, 3], board.Unsettled.FallingColumns.Order());
    }

    [Fact]
    public void A_candy_is_made_when_no_spare_is_left()
    {
        var board = Build($"1 / -\nrefill 5\n{NoShuffle}");
        board.Set("spares", "");
        FallToRest(board);
        Assert.Equal("51", FirstColumn(board));
    }

    [Fact]
    public void A_painter_that_was_hit_colours_its_line_and_turns()
    {
        const int toTheRight = 2;
        var board = Build($"1 2:Painter 3 4:ColourBomb 5\ntext 0,1 direction {toTheRight}");
        board.Set("Colours", (int[])[6]);
        board.Painters.NoteHit(At("0,1"));
        board.StartRoutine(board.EndSettling(false));
        Stage.Run(0.1f);

        // All but the colour bomb take the only colour of the level.
        Assert.Equal([1, 2, 6, 4, 6], board.Grid.Rows[0].Select(cell => cell.Piece!.Colour()));
        Assert.Equal("", board.Read("hitPainters"));
    }

    [Fact]
    public void Skipping_the_closing_sequence_hands_the_input_back_at_once()
    {
        var board = Build("1 2 / - 3");
        InputController.Instance.DisableInput();
        board.Set("IsSkipped", true);
        board.Unsettled.AddToFall(0);
        board.StartRoutine(board.LetPiecesFall(true));
        Stage.Run(0.35f);
        Assert.True(board.ClosingSequence.IsOver && InputController.IsInputEnabled);
        Assert.NotEmpty(board.Unsettled.LandedCells);
    }

    [Fact]
    public void Ready_locks_are_opened_one_after_the_other()
    {
        var board = Build("1:Lock:1 2 3:Lock:1");
        board.Locks.LocksOnBoard.ForEach(board.Locks.CountKey);
        board.StartRoutine(board.EndSettling(false));
        Stage.Run(3);
        Assert.Equal(2, board.Counted(OrderId.Lock));
        Assert.Empty(board.Locks.LocksOnBoard);
        Assert.False(board.Locks.AreReady);
        Assert.True(board.Score.Points >= 4000);
    }

    [Fact]
    public void A_journey_through_teleports_is_no_longer_than_a_fall()
    {
        var board = Build("1 2 3 / 4 x x / x 5 6 / 1 - 2\nteleport 1,0 2,1");
        var travelling = At("1,0").Piece!;
        var badge = travelling.Require("candyCount").Require<TextView>();
        board.Gravity.LetChainFall(Assert.Single(board.Teleports.Chains));
        Assert.Equal(At("2,1").Piece, travelling);
        Assert.Equal(CellCode.VacantPlain, CellCode.Emptied(At("2,1").Code));

        // At first it sinks into the entry, without its badge.
        Assert.False(badge.Enabled);
        Stage.Run(0.03f);
        Assert.Equal(At("1,0").Tile.Position.X, travelling.Position.X, 3);

        // A fifth of a second after its start it has arrived.
        Stage.Run(0.17f);
        Assert.True(badge.Enabled);
        Assert.Equal(At("2,1").Tile.Position, travelling.Position);
    }

    [Fact]
    public void What_goes_through_a_teleport_is_seen_on_its_side_of_each_ring()
    {
        const float tolerance = 0.001f;
        var board = Build("1 2 3 / 4 x x / x 5 6 / 1 - 2\nteleport 1,0 2,1");
        var travelling = At("1,0").Piece!;
        var entry = Teleports.MouthOf(At("1,0"));
        var exit = Teleports.MouthOf(At("2,1"));
        board.Gravity.LetChainFall(Assert.Single(board.Teleports.Chains));
        var end = Stage.Time + Board.MoveTime;
        while (Stage.Time < end)
        {
            Stage.Step();
            var (lowest, highest) = SeenOf(travelling);
            var isAtEntry = travelling.Position.X < exit.X - 0.1f;
            if (isAtEntry)
                Assert.True(lowest > entry.Y - tolerance, $"{lowest} is below the upper ring");
            else
                Assert.True(highest < exit.Y + tolerance, $"{highest} is above the lower ring");
        }

        // In the end all of it is seen.
        var picture = travelling.Require<SpriteView>();
        Assert.Equal(float.PositiveInfinity, picture.CutAbove);
        Assert.Equal(float.NegativeInfinity, picture.CutBelow);
    }

    [Fact]
    public void What_follows_a_sweet_that_slid_away_is_seen_from_its_columns_edge_down()
    {
        var board = Build("x 1 / - 2 / 3 4");
        var cell = At("1,0");
        board.Refill.FillAfterSlide(cell);
        for (var end = Stage.Time + Board.MoveTime; Stage.Time < end; Stage.Step())
            Assert.True(SeenOf(cell.Piece!).Highest < cell.Tile.Position.Y + Board.CellSize / 2 + 0.001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_has_not_come_in_yet_is_seen_in_a_higher_column(bool isCleared)
    {
        // The first column begins two cells lower than the second.
        var board = Build("x - / x 1 / - 2");
        var (low, high) = (At("2,0"), At("0,1"));
        board.Refill.FillAfterSlide(low);
        var sweet = low.Piece!;
        Gravity.VacateCell(low);

        // Before it is seen in its own column, it goes to the other: by way of the spares, or at once.
        if (isCleared)
        {
            board.StartRoutine(board.SweetRecycling.Recycle(sweet, isAnimated: true));
            Stage.Run(0.4f);
            sweet.SetActive(true);
            sweet.LocalPosition = high.Tile.LocalPosition;
        }
        else
        {
            sweet.Require<EdgeClip>().PassRings(above: null, low.Tile.LocalPosition.Y);
            board.PieceMotion.Move(sweet, high, Board.MoveTime);
        }

        Stage.Run(0.4f);
        Assert.Equal(float.PositiveInfinity, sweet.Require<SpriteView>().CutAbove);
    }

    /// <summary>Colours from the top down, "-" for an empty cell.</summary>
    private static string FirstColumn(Board board) =>
        string.Concat(board.Grid.Column(0).Select(cell => cell.Piece == null ? "-" : $"{cell.Piece.Colour()}"));

    /// <summary>The heights between which a sweet is seen: its picture can be cut off at both ends.</summary>
    private static (float Lowest, float Highest) SeenOf(SceneObject sweet)
    {
        const float half = Board.CellSize / 2;
        var picture = sweet.Require<SpriteView>();
        return (
            sweet.Position.Y + Math.Max(picture.CutBelow, -half),
            sweet.Position.Y + Math.Min(picture.CutAbove, half)
        );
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
