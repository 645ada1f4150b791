using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class GravityTests : BoardTest
{
    /// <summary>Plays until the input has been open for a second: a shuffle shuts it again at once.</summary>
    private void Settle(Board board)
    {
        StartAction("fall");
        var end = Stage.Time + 60;
        for (var openFrames = 0; openFrames < 60; Stage.Step())
        {
            openFrames = InputController.IsInputEnabled || board.IsGameOver ? openFrames + 1 : 0;
            Assert.True(Stage.Time < end, "the board never came to rest");
        }
    }

    private static string Column(Board board, int column = 0) =>
        string.Concat(
            board
                .Grid.Column(column)
                .Select(cell => cell.Piece == null ? "-" : cell.Piece.Colour().ToString(CultureInfo.InvariantCulture))
        );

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
                Settle(board);
                AssertSound(board);
                // Nothing more falls or slides.
                var atRest = Draw(board);
                Settle(board);
                Assert.Equal(atRest, Draw(board));
            }
            catch (Exception e)
            {
                throw new InvalidOperationException($"seed {seed}\n{text}", e);
            }
        }
    }

    [Fact]
    public void A_shuffled_board_that_has_no_move_again_is_shuffled_at_once()
    {
        // In one of these the matches that the shuffle has made leave no move.
        for (var seed = 315; seed <= 330; seed++)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test with { Seed = seed });
            var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4\ncolours 6");
            Settle(board);
            HintFinder.Instance!.FindMoves();
            Assert.True(HintFinder.Instance.HasMove, $"seed {seed}\n{Draw(board)}");
        }
    }

    [Theory]
    [InlineData("EN", "GamePlay/satisfaction_text(Clone)")]
    [InlineData("FR", "GamePlay/GamePlayRootPanel/Board/noPossibleMoveText(Clone)")]
    public void A_shuffle_says_why_as_long_as_it_lasts(string language, string notice)
    {
        LocaleManager.Instance.CurrentLocale = new Locale { Code = language };
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4");
        StartAction("fall");
        Stage.Run(1);
        Assert.True(Stage.Find(notice) != null);
        while (board.Shuffle.IsShuffling)
            Stage.Step();
        Assert.True(Stage.Find(notice) == null);
    }

    [Fact]
    public void A_shuffle_after_a_refused_swap_costs_no_move()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4\nmoves 1");
        board.StartRoutine(board.SwapPieces(At("1,1"), At("1,2")));
        for (var moved = false; !moved || board.Shuffle.IsShuffling; moved |= board.Shuffle.IsShuffling)
            Stage.Step();
        Assert.Equal(1, LevelScreen.Instance!.MovesLeft);
        Assert.False(board.IsGameOver);
    }

    [Fact]
    public void A_move_after_a_shuffle_keeps_the_input_shut_until_it_is_over()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4");
        StartAction("fall");
        while (!board.Shuffle.IsShuffling)
            Stage.Step();
        // The next hint then comes half a second later.
        BoardBuilder.SetField(board, "hasIceBagMoved", "true");
        while (board.Turn.IsCascading || !InputController.IsInputEnabled)
            Stage.Step();
        Assert.True(board.AcceptsMoves);
        board.BeginMove();
        Stage.Run(1);
        Assert.False(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_teleport_that_leads_up_its_own_column_comes_to_rest()
    {
        var board = Build(
            """
            5 1 - x - 4
            - - x 3 4:CandyBag 4:Mine
            x 2 - - 2 5
            1 4 x - - 2
            3 2 2 - 1 -
            codes
            . . . Hole . .
            . . Hole . . .
            Hole . . Tray . .
            Stone . Hole . . .
            . . . VacantStone . .
            set IsShuffling true
            teleport 4,4 1,4
            """
        );
        Settle(board);
        AssertSound(board);
    }

    [Theory]
    [InlineData(true, false, "76-12")]
    [InlineData(false, false, "76-12")]
    [InlineData(false, true, "57612")]
    public void Cells_of_cones_and_closed_birds_are_passed_and_stay_empty(bool isCone, bool isOpen, string expected)
    {
        var board = Build($"1 / 2 / - / - / -\nrefill 6 7 5\nset IsShuffling true\nset areFreedCellsFilled {isOpen}");
        (isCone ? board.Cones.ConeCells : board.Birds.BirdCells).Add([At("2,0")]);
        Settle(board);
        Assert.Equal(expected, Column(board));
    }

    [Fact]
    public void New_candies_come_one_above_the_other_out_of_an_arrow_cell()
    {
        var board = Build("x / - / - / - / 1");
        board.PlusCells.ArrowCells.Add(At("0,0"));
        board.Cones.ConeCells.Add([At("2,0")]);
        board.Gravity.LetColumnFall(0);
        Assert.Equal(
            [1, 2],
            new[] { At("3,0"), At("1,0") }
                .Select(cell => (cell.Piece!.Position.Y - At("0,0").Tile.Position.Y) / Board.CellSize)
                .Select(steps => MathF.Round(steps, 3))
        );
        Assert.True(At("2,0").Piece == null);
    }

    [Fact]
    public void Every_fall_takes_the_same_time_and_the_board_knows_its_end_at_once()
    {
        var board = Build("1 2 / - - / - 3 / - 4");
        var (deep, shallow) = (At("0,0").Piece!, At("0,1").Piece!);
        board.Gravity.LetColumnFall(0);
        board.Gravity.LetColumnFall(1);
        Assert.Equal(deep, At("3,0").Piece);
        Assert.Equal(shallow, At("1,1").Piece);
        Assert.Equal(0, board.Grid.Count(cell => cell.Piece == null));
        Stage.Run(0.1f);
        Assert.True(Tween.IsMoving(deep) && Tween.IsMoving(shallow));
        Stage.Run(0.12f);
        Assert.False(Tween.IsMoving(deep) || Tween.IsMoving(shallow));
        Assert.Equal(At("3,0").Tile.LocalPosition.Y, deep.LocalPosition.Y, 4);
    }

    [Theory]
    [InlineData("1 2 / 3 4 / 1 2", false)]
    [InlineData("- 2 / 3 4", true)]
    [InlineData("1 2 / - 4", true)]
    [InlineData("1:Mine 2 / - 4", false)]
    [InlineData("1 2 / - 4\nstick 0,0 1,0", false)]
    public void A_column_knows_whether_it_will_move(string rows, bool expected) =>
        Assert.Equal(expected, Build(rows).Gravity.HasGaps(0));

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

    [Theory]
    [InlineData("1 1 5 6", "0,2", "1 3 1", "3")]
    [InlineData("1 5 1 6", "0,1", "1 3", "3")]
    [InlineData("1 1 5 6", "0,2", "1 1", "1")] // better a line than a gap
    [InlineData("1 1 5 6 / codes / . Cloud . .", "0,2", "1 3", "1")]
    public void The_shuffle_deals_no_lines_if_it_can(string rows, string cell, string candies, string expected)
    {
        var board = Build(rows);
        var spares = candies
            .Split(' ')
            .Select(colour =>
                board.SpareSweets.All.FirstOrDefault(spare => spare.Name == "Candy_" + colour)
                ?? board.CellMaker.MakeSpare(int.Parse(colour, CultureInfo.InvariantCulture))
            )
            .ToList();
        List<int> dealt = [];
        Assert.Equal("Candy_" + expected, board.Shuffle.TakePieceFor(At(cell), spares, dealt)!.Name);
        Assert.Single(dealt);
        while (dealt.Count < spares.Count)
            Assert.NotNull(board.Shuffle.TakePieceFor(At(cell), spares, dealt));
        Assert.Null(board.Shuffle.TakePieceFor(At(cell), spares, dealt));
    }

    [Fact]
    public void A_conveyor_row_closes_up_and_is_filled_where_it_is_free()
    {
        var board = Build("1 2:Mine 3 -\nrefill 7");
        var free = board.Gravity.CloseUp([.. Enumerable.Reverse(board.Grid.Rows[0])], isRow: true);
        Assert.Equal([At("0,0")], free);
        board.Gravity.FillInPlace(free);
        Assert.Equal([7, 2, 1, 3], board.Grid.Rows[0].Select(cell => cell.Piece!.Colour()));
        Assert.Equal([0, 1, 2, 3], board.Unsettled.FallingColumns.Order());
    }

    [Fact]
    public void A_candy_is_made_when_no_spare_is_left()
    {
        var board = Build("1 / -\nrefill 5\nset IsShuffling true");
        board.Set("spares", "");
        Settle(board);
        Assert.Equal("51", Column(board));
    }

    [Fact]
    public void A_painter_that_was_hit_colours_its_line_and_turns()
    {
        var board = Build("1 2:Painter 3 4:ColourBomb 5\ntext 0,1 direction 2");
        board.Set("Colours", (int[])[6]);
        board.Painters.NoteHit(At("0,1"));
        board.StartRoutine(board.EndSettling(false));
        Stage.Run(0.1f);
        Assert.Equal([1, 2, 6, 4, 6], board.Grid.Rows[0].Select(cell => cell.Piece!.Colour()));
        Assert.Equal("", board.Read("hitPainters"));
    }

    [Fact]
    public void Skipping_the_closing_sequence_hands_the_input_back_at_once()
    {
        var board = Build("1 2 / - 3");
        InputController.Instance.DisableInput();
        board.Set("isSkipped", true);
        board.Unsettled.AddToFall(0);
        board.StartRoutine(board.LetPiecesFall(true));
        Stage.Run(0.35f);
        Assert.True(board.ClosingSequence.IsOver && InputController.IsInputEnabled);
        Assert.NotEmpty(board.Unsettled.LandedCells);
    }

    [Fact]
    public void Ready_locks_are_opened_one_after_the_other()
    {
        var board = Build("1:Lock 2 3:Lock");
        foreach (var closed in board.KeysAndLocks.LocksOnBoard)
            closed.SetCount("hide", 0);
        board.KeysAndLocks.FindReady();
        board.StartRoutine(board.EndSettling(false));
        Stage.Run(3);
        Assert.Equal(2, board.Counted(OrderId.Lock));
        Assert.Empty(board.KeysAndLocks.LocksOnBoard);
        Assert.False(board.KeysAndLocks.AreReady);
        Assert.True(board.Score.Points >= 4000);
    }

    [Fact]
    public void A_journey_through_teleports_is_no_longer_than_a_fall()
    {
        var board = Build("1 2 3 / 4 x x / x 5 6 / 1 - 2\nteleport 1,0 2,1");
        var travelling = At("1,0").Piece!;
        var count = travelling.Require("candyCount").Require<TextView>();
        board.Gravity.LetChainFall(Assert.Single(board.Teleports.Chains));
        Assert.Equal(At("2,1").Piece, travelling);
        Assert.Equal(47, CellCode.Emptied(At("2,1").Code));
        Assert.False(count.Enabled);
        Stage.Run(0.03f);
        Assert.Equal(At("1,0").Tile.Position.X, travelling.Position.X, 3);
        Stage.Run(0.17f);
        Assert.True(count.Enabled);
        Assert.Equal(At("2,1").Tile.Position, travelling.Position);
    }

    [Fact]
    public void What_goes_through_a_teleport_is_seen_on_its_side_of_each_ring()
    {
        var board = Build("1 2 3 / 4 x x / x 5 6 / 1 - 2\nteleport 1,0 2,1");
        var travelling = At("1,0").Piece!;
        var (entry, exit) = (Teleports.MouthOf(At("1,0")), Teleports.MouthOf(At("2,1")));
        board.Gravity.LetChainFall(Assert.Single(board.Teleports.Chains));
        for (var end = Stage.Time + Board.MoveTime; Stage.Time < end; )
        {
            Stage.Step();
            var (lowest, highest) = SeenOf(travelling);
            if (travelling.Position.X < exit.X - 0.1f)
                Assert.True(lowest > entry.Y - 0.001f, $"{lowest} is below the upper ring");
            else
                Assert.True(highest < exit.Y + 0.001f, $"{highest} is above the lower ring");
        }

        var picture = travelling.Require<SpriteView>();
        Assert.Equal(float.PositiveInfinity, picture.CutAbove);
        Assert.Equal(float.NegativeInfinity, picture.CutBelow);
    }

    [Fact]
    public void What_follows_a_sweet_that_slid_away_is_seen_from_its_columns_edge_down()
    {
        var board = Build("x 1 / - 2 / 3 4");
        var cell = At("1,0");
        board.Gravity.FillAfterSlide(cell);
        for (var end = Stage.Time + Board.MoveTime; Stage.Time < end; Stage.Step())
            Assert.True(SeenOf(cell.Piece!).Highest < cell.Tile.Position.Y + Board.CellSize / 2 + 0.001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_has_not_come_in_yet_is_seen_in_a_higher_column(bool isCleared)
    {
        var board = Build("x - / x 1 / - 2");
        var (low, high) = (At("2,0"), At("0,1"));
        board.Gravity.FillAfterSlide(low);
        var sweet = low.Piece!;
        Gravity.VacateCell(low);
        if (isCleared)
        {
            board.StartRoutine(board.SpareSweets.RecyclePiece(sweet, isAnimated: true));
            Stage.Run(0.4f);
            sweet.SetActive(true);
            sweet.LocalPosition = high.Tile.LocalPosition;
        }
        else
        {
            sweet.Require<EdgeClip>().PassRings(above: null, low.Tile.LocalPosition.Y);
            board.MovePiece(sweet, high, Board.MoveTime);
        }

        Stage.Run(0.4f);
        Assert.Equal(float.PositiveInfinity, sweet.Require<SpriteView>().CutAbove);
    }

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

    private static string Draw(Board board) =>
        string.Join('\n', board.Grid.Rows.Select(row => string.Join(' ', row.Select(CasePiece.Write))));

    private static string RandomBoard(Random random)
    {
        var (rows, columns) = (random.Next(3, 10), random.Next(2, 10));
        List<string> lines = [],
            codes = [];
        for (var row = 0; row < rows; row++)
        {
            List<string> words = [],
                types = [];
            for (var column = 0; column < columns; column++)
            {
                var (word, code) = (row + column == 0 ? 99 : random.Next(100)) switch
                {
                    < 10 => ("x", 0),
                    < 50 => ("-", 46),
                    < 53 => ("-", 48),
                    < 56 => ($"{random.Next(1, 6)}", 14),
                    < 58 => ("-", 32),
                    < 62 => ($"{random.Next(1, 6)}:{random.Next(10) switch { < 5 => 37, < 8 => 42, _ => 57 }}", 46),
                    _ => ($"{random.Next(1, 6)}", 46),
                };
                words.Add(word);
                types.Add(code.ToString(CultureInfo.InvariantCulture));
            }

            lines.Add(string.Join(' ', words));
            codes.Add(string.Join(' ', types));
        }

        lines.AddRange(["codes", .. codes]);
        string Cell() => $"{random.Next(rows)},{random.Next(columns)}";
        for (var stick = random.Next(14); stick > 0; stick--)
        {
            var (row, column) = (random.Next(rows - 1), random.Next(columns - 1));
            lines.Add(
                random.Next(2) == 0
                    ? $"stick {row},{column} {row + 1},{column}"
                    : $"stick {row},{column} {row},{column + 1}"
            );
        }

        var ends = Enumerable.Range(0, random.Next(10)).Select(_ => Cell()).Distinct().ToList();
        for (var i = 0; i + 1 < ends.Count; i += 2)
            lines.Add($"teleport {ends[i]} {ends[i + 1]}");
        return string.Join('\n', lines);
    }
}
