using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The windows around the levels of a tournament over five or ten levels of its own.</summary>
public sealed class RoundsWindowTests : WindowPlayTest
{
    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    /// <summary>The player is on the map of a tournament and has reached a level of it.</summary>
    private void OpenTournament(TournamentTypes kind, int reached, int coins = 20)
    {
        OpenMap(40, coins);
        var name = kind.ToString();
        TournamentManager.Instance.CurrentActiveTournaments = [kind];
        TournamentManager.Instance.IsTournamentLevelRunning = true;
        Tournament.CurrentTournamentDetails = new LevelTournament { totalLevels = kind == TournamentTypes.Level_5 ? 5 : 10, tournamentType = kind };
        LevelTournamentTimer.Instance.RemainingTime = 36000;
        UserProfile.SetTotalThemeLevels(Tournament.CurrentTournamentDetails.totalLevels);
        for (var level = 1; level <= reached; level++)
            UserProfile.instance.UpdateLevelData(new LevelData { LevelNo = level, LevelStar = 2, LevelScore = level < reached ? 100 : 0, Theme = name }, true, name);
        UserProfile.instance.GetThemeLevelDetails(name);
        Tournament.CurrentLevelProgress = reached;
        UserProfile.SetCurrentLevel(reached);
        LevelReader.GivenDocument = ("test", Board);
        EpisodeScreenManager.instance!.RestartReturn();
        Until(() => EpisodeScreenManager.instance!._container_episodeContent is { } ground && ground.Name.EndsWith(name, StringComparison.Ordinal));
        Stage.Run(3);
    }

    private void PlayLevel()
    {
        OpenLevelWindow();
        Tap("btn-play");
        Until(() => Top == "GamePlay" && GamePlay.instance != null && InputController.canInput && Screen.enableTouchAfterGameLoading);
    }

    private static string Money => $"{UserProfile.CurrencyBalance} coins, {string.Join(' ', Enumerable.Range(7, 4).Select(UserProfile.instance.GetPowerCount))}";

    [Theory]
    [InlineData(TournamentTypes.Level_5, "btn-close")]
    [InlineData(TournamentTypes.Level_10, "")]
    public void Boosts_bought_for_a_level_are_given_back_on_leaving(TournamentTypes kind, string way)
    {
        OpenTournament(kind, 2);
        OpenLevelWindow();
        Assert.Equal((kind == TournamentTypes.Level_5 ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost", "10 8 15 10"), (Top, BoostPrices));
        Tap("power-7");
        Tap("power-8");
        Stage.Run(1);
        Assert.Equal("2 coins, 1 1 0 0", Money);
        if (way.Length > 0) Tap(way);
        else StackManager.instance.OnBackButtonPressed(true);
        Stage.Run(1);
        Assert.Equal(("EpisodeScreen", "20 coins, 0 0 0 0", 0), (Top, Money, UserProfile.GetPurchasedGold()));
    }

    [Fact]
    public void A_bought_boost_is_not_lost_with_the_game()
    {
        OpenTournament(TournamentTypes.Level_5, 1);
        OpenLevelWindow();
        Tap("power-7");
        Stage.Run(1);
        StartAgain();
        Assert.Equal("10 coins, 1 0 0 0", Money);
    }

    [Fact]
    public void A_played_boost_is_paid()
    {
        OpenTournament(TournamentTypes.Level_10, 1);
        OpenLevelWindow();
        Tap("power-8");
        Tap("btn-play");
        Until(() => GameProcess.instance != null);
        Stage.Run(0.1f);
        Assert.Equal((12, 4), (UserProfile.CurrencyBalance, Lives.livesCount));
        Assert.Single(GameProcess.instance!.powerDetails, power => power is { isUsed: true, power_id: 8 });
    }

    [Theory]
    [InlineData(TournamentTypes.Level_5, "LevelTournament_5_LevelFailed", 1)]
    [InlineData(TournamentTypes.Level_10, "LevelTournament_10_LevelFailed", 3)]
    public void A_lost_level_sends_five_back_to_the_first_and_leaves_ten_where_they_are(TournamentTypes kind, string window, int next)
    {
        OpenTournament(kind, 3);
        var ofTheRoad = UserProfile.instance.GetLevelData(3, "")!;
        ofTheRoad.LevelType = "mine";
        PlayLevel();
        GamePlayUI.instance!.OnLevelFail();
        Until(() => Top == window);
        Stage.Run(2);
        Assert.Equal((next, next, next), (UserProfile.CurrentLevel, Tournament.CurrentLevelProgress, UserProfile.Theme_LastUnlokedLevel));
        Assert.Equal((0, "mine"), (ofTheRoad.LevelRetry, ofTheRoad.LevelType));
        Assert.Equal(next == 3 ? 1 : 0, UserProfile.instance.GetLevelData(next, kind.ToString())!.LevelRetry);
        Tap("btn-replay");
        Until(() => Top.EndsWith("Boost", StringComparison.Ordinal));
        Assert.Equal(next, UserProfile.CurrentLevel);
    }

    [Fact]
    public void A_won_level_of_the_ten_leads_to_the_next()
    {
        OpenTournament(TournamentTypes.Level_10, 2);
        PlayLevel();
        Play.Set("starsInLevel", 3);
        Play.Set("levelScore", 4200);
        Play.Set("sugerCrushComplete", true);
        Play.askedOnce = true;
        Until(() => Top == "LevelTournament_10_LevelComplete");
        Stage.Run(3);
        Assert.Equal("4,200", Window.Require("LevelComplete-Content/MainContent/score/value").Require<TextView>().Text);
        Assert.Equal((3, 3), (Tournament.CurrentLevelProgress, UserProfile.Theme_LastUnlokedLevel));
        Tap("btn-next");
        Until(() => Top == "LevelTournament_10_Boost");
        Assert.Equal((3, 5), (UserProfile.CurrentLevel, Lives.livesCount));
    }
}
