using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A tournament of the leagues is over: the player gets a prize, or hears the place, and changes the league.
/// </summary>
public sealed class LeagueResultTests : LeagueRoadTest
{
    [Fact]
    public void A_tournament_that_ends_while_its_list_is_open_shows_the_final_places_and_pays()
    {
        Join(EnoughToWin);
        ToMap();
        Tap("btn-blastTournament");
        WaitForWindow(ListWindow);

        // The list closes, and comes back.
        var open = Window;
        Time.Advance(AfterTheEnd);
        Until(() => open == null || !open.ActiveInTree);
        WaitForWindow(ListWindow);
        Assert.Equal("1", Window.Require("Window/podium/place-1/badge/txt-badge").Require<TextView>().Text);
        Assert.True(Window.Require("Window/podium/place-1/Shine").ActiveSelf);
        Tap("btn-close");

        WaitForWindow(PrizeWindow);
        Stage.Run(5);
        var expected = Wallet.Balance + CoinPrize;
        Tap("btn-claim");
        Until(() => Top == LeagueWindow);

        // The shield of the new league grows out of nothing.
        var shield = Window.Require("Window/shield");
        Assert.False(shield.ActiveSelf);
        Until(() => shield.ActiveSelf);
        Assert.InRange(shield.LocalScale.X, 0, 0.2f);
        Stage.Run(1);
        Assert.Equal(1, shield.LocalScale.X);
        Assert.Equal(expected, Wallet.Balance);
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);

        // The tournament for stars follows.
        Tap("btn-ok");
        Stage.Run(3);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void A_prize_that_arrives_after_the_game_was_closed_is_followed_by_the_news()
    {
        Join(EnoughToWin);
        Time.Advance(AfterTheEnd);
        WaitForWindow(PrizeWindow);
        Stage.Run(5);
        var coins = Wallet.Balance;
        var prize = CoinPrize;

        // The game is closed before the answer to the claim.
        Online.Switches.Delay = 5;
        Tap("btn-claim");
        Stage.Run(2);
        Assert.Equal(coins, Wallet.Balance);
        StartAgain();
        WaitForWindow(LeagueWindow);
        Assert.Equal(coins + prize, Wallet.Balance);
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
        Tap("btn-ok");
        // On to the next tournament.
        Until(() => LeagueManager.Instance.Entry.IsOpen);
        Assert.True(MapScreen.Instance!.LeagueButtons.StarButton!.ActiveSelf);
    }

    /// <param name="isStar">The tournament is the one for stars.</param>
    /// <param name="list">The window with the places of all players.</param>
    [Theory]
    [InlineData(false, ListWindow)]
    [InlineData(true, "StarTournament-1")]
    public void A_victory_is_told_weeks_later_if_the_game_was_closed_and_lifts_the_player_once(bool isStar, string list)
    {
        Join(EnoughToWin, isStar);
        Time.Advance(25 * 24 * Hour);
        StartAgain();
        WaitForWindow(list);
        Tap("btn-close");
        WaitForWindow(PrizeWindow);
        Stage.Run(5);
        var coins = Wallet.Balance;
        Tap("btn-claim");
        WaitForNextLeague();

        StartAgain();
        Assert.True(Wallet.Balance > coins);
        coins = Wallet.Balance;
        ReadNewsOfLeagueOnce(Words.Of("txt_great"), PrizeWindow);
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
        Assert.Equal(coins, Wallet.Balance);
    }

    /// <param name="isStar">The tournament is the one for stars.</param>
    /// <param name="result">The window that tells the player's place.</param>
    [Theory]
    [InlineData(false, NoPrizeWindow)]
    [InlineData(true, "StarTournamentClosedScreen")]
    public void A_low_place_is_told_weeks_later_if_the_game_was_closed_and_the_player_falls_once(
        bool isStar,
        string result
    )
    {
        const int justEnoughToGetIn = 20;
        Join(justEnoughToGetIn, isStar);
        Time.Advance(25 * 24 * Hour);
        StartAgain();
        WaitForWindow(result);
        Assert.True(InputController.IsInputEnabled);
        Stage.Run(5);
        var coins = Wallet.Balance;
        Assert.Equal(
            $"#{Settings.GetInt(StoredLeagueResult.RankKey)}",
            Window.Require("Window/place/txt-place").Require<TextView>().Text
        );
        WaitForNextLeague();

        StartAgain();
        Assert.Equal(coins, Wallet.Balance);
        ReadNewsOfLeagueOnce(Words.Of("ok"), result);
        Assert.Equal(LeagueType.Bronze, LeagueManager.Instance.League);
        Assert.Equal(coins, Wallet.Balance);
    }

    /// <summary>An older window for the prize, which only the tournament for blasts has.</summary>
    [Fact]
    public void The_window_for_blasts_shows_what_a_place_would_win_and_pays_after_the_end()
    {
        const string prizes = "Tournament_winner";
        Join(EnoughToWin);
        ScreenStack.Instance.OpenScreen(prizes);
        Stage.Run(6);
        var claim = Window.Require("Window/btn-claim");
        Assert.True(Window.Require("Window/rewards/Coin").ActiveSelf);
        Assert.False(claim.ActiveSelf);
        Tap("btn-close");
        Until(() => Top != prizes);

        Time.Advance(AfterTheEnd);
        Until(() => Blasts.Prizes.Count > 0 && Blasts.IsOver);
        ScreenStack.Instance.OpenScreen(prizes);
        Stage.Run(6);
        var expected = Wallet.Balance + CoinPrize;
        Tap("btn-claim");
        WaitForWindow(LeagueWindow);
        Assert.Equal(expected, Wallet.Balance);
        Assert.Equal(0, Blasts.TournamentId);
    }

    [Fact]
    public void A_winning_place_without_a_prize_ends_the_tournament_and_lifts_the_player()
    {
        Join(EnoughToWin);
        Online.Send("forget a prize", services =>
            services.Tables.Delete("PL_BlastLeagueRewards", new Row { ["LeagueType"] = "Silver", ["Rank"] = 1 })
        );
        Time.Advance(AfterTheEnd);
        WaitForWindow(NoPrizeWindow);
        Assert.Equal(Words.Of("txt_rewardForWinnerStar1", 1), Window.Require<BlastTournamentClosed>().ContentText!.Text);
        ScreenStack.Instance.RequestCloseTop();
        WaitForWindow(LeagueWindow);
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
        Tap("btn-ok");
        WaitForWindow(StarEntryWindow);
    }

    /// <summary>
    /// Until the game has noted that the player changes the league. The news about it is still to come.
    /// </summary>
    private void WaitForNextLeague()
    {
        Until(() => Settings.GetInt(LeagueChangeNews.DueKey) == 1);
        Stage.Step();
    }

    /// <summary>The player reads which league they are in now. After another start nothing is told again.</summary>
    /// <param name="answer">What stands on the window's button.</param>
    /// <param name="result">The window that has told the result before.</param>
    private void ReadNewsOfLeagueOnce(string answer, string result)
    {
        WaitForWindow(LeagueWindow);
        Assert.Equal(answer, Window.Require("Window/btn-ok/label").Require<TextView>().Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);

        StartAgain();
        Stage.Run(6);
        Assert.False(Settings.Has(StoredLeagueResult.UnannouncedKey));
        Assert.DoesNotContain(Top, (string[])[LeagueWindow, ListWindow, result]);
    }
}
