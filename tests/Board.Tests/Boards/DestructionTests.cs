using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>What clearing a cell does to the object on it, and what the player gets for that.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class DestructionTests : CellDamageTest
{
    private const int PointsOfSweet = 15,
        PointsOfLicoriceLayer = 250,
        PointsOfLicorice = 500;

    [Theory]
    [InlineData("1", 15, true)]
    [InlineData("1:ExtraTime", 0, true)]
    [InlineData("1:Licorice", 500, true)]
    [InlineData("1:Rock", 0, false)]
    [InlineData("1:GiftBox", 0, false)]
    [InlineData("1:CollectorJar", 0, false)]
    [InlineData("1:Key", 500, true)]
    [InlineData("1:Ingredient", 2000, true)]
    [InlineData("1:Pretzel", 250, true)]
    [InlineData("1:WobbleToy", 1500, true)]
    [InlineData("1:Painter", 0, false)]
    [InlineData("1:Flower", 0, true)]
    [InlineData("1:IceCreamCup", 0, true)]
    [InlineData("1:Counter", 2500, true)]
    [InlineData("1:Butterfly", 0, false)]
    [InlineData("1:Ghost", 0, true)]
    [InlineData("1:Doughnut", 0, true)]
    [InlineData("1:RocketSquare", 100, false)]
    [InlineData("1:Pineapple", 0, true)]
    public void Every_kind_gives_its_points_and_leaves_its_cell_or_stays(string thing, int points, bool leaves)
    {
        var board = Build($"{thing} 2 / 3 4");
        Clear("0,0");
        // A counter takes its time to burst.
        Stage.Run(0.9f);

        Assert.Equal(points, board.Score.Points);
        Assert.Equal(leaves, At("0,0").Piece == null);
        Assert.Equal(leaves ? CellCode.VacantPlain : CellCode.Plain, At("0,0").Code);
    }

    [Fact]
    public void Cells_are_cleared_once_and_in_order_and_their_columns_fall()
    {
        var board = Build("1 2 3 / 4 1 2\ncodes / StrongJelly Jelly . / . . .");
        List<string> emptied = [];
        void Note(Cell cell, SceneObject candy) => emptied.Add(cell.ToString());
        Cell.Emptied += Note;
        Clear("0,2", "0,0", "1,0", "0,0", "0,2");
        Cell.Emptied -= Note;

        Assert.Equal(["0,2", "0,0", "1,0"], emptied);
        Assert.Empty(board.Unsettled.CellsToClear);
        Assert.Equal([2, 0], board.Unsettled.FallingColumns);
        Assert.Equal(3 * PointsOfSweet, board.Score.Points);

        // The jelly below a cleared sweet stays.
        Assert.Equal(CellCode.VacantStrongJelly, At("0,0").Code);
        Assert.Equal(CellCode.Jelly, At("0,1").Code);
    }

    [Fact]
    public void A_step_waits_for_the_one_before_even_when_that_was_stopped()
    {
        var board = Build("1 2 / 3 4");
        board.Unsettled.AddToClear(At("0,0"));
        board.Unsettled.AddToClear(At("0,1"));
        board.StartRoutine(board.Clearing.Run(isOneByOne: true));
        Stage.Run(0.1f);
        Assert.True(At("0,0").Piece != null);

        // The first step ends before it has cleared anything.
        board.StopAllRoutines();
        Clear("1,0");
        Assert.True(At("1,0").Piece == null);
        Assert.True(At("0,1").Piece != null);
    }

    [Fact]
    public void Ordered_candies_give_no_points_and_leave_a_little_later_until_the_level_is_won()
    {
        var board = Build("3 2 / 3 4\norders Sweet3=10");
        board.Unsettled.AddToClear(At("0,0"));
        board.StartRoutine(board.Clearing.Run());
        Stage.Run(0.05f);
        Assert.True(At("0,0").Piece != null);
        Stage.Run(0.1f);
        Assert.True(At("0,0").Piece == null);
        Assert.Equal(0, board.Score.Points);

        board.Outcome.Win();
        Clear("1,0");
        Assert.Equal(PointsOfSweet, board.Score.Points);
    }

    [Fact]
    public void A_licorice_of_two_layers_needs_two_steps_and_a_match_beside_it_counts()
    {
        var board = Build("1:Licorice 2 / 3 4\ntext 0,0 layer 2");

        // Two matches of one step take one layer.
        HitByMatch(At("0,1"));
        board.StepHits.ResetCells();
        HitByMatch(At("1,0"));
        Assert.Equal(1, At("0,0").Piece!.GetNumber("layer"));
        Assert.Equal(PointsOfLicoriceLayer, board.Score.Points);

        // The last layer goes in the next step.
        NextStep();
        HitByMatch(At("0,1"));
        Assert.True(At("0,0").Piece == null);
        Assert.Equal(PointsOfLicoriceLayer + PointsOfLicorice, board.Score.Points);
        Assert.Equal(1, board.Counted(OrderId.Licorice));
    }

    [Fact]
    public void A_gift_box_opens_with_its_last_hit()
    {
        const int hits = 2;
        var board = Build($"1:GiftBox:{hits} 2 / 3 4");
        Clear("0,0");
        Assert.Empty(board.GiftBoxes.GiftBoxesToOpen);

        NextStep();
        Clear("0,0");
        Assert.Equal(At("0,0").Piece, Assert.Single(board.GiftBoxes.GiftBoxesToOpen));
    }

    [Fact]
    public void A_key_opens_the_lock_of_its_colour_that_needs_the_fewest()
    {
        // "hide" is the number of keys that a lock still needs, "main" the number that the player sees.
        var board = Build(
            """
            1:Key 1:Lock 2:Lock 1:Lock
            3 4 1 2
            text 0,1 hide 2
            text 0,2 hide 1
            text 0,3 hide 1
            text 0,3 main 1
            """
        );
        board.Unsettled.AddToClear(At("0,0"));
        board.StartRoutine(board.Clearing.Run());
        Stage.Run(0.1f);
        Assert.Equal([2, 1, 0], board.Locks.LocksOnBoard.Select(piece => piece.GetNumber(Board.NeedPart)!.Value));
        Assert.True(board.Locks.HasReadyLocks);

        // The lock waits until its key has arrived.
        board.StartRoutine(board.Locks.Open());
        Stage.Run(0.3f);
        Assert.Equal(0, board.Counted(OrderId.Lock));
        Assert.Equal(1, At("0,3").Piece!.GetNumber(Shown));
        Stage.Run(1);
        Assert.Equal(1, board.Counted(OrderId.Lock));
    }

    /// <summary>Against the clock the five moves are seconds. One has passed.</summary>
    /// <param name="moves">What is left afterwards; -1 for a level against the clock.</param>
    /// <param name="seconds">The same for the clock; -1 for a level without one.</param>
    [Theory]
    [InlineData("moves 10", false, 10 + ExtraMoves.UsualMoves, -1)]
    [InlineData("moves 10", true, 10, -1)]
    [InlineData("seconds 20", false, -1, 20 - 1 + ExtraMoves.UsualMoves * MoveCredit.SecondsPerMove)]
    public void Extra_moves_are_added_unless_the_level_is_lost(string limit, bool isLost, int moves, int seconds)
    {
        var board = Build($"1:ExtraMoves 2 / 3 4\n{limit}\ntext 0,0 counter +{ExtraMoves.UsualMoves}");
        if (isLost)
            board.Outcome.Lose();
        Clear("0,0");
        Stage.Run(1);
        Assert.Equal(moves, LevelScreen.Instance!.MovesLeft);
        Assert.Equal(seconds, board.LevelClock.SecondsLeft);
        Assert.Equal(moves, LevelScreen.Instance.TotalMoves);
    }

    [Fact]
    public void A_special_in_a_good_area_gives_more()
    {
        const int pointsOfStripe = 150;
        var board = Build("1:StripeUp 2 / 3 4");
        board.PositiveAreas.Add([At("0,0")]);
        board.PositiveAreas.Add([At("0,0")]);
        board.StartRoutine(board.HitPiece(At("0,0")));
        Assert.True(board.Score.Points >= PositiveAreas.AreaBonus + pointsOfStripe);
    }

    /// <summary>Clears these cells in one step, and waits for its end.</summary>
    private void Clear(params string[] places)
    {
        var board = Board.Instance!;
        foreach (var place in places)
            board.Unsettled.AddToClear(At(place));
        board.StartRoutine(board.Clearing.Run());
        Stage.Run(0.6f);
    }
}
