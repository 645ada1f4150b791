using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The game is closed during the event for wins in a row. A new level that was left with it is lost, and nothing else.
/// </summary>
public sealed class StreakRestartTests : StreakTest
{
    /// <summary>Stores whether the event runs for this player: 1 or 0.</summary>
    private const string HasBegunKey = "TrophyTournamentStarted";

    [Theory]
    [InlineData(NewestLevel, 0)]
    [InlineData(12, 3)]
    public void A_game_that_is_killed_in_a_level_loses_the_row_if_the_level_is_new(int level, int winsLeft)
    {
        Begin();
        Until(() => Top == EventWindow);
        TapThroughWindows();
        SetWins(3, shown: 3);
        UserProfile.SetCurrentLevel(level);
        StartLevel();
        StartAgain();
        Until(() => Top == EventWindow);
        // The bar shows what the player had, and runs empty if that is lost.
        var bar = Window.Require<TrophyTournamentScreen>().GreenBar!;
        Assert.Equal(winsLeft, Trophies.Streak.Wins);
        Assert.Equal(StreakBar.FillOf(3), bar.FillAmount);
        Stage.Run(4);
        Assert.Equal(winsLeft, Trophies.Streak.ShownWins);
        Assert.Equal(StreakBar.FillOf(winsLeft), bar.FillAmount);
        Assert.Equal(
            Words.Of(winsLeft > 0 ? "txt_crownTitle" : "txt_sory"),
            Window.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().Text
        );
    }

    /// <param name="levelBeingPlayed">Null if the player was on the map.</param>
    [Theory]
    [InlineData(NewestLevel, 0)]
    [InlineData(NewestLevel - 1, 3)]
    [InlineData(null, 3)]
    public void A_new_level_that_was_left_with_the_game_is_lost(int? levelBeingPlayed, int winsLeft)
    {
        Begin();
        SetWins(3);
        WinStreak.StartedLevel = levelBeingPlayed;
        StartAgain();
        Assert.Equal(winsLeft, Trophies.Streak.ShownWins);
        Assert.True(TrophyTournamentManager.IsRunning);
        Assert.Null(WinStreak.StartedLevel);
    }

    /// <summary>It costs nothing at once, nor after the game was closed on the map and started again.</summary>
    [Fact]
    public void A_level_that_cannot_be_played_costs_no_life_no_boost_and_no_row()
    {
        BeginAndCloseWindows();
        SetWins(3);

        // A clip has brought a boost for a level whose file is broken.
        PrepareClip(isWatched: true);
        LevelSource.OverrideDocument = ("test", "<Level><Block></Block></Level>");
        OpenLevelWindow(NewestLevel);
        Tap("btn-video");
        Until(() => Top == "BoostVideoReward");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.CommonPopup);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);

        StartAgain();
        ToMap();
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
        Assert.Equal(3, Trophies.Streak.Wins);
        OpenLevelWindow(NewestLevel);
        Assert.Equal(1, Boosts.OfferedBoosts.Sum(power => power.FreeCount));

        // Now the level can be played, and costs what it always does.
        LevelSource.OverrideDocument = ("test", SmallLevel);
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Play is { HavePiecesAppeared: true });
        StartAgain();
        ToMap();
        OpenLevelWindow(NewestLevel);
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
        Assert.Equal(0, Trophies.Streak.Wins);
        Assert.Equal(0, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
    }

    [Fact]
    public void The_event_goes_on_with_the_time_left_and_tells_that_the_row_has_ended()
    {
        const int hoursClosed = 30;
        CloseDuringLevel(hoursClosed);
        Assert.True(TrophyTournamentManager.IsRunning);
        Assert.Equal(Duration - hoursClosed, (int)Math.Round(TrophyClock.Instance.RemainingTime / Hour));
        Assert.Equal(1, Settings.GetInt(HasBegunKey));
        Until(() => Top == EventWindow, 4);
        // The window first shows the three wins, and then how they are lost.
        Assert.Equal((0, 3), (Trophies.Streak.Wins, Trophies.Streak.ShownWins));
    }

    [Fact]
    public void An_event_that_is_over_tells_nothing_of_a_row_that_was_left_with_the_game()
    {
        CloseDuringLevel(Duration + 1);
        Assert.False(TrophyTournamentManager.IsRunning);
        Assert.Equal(0, (int)Math.Round(TrophyClock.Instance.RemainingTime / Hour));
        Assert.Equal(0, Settings.GetInt(HasBegunKey));
        Assert.False(TryWait(() => Top == EventWindow, 4));
        Assert.Equal(0, Trophies.Streak.ShownWins);
    }

    /// <summary>
    /// The player has won three levels in a row, and closes the game during the next one. After some hours it is
    /// started again.
    /// </summary>
    private void CloseDuringLevel(int hours)
    {
        Begin();
        SetWins(3);
        WinStreak.StartedLevel = NewestLevel;
        Restart();
        Time.Advance(hours * Hour);
        GameStart.Open();
        Until(() => UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed);
    }
}
