using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The game is closed during a tournament over levels of its own, and started again.</summary>
public sealed class RoundsRestartTests : RoundsPlayTest
{
    /// <param name="hoursClosed">The tournament ends after 60 hours.</param>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(10, 0)]
    [InlineData(10, 70)]
    public void A_treasure_that_is_owed_is_paid_at_the_next_start_and_never_again(int levels, double hoursClosed)
    {
        Announce(levels);
        Tap("btn-close");
        WinLast();
        Assert.Equal(BeforeTreasure, CoinsAndHammers);
        Time.Advance(hoursClosed * Hour);
        StartAgain();
        Until(() => LevelsOnMap == levels);
        // While the maps change, the player sees the loading screen.
        Assert.True(GameUIController.Instance.LoadingScreen!.ActiveSelf);
        if (hoursClosed > 0)
        {
            // A daily card is due as well. The treasure does not open over a window that is being read.
            WaitForWindow(nameof(DailyRewards));
            Stage.Run(8);
            Assert.Equal(nameof(DailyRewards), Top);
            ScreenStack.Instance.RequestCloseTop();
        }

        WaitForWindow(TreasureWindow);
        Assert.Equal(AfterTreasure, CoinsAndHammers);

        // Closed while the treasure is still open.
        StartAgain();
        Stage.Run(12);
        Assert.Equal(AfterTreasure, CoinsAndHammers);
        Assert.Equal(0, LevelsOnMap);
        Assert.Equal(hoursClosed == 0, TimedEvents.Instance.IsLevelTournamentRunning());
        MapController.Instance!.RestartReturn();
        Stage.Run(12);
        Assert.Equal(AfterTreasure, CoinsAndHammers);
        Assert.Equal(0, LevelsOnMap);
    }

    [Fact]
    public void A_tournament_won_to_its_last_level_leads_to_the_treasure_also_after_its_time()
    {
        const string levels = nameof(TimedEventKind.Level_5);
        Announce(5, hours: 20);
        Tap("btn-close");
        LevelTournamentManager.Instance.EnterTournament();
        WonLevels.StoreRecords(levels, reached: 5, won: 5);
        LevelTournamentManager.OnLevelWon(WonLevels.Of(level: 5, levels, movesLeft: 3));
        Stage.Run(1);

        // The game is closed until ten hours after the end. The daily card may come first.
        StartAgain(() => Time.Advance(30 * Hour));
        for (var wait = 0; wait < 20 && Top != TreasureWindow; wait++)
        {
            if (Top == nameof(DailyRewards) && InputController.IsInputEnabled)
                ScreenStack.Instance.RequestCloseTop();
            Stage.Run(2);
        }

        Assert.Equal(TreasureWindow, Top);
    }

    /// <param name="next">The level with which the player goes on.</param>
    [Theory]
    // Five levels have to be won in a row.
    [InlineData(5, 1)]
    // Ten do not.
    [InlineData(10, 3)]
    public void A_level_that_was_left_with_the_game_costs_the_row_of_five_and_nothing_of_the_ten(int levels, int next)
    {
        const int left = 3;
        var losesRow = levels == 5;
        var startsOverFrom = losesRow ? left : 0;
        Announce(levels);
        EnterAndOpenFirstLevel();
        WinLevelAndGoOn();
        WinLevelAndGoOn();

        // The game is closed during the third level.
        LevelSource.OverrideDocument = ("test", SmallLevel);
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Board.Instance != null);
        Stage.Run(1);
        StartAgain();
        Until(() => Top == ScreenNames.Map && MapController.Instance is { IsReturning: false });
        Stage.Run(3);
        Tap(MapButton);
        var map = MapController.Instance!;
        Until(() =>
            LevelsOnMap == levels && map.PlayerPin != null && map.TournamentWalk.StartsOverFrom == startsOverFrom
        );
        Stage.Run(0.7f);

        // The player first sees what was reached.
        var ground = map.LevelButtonRoot!;
        AssertPinStandsAt(left);
        Assert.True(ground.Require("Level-2/enable/star/star_3").ActiveInTree);
        Assert.False(ground.Require("Level-4/enable").ActiveInTree);

        // Then a lost row leads back to the first level, whose window opens by itself.
        if (!losesRow)
            TapOnMap($"Level-{left}");
        WaitForWindow(LevelWindow);
        Assert.Equal(next, UserProfile.CurrentLevel);
        AssertPinStandsAt(next);
        var isSecondLevelStillWon = ground.Require("Level-2/enable").ActiveInTree;
        Assert.Equal(!losesRow, isSecondLevelStillWon);
    }

    [Fact]
    public void A_clip_ends_the_wait_also_if_the_game_is_closed_at_once()
    {
        Announce(5);
        Tap("btn-close");
        WinLast();
        StartAgain();
        WaitForWindow(TreasureWindow);
        ReturnToRoad();
        PrepareClip(isWatched: true);
        Tap(MapButton);
        WaitForWindow(WaitWindow);

        // A clip that was asked for elsewhere does not shorten the wait.
        var waitBefore = RepeatTournamentClock.Instance.RemainingTime;
        AdMobController.Instance.ShowClip(AdMobController.AdPlacement.FreeCoins);
        Stage.Run(5);
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, waitBefore - 10, waitBefore);

        // This one does.
        Tap("btn-video");
        Until(() => RepeatTournamentClock.Instance.RemainingTime < 2);
        StartAgain();
        WaitForWindow(StartWindow);
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
    }
}
