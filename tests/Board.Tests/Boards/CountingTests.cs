using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What a cleared candy counts for: orders, and jars that collect its colour. It is counted at once, but the numbers on
/// the screen follow when it lands.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class CountingTests : BoardTest
{
    /// <param name="badge">What the number on the candy says: "+2" counts for two more.</param>
    /// <param name="cleared">For how many sweets of colour 2 it counts.</param>
    /// <param name="shown">
    /// What the row of this colour on the screen shows, if no copy flies there. Only plain sweets bring it up to date.
    /// </param>
    [Theory]
    [InlineData("2", 0, 1, 1)]
    [InlineData("2", 2, 3, 3)]
    [InlineData("2:Doughnut", 2, 2, 0)] // a doughnut only brings what its badge says
    [InlineData("2:StripeUp", 2, 0, 0)] // specials count for orders of their own
    public void The_badge_adds_to_the_candy(string candy, int badge, int cleared, int shown)
    {
        var board = Build($"{candy} 1");
        Badge(At("0,0"), badge);
        board.SweetCounts.CountCleared(At("0,0"));
        Assert.Equal(cleared, board.Counted(OrderId.Sweet2));
        Assert.Equal(0, board.SweetRows.CountOf(2));
        board.SweetRows.CountWithoutFlight(At("0,0"));
        Assert.Equal(shown, board.SweetRows.CountOf(2));
    }

    /// <summary>The count may be up to date while the number on the screen is not.</summary>
    [Fact]
    public void When_the_board_rests_each_colour_shows_what_is_left()
    {
        var board = Build("3 2 1 4 / 2 3 4 1 / 3 4 1 2\norders Sweet3=10");
        var text = Order.All[OrderId.Sweet3].TallyOn(board).Text!;
        text.Text = "10";
        board.Goals.CountCollected(OrderId.Sweet3);
        board.SweetRows.CatchUp(3);
        board.StartRoutine(board.EndMove(countMove: false));
        Stage.Run(1.5f);
        Assert.Equal("9", text.Text);
    }

    [Fact]
    public void What_one_jar_does_not_need_goes_to_the_next()
    {
        var board = Build("3 3:CollectorJar:5 3:CollectorJar:2 / 1 2 3");
        var (large, small) = (At("0,1").Piece!, At("0,2").Piece!);

        // The candy counts for three: two for the small jar, and one for the large.
        Badge(At("0,0"), 2);
        board.SweetCounts.CountCleared(At("0,0"));
        Assert.Equal(4, large.GetNumber(Board.NeedPart));
        Assert.Equal(0, small.GetNumber(Board.NeedPart));
        Assert.Equal([small], board.HoneyJars.FullHoneyJars);

        // The player sees the old numbers until the candies have landed in the jars.
        Stage.Run(JarFlight.FlightTime / 2);
        Assert.Equal(5, large.GetNumber(Shown));
        Assert.Equal(2, small.GetNumber(Shown));
        Stage.Run(JarFlight.FlightTime);
        Assert.Equal(4, large.GetNumber(Shown));
        Assert.Null(small.GetNumber(Shown));
    }

    [Fact]
    public void An_order_without_a_row_is_finished_by_its_counter()
    {
        // Three of each are collected, so that only the licorice is still asked for.
        var board = Build("1 2 / 3 4\norders Stripe=2 Licorice=5");
        foreach (var order in board.Goals.Orders)
        {
            Order.All[order].TallyOn(board).Text = null;
            board.Goals.CountCollected(order, 3);
        }

        board.GoalProgress.CloseOrders();
        Assert.Equal([OrderId.Licorice], board.Goals.Orders);
    }

    /// <summary>A mystery opens after the last stone has gone, but before the goal's row is ticked.</summary>
    [Fact]
    public void A_stone_that_comes_late_shows_the_number_of_the_goal_again()
    {
        // The number by which levels name a single stone (CoverNumbers).
        const int surprisingStone = 6;
        var board = Build("1 2 3 / 3 4 1\nobjectives Stone");
        var number = board.Stones.CountText!;

        // Nothing is left to collect, so the number is hidden.
        board.Stones.AddHits(0);
        Assert.False(number.Object.ActiveSelf);

        board.SurpriseCovers.LeaveAfterBugOrMystery(At("0,0"), surprisingStone);
        Assert.Equal("1", number.Text);
        Assert.True(number.Object.ActiveSelf);

        // A goal that is met shows no number any more.
        board.Goals.MarkMet(Objective.Stone);
        board.Stones.AddHits(0);
        Assert.False(number.Object.ActiveSelf);
    }

    /// <summary>The same with the last licorice that the level asks for.</summary>
    [Fact]
    public void Licorice_that_comes_late_shows_the_number_of_its_order_again()
    {
        var board = Build("1 2 3 / 3 4 1\nobjectives Orders\norders Licorice=1\nset brokenLicorices 1");
        var number = Order.All[OrderId.Licorice].TallyOn(board).Text!;

        // The player has the only one, so the number is hidden.
        board.GoalPanel.ShowOrder(OrderId.Licorice, 1);
        Assert.False(number.Object.ActiveSelf);

        board.SurpriseCovers.LeaveAfterBugOrMystery(At("0,0"), SurpriseObstacles.Licorice);
        Assert.Equal("1", number.Text);
        Assert.True(number.Object.ActiveSelf);
    }

    private static void Badge(Cell cell, int extra)
    {
        var badge = cell.Piece!.Find("candyCount")!;
        badge.SetActive(extra > 0);
        badge.Require<TextView>().Text = $"+{extra}";
    }
}
