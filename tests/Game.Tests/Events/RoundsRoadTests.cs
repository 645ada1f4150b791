/*
 * Plays one tournament of five or ten levels from its announcement to its payment, twice in a row,
 * through the windows that a player would tap. The helpers form a chain: Announce opens the map
 * and starts the tournament, Enter accepts it, WinAll passes its levels, and ReturnToRoad leaves
 * the treasure window. Each expects the window that the one before it has left on top, so their
 * order matters.
 */
using Pelloria.Engine;
using Pelloria.Game.Tests.Level.Windows;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The tournament over levels of its own as a player meets it: announced, entered, won, paid, and played again harder.</summary>
public sealed class RoundsRoadTests : WindowPlayTest
{
    private const string Rewards = "Coin_25,HammerPower_1,InfiniteLife_1";

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private static string Purse40 => $"{UserProfile.CurrencyBalance} coins, {UserProfile.instance.GetPowerCount(PowerIds.Hammer)} hammers";

    private string In(double hours) => DateText.WriteLikeTables(Time.UtcNow.AddHours(hours));

    private void Announce(int levels, double hours = 60)
    {
        OpenMap(40);
        // Starting from no hammers makes the purse show just what the tournament pays: 1 after the
        // first win, 2 after the second.
        UserProfile.instance.SetPowerCount(PowerIds.Hammer, 0, false);
        Settings.SetText("LevelTournamentId", "7");
        Tournament.StartLevelTournament(new LevelTournamentDetails { Id = 7, EventType = $"Level_{levels}", StartDate = In(-1), EndDate = In(hours), Rewards = Rewards });
        Await($"LevelTournament_{levels}_Start");
    }

    private void Await(string window)
    {
        Until(() => Top == window);
        Assert.Equal(window, Top);
        Stage.Run(1);
    }

    private void Enter(int levels)
    {
        Tap("btn-ok");
        // The end of the content's name tells the tournament's ground from that of the road, which
        // uses the same screen.
        Until(() => Top == "EpisodeScreen" && EpisodeScreenManager.instance!._container_episodeContent is { } ground && ground.Name.EndsWith($"Level_{levels}", StringComparison.Ordinal)
            && !EpisodeScreenManager.instance.isNormalFlowRunning);
        Stage.Run(1);
    }

    /// <summary>Its levels lie behind the buttons of the map.</summary>
    private void TapOnMap(string name)
    {
        Until(() => InputController.canInput);
        new Level.SimplePlayer(Stage, Stage.Random).Tap(EpisodeScreenManager.instance!._container_episodeLevel!.Require(name).Position);
    }

    private void WinLevel()
    {
        LevelReader.GivenDocument = ("test", Board);
        Tap("btn-play");
        Until(() => Top == "GamePlay" && GamePlay.instance != null && InputController.canInput && Screen.enableTouchAfterGameLoading);
        (Play.starsInLevel, Play.levelScore) = (3, 4200);
        // The level is won by setting stars, score and the flags of its end, not by moves. It then
        // waits until the game itself leaves the level.
        Play.askedOnce = Play.sugerCrushComplete = true;
        Until(() => Top != "GamePlay");
    }

    /// <summary>From the tournament's map to the window of its treasure.</summary>
    private void WinAll(int levels)
    {
        TapOnMap("Level-1");
        for (var level = 1; level <= levels; level++)
        {
            Await($"LevelTournament_{levels}_Boost");
            // During the tournament the profile counts its levels, from 1 to 5 or 10, and not
            // those of the road, whose map was opened with 40.
            Assert.Equal(level, UserProfile.CurrentLevel);
            WinLevel();
            // With five levels the next boost window follows at once. With ten, a window comes
            // between after levels 1 to 9, but not after the tenth, which leads to the treasure.
            if (levels == 5 || level == levels) continue;
            Await("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        Await($"LevelTournament_{levels}_Complete");
    }

    private void ReturnToRoad()
    {
        Tap("btn-ok");
        Until(() => EpisodeScreenManager.instance!._container_episodeContent is { Name: AssetBundleLoader.RoadContent, ActiveInTree: true } && !EpisodeScreenManager.instance.isNormalFlowRunning);
        Stage.Run(3);
        Assert.Equal("EpisodeScreen", Top);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void It_is_announced_entered_won_and_paid_once_and_returns_harder(int levels)
    {
        Announce(levels);
        Enter(levels);
        WinAll(levels);
        // The 25 coins of Rewards come on top of 20. The second win must lead to exactly 70 coins
        // and 2 hammers, so anything paid again while the window stays open or closes would show
        // there.
        Assert.Equal("45 coins, 1 hammers", Purse40);
        Stage.Run(6);
        ReturnToRoad();

        Tap($"btn-{levels}-levels");
        Await($"LevelTournament_{levels}_Rematch");
        Tap("btn-ok");
        Time.Advance(8940);
        Await($"LevelTournament_{levels}_Start");
        Enter(levels);
        LevelReader.GivenDocument = null;
        Assert.True(TournamentManager.Instance.isRepeatMode);
        WinAll(levels);
        Assert.Equal("70 coins, 2 hammers", Purse40);
        ReturnToRoad();
    }
}
