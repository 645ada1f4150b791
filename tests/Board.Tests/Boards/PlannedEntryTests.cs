using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// A level has rules for what enters from the top. At the end of a move the board plans what falls in next.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class PlannedEntryTests : TurnTest
{
    /// <summary>
    /// What the field "rulesToFall" says: for each thing that falls in next, the place of its rule among all rules.
    /// </summary>
    private const string FirstRule = "0",
        FirstRuleThreeTimes = "0,0,0",
        NoRule = "";

    /// <param name="interval">
    /// "2" lets a thing fall in with every second move, "2/5" with the second one and then with every fifth.
    /// </param>
    /// <param name="left">What remains of the interval after the first settling.</param>
    [Theory]
    [InlineData("1", true, "1")]
    [InlineData("2", false, "2")]
    [InlineData("1/3", true, "3")]
    [InlineData("2/5", false, "2/5")]
    [InlineData("100", false, "100")]
    public void The_first_settling_plans_what_falls_with_the_first_move(string interval, bool falls, string left)
    {
        var board = Build(Rows + $"set topIds {FromTopId.Rock}\nset topCounts 2");
        board.Set("topIntervals", interval);
        // The board has just been opened, and settles for the first time. Boards of tests have that behind them.
        board.Set("IsFirstSettling", true);
        board.Set("IsFinished", false);
        board.StartRoutine(board.ResolveCascadeStep(finishMove: true));

        Assert.Equal(falls ? FirstRule : NoRule, board.Read("rulesToFall"));
        Assert.Equal(left, board.Read("topIntervals"));
        Assert.Equal("False", board.Read("IsFirstSettling"));
        // Only a player's move costs one.
        Assert.Equal(AllMoves, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void Matches_in_a_row_bring_drops()
    {
        // The second match in a row brings three drops ("topCounters"). They wait for room, and the third adds none.
        const int drop = FromTopId.WaterDropByMatches,
            matchesNeeded = 2;
        var board = Build(Rows + $"set topIds {drop}\nset topCounts 9\nset topCounterIds {drop}");
        board.DropsByMatches.SetMatchesNeeded(drop, matchesNeeded);
        board.Set("topCounters", (string[])["3"]);
        board.Cascade.ResetRefills();
        for (var match = 1; match <= 3; match++)
        {
            // After a match a column falls.
            board.Unsettled.AddToFall(0);
            board.StartRoutine(board.ResolveCascadeStep(finishMove: false));
            Assert.Equal(match < matchesNeeded ? NoRule : FirstRuleThreeTimes, board.Read("rulesToFall"));
            Stage.Run(2);
        }
    }
}
