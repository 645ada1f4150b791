/*
 * Plays the boost, lost-level and won-level windows of the two level tournaments, and checks
 * coins, boosts, lives and the current level after each step. OpenTournament has to come first in
 * a test: it puts the map, the running tournament and the level records in place. The test then
 * opens the level window itself, or goes through PlayLevel until the board takes input. State
 * lives in shared instances such as UserProfile and LevelController, so the checks read it there
 * as well as in the window on top.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The windows around the levels of a tournament over five or ten levels of its own.</summary>
public sealed class RoundsWindowTests : WindowPlayTest
{
    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    /// <summary>The player is on the map of a tournament and has reached a level of it.</summary>
    private void OpenTournament(TournamentType kind, int reached, int coins = 20)
    {
        OpenMap(40, coins);
        // The name of the kind serves as the theme of the records, as the name of the event and as
        // the ending that the map's ground must have below.
        var name = kind.ToString();
        TournamentManager.Instance.Enter();
        Tournament.Run(
            new LevelTournament { TotalLevels = kind == TournamentType.Level_5 ? 5 : 10, TournamentType = kind },
            TimeSpan.FromHours(10)
        );
        // Levels before the reached one count 100 points and the reached one none. With reached =
        // 3, levels 1 and 2 hold 100 and level 3 holds 0.
        for (var level = 1; level <= reached; level++)
            UserProfile.Instance.UpdateLevelRecord(
                new LevelRecord
                {
                    LevelNo = level,
                    LevelStar = 2,
                    LevelScore = level < reached ? 100 : 0,
                    Theme = name,
                },
                true,
                name
            );
        UserProfile.Instance.BeginEvent(name, Tournament.CurrentTournament.TotalLevels);
        UserProfile.SetCurrentLevel(reached);
        LevelReader.GivenDocument = ("test", SmallLevel);
        MapController.Instance!.RestartReturn();
        // The return to the map takes several steps. While Ground is null or still belongs to
        // another map, the wait goes on, so no test taps on the wrong map.
        Until(() =>
            MapController.Instance!.Ground is { } ground && ground.Name.EndsWith(name, StringComparison.Ordinal)
        );
        Stage.Run(3);
    }

    private void PlayLevel()
    {
        OpenLevelWindow();
        Tap("btn-play");
        Until(() =>
            Top == ScreenNames.Level && Board.Instance != null && InputController.IsInputEnabled && Screen.HasOpened
        );
    }

    /// <summary>
    /// Range(7, 4) gives the powers 7, 8, 9 and 10, so "2 coins, 1 1 0 0" means one each of 7 and
    /// 8.
    /// </summary>
    private static string Money =>
        $"{UserProfile.CoinBalance} coins, {string.Join(' ', Enumerable.Range(7, 4).Select(UserProfile.Instance.GetPowerCount))}";

    [Theory]
    [InlineData(TournamentType.Level_5, "btn-close")]
    [InlineData(TournamentType.Level_10, "")]
    public void Boosts_bought_for_a_level_are_given_back_on_leaving(TournamentType kind, string way)
    {
        OpenTournament(kind, 2);
        OpenLevelWindow();
        Assert.Equal(kind == TournamentType.Level_5 ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost", Top);
        Assert.Equal("10 8 15 10", BoostPrices);
        Tap("power-7");
        Tap("power-8");
        Stage.Run(1);
        // Power 7 costs 10 and power 8 costs 8, which leaves 2 of the 20 coins.
        Assert.Equal("2 coins, 1 1 0 0", Money);
        if (way.Length > 0)
            Tap(way);
        else
            ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal("20 coins, 0 0 0 0", Money);
        // The returned coins must not be booked as purchased ones.
        Assert.Equal(0, UserProfile.GetPurchasedCoins());
    }

    [Fact]
    public void A_bought_boost_is_not_lost_with_the_game()
    {
        OpenTournament(TournamentType.Level_5, 1);
        OpenLevelWindow();
        Tap("power-7");
        Stage.Run(1);
        StartAgain();
        Assert.Equal("10 coins, 1 0 0 0", Money);
    }

    [Fact]
    public void A_played_boost_is_paid()
    {
        OpenTournament(TournamentType.Level_10, 1);
        OpenLevelWindow();
        Tap("power-8");
        Tap("btn-play");
        Until(() => LevelController.Instance != null);
        Stage.Run(0.1f);
        // 20 coins less 8 for the boost. Unlike leaving the window, playing gives nothing back.
        Assert.Equal(12, UserProfile.CoinBalance);
        Assert.Equal(4, Lives.LivesCount);
        Assert.Single(LevelController.Instance!.OfferedBoosts, power => power is { IsChosen: true, PowerId: 8 });
    }

    [Theory]
    [InlineData(TournamentType.Level_5, "LevelTournament_5_LevelFailed", 1)]
    [InlineData(TournamentType.Level_10, "LevelTournament_10_LevelFailed", 3)]
    public void A_lost_level_sends_five_back_to_the_first_and_leaves_ten_where_they_are(
        TournamentType kind,
        string window,
        int next
    )
    {
        OpenTournament(kind, 3);
        // This is level 3 under the empty theme, with the same number as the tournament level. It
        // is marked before play, so a loss written to the wrong record would show in its type or
        // its retries.
        var ofTheRoad = UserProfile.Instance.GetLevelRecord(3, "")!;
        ofTheRoad.LevelType = "mine";
        PlayLevel();
        LevelScreen.Instance!.OnLevelFail();
        Until(() => Top == window);
        Stage.Run(2);
        Assert.Equal(next, UserProfile.CurrentLevel);
        Assert.Equal(next, UserProfile.LastUnlockedEventLevel);
        Assert.Equal(0, ofTheRoad.LevelRetry);
        Assert.Equal("mine", ofTheRoad.LevelType);
        // Only the ten count the retry on level 3. The five are back at level 1, whose count stays
        // 0.
        Assert.Equal(next == 3 ? 1 : 0, UserProfile.Instance.GetLevelRecord(next, kind.ToString())!.LevelRetry);
        Tap("btn-replay");
        Until(() => Top.EndsWith("Boost", StringComparison.Ordinal));
        Assert.Equal(next, UserProfile.CurrentLevel);
    }

    [Fact]
    public void A_won_level_of_the_ten_leads_to_the_next()
    {
        OpenTournament(TournamentType.Level_10, 2);
        PlayLevel();
        // Stars, score and the ended closing are set by hand before SettleWin, so the win needs no
        // moves on the board.
        Play.Set("starsInLevel", 3);
        Play.Set("levelScore", 4200);
        Play.Set("hasClosingEnded", true);
        Play.Outcome.SettleWin();
        Until(() => Top == "LevelTournament_10_LevelComplete");
        Stage.Run(3);
        Assert.Equal("4,200", Window.Require("LevelComplete-Content/MainContent/score/value").Require<TextView>().Text);
        Assert.Equal(3, UserProfile.LastUnlockedEventLevel);
        Tap("btn-next");
        Until(() => Top == "LevelTournament_10_Boost");
        Assert.Equal(3, UserProfile.CurrentLevel);
        Assert.Equal(5, Lives.LivesCount);
    }
}
