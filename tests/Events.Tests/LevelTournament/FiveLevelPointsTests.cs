using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// What a player wins for a tournament in the event over five levels of its own. It counts once that event ends.
/// </summary>
public sealed class FiveLevelPointsTests : WonPointsTest
{
    /// <summary>Hours that the event over the five levels lasts.</summary>
    private const int Duration = 20;

    private const string FiveLevels = nameof(TimedEventKind.Level_5);

    [Theory]
    [InlineData(Kind.Blasts, false)]
    [InlineData(Kind.Blasts, true)]
    [InlineData(Kind.Ghosts, true)]
    public void What_the_last_two_levels_bring_counts_once_all_five_are_won(Kind joined, bool isOffline)
    {
        BeginWithThreeWon(joined, isOffline);
        WinLevelOfFive(4);
        WinLevelOfFive(5);
        AssertPointsCount(levels: 2);
    }

    /// <summary>The player has won all five, and that is celebrated.</summary>
    [Theory]
    [InlineData(Kind.Blasts)]
    [InlineData(Kind.Ghosts)]
    public void What_the_five_levels_bring_counts_although_the_tournament_ends_meanwhile(Kind joined)
    {
        BeginWithThreeWon(joined, isOffline: false);
        WinLevelOfFive(4);
        WinLevelOfFive(5, secondsToEnd: 2);
        AssertPointsCount(levels: 2);
    }

    [Theory]
    [InlineData(Kind.Blasts, false)]
    [InlineData(Kind.Blasts, true)]
    [InlineData(Kind.Ghosts, true)]
    public void What_was_won_counts_when_the_time_for_the_five_levels_is_over(Kind joined, bool isOffline)
    {
        BeginWithThreeWon(joined, isOffline);
        WinLevelOfFive(4);
        Time.Advance((Duration + 1) * Hour);
        Stage.Run(8);
        AssertPointsCount(levels: 1);
    }

    [Theory]
    [InlineData(Kind.Blasts, false)]
    [InlineData(Kind.Ghosts, true)]
    public void What_was_won_counts_when_the_time_for_the_five_levels_ends_while_the_game_is_closed(
        Kind joined,
        bool isOffline
    )
    {
        BeginWithThreeWon(joined, isOffline);
        WinLevelOfFive(4);
        StartAgain(() => Time.Advance((Duration + 1) * Hour));
        AssertPointsCount(levels: 1);
    }

    /// <summary>
    /// The player has joined the tournament, and is on the map of the five levels. Three of them were won before, and
    /// have brought nothing.
    /// </summary>
    private void BeginWithThreeWon(Kind joined, bool isOffline)
    {
        Join(joined);
        BeginFiveLevels(Duration);
        Stage.Run(1);
        if (isOffline)
            StartOffline();
        ToMap();
        // Both the records and the tournament itself know of the three wins.
        WonLevels.StoreRecords(FiveLevels, reached: 4, won: 3);
        LastTournamentLevel.RecordWin(3);
        LevelTournamentManager.Instance.EnterTournament();
    }

    /// <summary>Wins one of the five levels.</summary>
    /// <param name="secondsToEnd">From the win to the end of the tournament that gets the points.</param>
    private void WinLevelOfFive(int level, int? secondsToEnd = null)
    {
        UserProfile.SetCurrentLevel(level);
        if (LevelRecords.Find(level, FiveLevels) is null)
            LevelRecords.Update(NewLevelRecord.WithInventory(level, FiveLevels), FiveLevels);
        StartLevel();
        CountPoints();
        if (secondsToEnd is { } left)
            Time.Advance(Tournament.EndClock.RemainingTime - left);
        SettleWin(stars: 3, score: 4200);
        Until(() => Top != ScreenNames.Level);
    }

    /// <param name="levels">How many of the five have brought points.</param>
    private void AssertPointsCount(int levels)
    {
        Connect();
        Stage.Run(10);
        Assert.Equal(Before + levels * Won, Tournament.PlayerScore);
    }
}
