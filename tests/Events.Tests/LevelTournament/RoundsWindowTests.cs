/*
 * Checks what the windows before and after a tournament level do to coins, boosts, lives and level
 * progress, for the five-level and the ten-level kind. Each test first calls OpenTournament, which
 * puts the player straight onto the tournament's map at a chosen level, then opens the boost
 * window itself or through PlayLevel. From there it taps buttons by name and waits with Until for
 * the next window. Wallet, owned powers and level records are shared game state, so the expected
 * amounts rest on the 20 coins that OpenTournament gives by default.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The windows around the levels of a tournament over five or ten levels of its own.</summary>
public sealed class RoundsWindowTests : WindowPlayTest
{
    /// <summary>Buttons of boosts; each has the id of its power.</summary>
    private const string ColourBomb = "power-7",
        PlusThreeMoves = "power-8";

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    /// <summary>The player is on the map of a tournament and has reached a level of it.</summary>
    private void OpenTournament(TimedEventKind kind, int reached, int coins = 20)
    {
        OpenMap(40, coins);
        var name = kind.ToString();
        TimedEvents.Instance.EnterTournament();
        Tournament.MakeCurrent(new LevelTournament { Kind = kind }, TimeSpan.FromHours(10));
        // Levels below the reached one count as won: with reached 3, levels 1 and 2 are won and 3
        // is open.
        WonLevels.StoreRecords(name, reached, won: reached - 1);
        EventLevels.StartEvent(name, Tournament.CurrentTournament.TotalLevels);
        UserProfile.SetCurrentLevel(reached);
        LevelSource.OverrideDocument = ("test", SmallLevel);
        MapController.Instance!.RestartReturn();
        // The map changes over several frames. Its ground bears the kind at the end of its name,
        // which tells the tournament's map from the road.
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

    /// <summary>The player's coins, and how many they have of each boost (the powers 7 to 10).</summary>
    private static string CoinsAndBoosts
    {
        get
        {
            // Powers 7, 8, 9 and 10 in this order, so "2 coins, 1 1 0 0" means one colour bomb and
            // one time three more moves.
            var boosts = Enumerable.Range(7, 4).Select(OwnedPowers.CountOf);
            return $"{Wallet.Balance} coins, {string.Join(' ', boosts)}";
        }
    }

    [Theory]
    [InlineData(TimedEventKind.Level_5, "btn-close")]
    [InlineData(TimedEventKind.Level_10, "")]
    public void Boosts_bought_for_a_level_are_given_back_on_leaving(TimedEventKind kind, string closeButton)
    {
        OpenTournament(kind, reached: 2);
        OpenLevelWindow();
        Assert.Equal(kind == TimedEventKind.Level_5 ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost", Top);
        Assert.Equal("10 8 15 10", BoostPrices);
        Tap(ColourBomb);
        Tap(PlusThreeMoves);
        Stage.Run(1);
        // 20 coins less 10 for the bomb and 8 for the moves leave 2.
        Assert.Equal("2 coins, 1 1 0 0", CoinsAndBoosts);
        // Without such a button the player presses the back key.
        if (closeButton.Length > 0)
            Tap(closeButton);
        else
            ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal("20 coins, 0 0 0 0", CoinsAndBoosts);
        Assert.Equal(0, CoinTotal.Purchased.Count);
    }

    /// <summary>
    /// Closing the window refunds a boost, but closing the game does not: after the restart the 10
    /// coins stay spent and the boost stays owned.
    /// </summary>
    [Fact]
    public void A_bought_boost_is_not_lost_with_the_game()
    {
        OpenTournament(TimedEventKind.Level_5, reached: 1);
        OpenLevelWindow();
        Tap(ColourBomb);
        Stage.Run(1);
        StartAgain();
        Assert.Equal("10 coins, 1 0 0 0", CoinsAndBoosts);
    }

    [Fact]
    public void A_played_boost_is_paid()
    {
        OpenTournament(TimedEventKind.Level_10, reached: 1);
        OpenLevelWindow();
        Tap(PlusThreeMoves);
        Tap("btn-play");
        Until(() => LevelController.Instance != null);
        Stage.Run(0.1f);
        // Playing closes the window too, yet gives nothing back: 20 less 8 is 12.
        Assert.Equal(12, Wallet.Balance);
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
        Assert.Single(LevelController.Instance!.OfferedBoosts, power =>
            power is { IsSelected: true, PowerId: PowerIds.PlusThreeMoves }
        );
    }

    /// <param name="next">The level with which the player goes on.</param>
    /// <param name="lostTries">Those that are counted there.</param>
    [Theory]
    [InlineData(TimedEventKind.Level_5, "LevelTournament_5_LevelFailed", 1, 0)]
    [InlineData(TimedEventKind.Level_10, "LevelTournament_10_LevelFailed", 3, 1)]
    public void A_lost_level_sends_five_back_to_the_first_and_leaves_ten_where_they_are(
        TimedEventKind kind,
        string window,
        int next,
        int lostTries
    )
    {
        OpenTournament(kind, reached: 3);
        // Level 3 of the road has a record, too, which must stay as it is.
        var recordOnRoad = LevelRecords.Find(3, "")!;
        // A marker value: if the loss were written to the road's level 3, the type or the retry
        // count would change.
        recordOnRoad.LevelType = "mine";
        PlayLevel();
        LevelScreen.Instance!.Loss.Lose();
        Until(() => Top == window);
        Stage.Run(2);
        Assert.Equal(next, UserProfile.CurrentLevel);
        Assert.Equal(next, EventLevels.LastUnlocked);
        Assert.Equal(0, recordOnRoad.LevelRetry);
        Assert.Equal("mine", recordOnRoad.LevelType);
        // The try is counted in the tournament's own record. Ten levels keep it at level 3, while
        // five start over at level 1 with none.
        Assert.Equal(lostTries, LevelRecords.Find(next, kind.ToString())!.LevelRetry);
        Tap("btn-replay");
        Until(() => Top.EndsWith("Boost", StringComparison.Ordinal));
        Assert.Equal(next, UserProfile.CurrentLevel);
    }

    [Fact]
    public void A_won_level_of_the_ten_leads_to_the_next()
    {
        OpenTournament(TimedEventKind.Level_10, reached: 2);
        PlayLevel();
        SettleWin(stars: 3, score: 4200);
        Until(() => Top == "LevelTournament_10_LevelComplete");
        Stage.Run(3);
        Assert.Equal("4,200", Window.Require("LevelComplete-Content/MainContent/score/value").Require<TextView>().Text);
        Assert.Equal(3, EventLevels.LastUnlocked);
        Tap("btn-next");
        Until(() => Top == "LevelTournament_10_Boost");
        Assert.Equal(3, UserProfile.CurrentLevel);
        // Starting a level costs a life, and the win has given it back.
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
    }
}
