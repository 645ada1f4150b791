using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A tournament of the leagues ends while the player is getting in, being greeted or away. They get what they have won,
/// once.
/// </summary>
public sealed class LeagueEndTests : LeaguePlayTest
{
    private static double SecondsLeft => Blasts.EndClock.RemainingTime;

    /// <summary>Bronze until the player has been in another one.</summary>
    private static LeagueType StoredLeague =>
        (LeagueType)Settings.GetInt("CurrentLeagueStatus", (int)LeagueType.Bronze);

    /// <summary>The cloud has given the player a place.</summary>
    private static bool HasPlace =>
        Online
            .Current.Services.Tables.Load(
                "PL_Tournamentslot",
                new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = $"{ChosenLeagueTournament.Id}" }
            )
            .GetAwaiter()
            .GetResult()
            is not null;

    [Fact]
    public void A_victory_lifts_the_player_once_although_the_welcome_comes_late()
    {
        Join(EnoughToWin);
        Watch(8);

        // Twelve seconds before the end the player is greeted as if they had just got in.
        Settings.Delete(NewcomerWindows.WelcomeKey, LeagueManager.GreetedKey);
        Time.Advance(SecondsLeft - 12);
        StartAgain();
        WaitForWindow(WelcomeWindow);
        Until(() => Blasts.HasWonPrize);
        Watch(30);
        Assert.Equal(LeagueType.Bronze, StoredLeague);

        // The prize comes with the next start, and lifts the player by one league.
        StartAgain();
        WaitForWindow(PrizeWindow);
        Stage.Run(5);
        Tap("btn-claim");
        Watch(15);
        Assert.Equal(LeagueType.Silver, StoredLeague);
        Assert.Equal(LeagueType.Silver, LeagueManager.Instance.League);
    }

    [Fact]
    public void A_prize_that_is_left_for_later_does_not_open_again_and_again()
    {
        Join(EnoughToWin);
        Watch(8);
        Online.Switches.Delay = 3;
        Time.Advance(SecondsLeft + 1);
        Assert.Equal([ListWindow, PrizeWindow], Watch(120).Where(one => one is ListWindow or PrizeWindow));
    }

    /// <summary>
    /// While the box opens nothing can be pressed: the prize would wait on the map, and with it the next tournament.
    /// </summary>
    [Fact]
    public void A_prize_can_be_left_for_later_once_it_can_be_claimed()
    {
        Join(EnoughToWin);
        Watch(8);
        Time.Advance(SecondsLeft + 1);
        WaitForWindow(PrizeWindow);
        var (close, claim) = (Window.Require("Window/btn-close"), Window.Require("Window/btn-claim"));
        Until(() => InputController.IsInputEnabled);

        // While the box opens, neither a button nor the back key leads out.
        for (var end = Stage.RealTime + 2; Stage.RealTime < end; Stage.Step())
        {
            Assert.False(close.ActiveSelf);
            Assert.False(claim.ActiveSelf);
            if (InputController.IsInputEnabled)
                ScreenStack.Instance.RequestCloseTop();
        }

        Assert.Equal(PrizeWindow, Top);
        Until(() => claim.ActiveSelf, 3);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Assert.True(Blasts.HasWonPrize);
    }

    [Fact]
    public void The_map_keeps_quiet_about_a_mistyped_prize_until_it_is_mended()
    {
        Join(EnoughToWin);
        Watch(8);
        Write("Coins_100");
        Time.Advance(SecondsLeft + 1);
        Assert.Equal([], WindowsOfResult(120));
        Write("Coin_100");
        Assert.Equal([ListWindow, PrizeWindow], WindowsOfResult(400));

        IEnumerable<string> WindowsOfResult(float time) => Watch(time).Where(one => one is ListWindow or PrizeWindow);

        static void Write(string prize) =>
            Online
                .Current.Services.Tables.Save(
                    "PL_BlastLeagueRewards",
                    new Row
                    {
                        ["LeagueType"] = "Bronze",
                        ["Rank"] = 1,
                        ["Rewards"] = prize,
                    }
                )
                .Wait();
    }

    /// <param name="hasArrived">The request for a place has reached the cloud before the game was closed.</param>
    /// <param name="hoursLeft">
    /// Until the tournament ends, when the game is started again. If it has ended (-5), a request that has not arrived
    /// is in vain.
    /// </param>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(true, -5)]
    [InlineData(false, 1)]
    [InlineData(false, -5)]
    public void A_player_who_got_in_and_closed_the_game_before_the_answer_has_the_place_and_the_gift(
        bool hasArrived,
        double hoursLeft
    )
    {
        OfferEntryToAnn();
        var gifts = OwnedEntryGifts;
        Online.Switches.Delay = 2;
        StartLevel();
        Play.EventCounts.BlastCount = EnoughToGetIn;
        LevelController.Instance!.WinRecorder.Record();
        var left = (DateText.Read(LeagueSearch.Announced.EndDate) - Time.UtcNow).TotalHours;
        if (hasArrived)
            Until(() => HasPlace);
        Assert.False(Blasts.IsRunning);
        Stage.Step();
        StartAgain(() => Time.Advance((left - hoursLeft) * Hour));
        var seen = Watch(40);
        Assert.DoesNotContain(BlastEntryOverWindow, seen);

        var hasEnded = hoursLeft < 0;
        var isIn = hasArrived || !hasEnded;
        Assert.Equal(!hasEnded, Blasts.IsRunning);
        Assert.Equal(isIn && hasEnded, seen.Contains(NoPrizeWindow));
        Assert.Equal(isIn ? gifts + LeagueEntryGift.Gift.Amount : gifts, OwnedEntryGifts);
    }

    [Fact]
    public void The_gift_for_getting_in_is_given_also_after_the_end()
    {
        OfferEntryToAnn();
        var gifts = OwnedEntryGifts;
        StartLevel();
        Play.EventCounts.BlastCount = EnoughToGetIn;
        Win(stars: 3, score: 1000);
        Until(() => Blasts.IsRunning);
        Stage.Run(1);
        var left = SecondsLeft;
        StartAgain(() => Time.Advance(left + Hour));
        Watch(20);
        Assert.Equal(gifts + LeagueEntryGift.Gift.Amount, OwnedEntryGifts);
        Assert.False(MapScreen.Instance!.LeagueButtons.StarButton!.ActiveSelf);
    }

    /// <param name="seconds">From the window with the new league to the loss of the network.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_next_tournament_is_found_though_the_network_fails_after_the_prize(float seconds)
    {
        Join(EnoughToWin);
        Watch(8);
        Time.Advance(80 * Hour);
        WaitForWindow(PrizeWindow);
        Stage.Run(5);
        Tap("btn-claim");
        Until(() => Top == LeagueWindow);
        Stage.Run(seconds);
        Online.Switches.IsOffline = true;
        Stage.Run(4);
        Online.Switches.IsOffline = false;
        Watch(10);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void Enough_points_won_without_a_network_bring_a_place_as_soon_as_there_is_one()
    {
        OfferEntryToAnn();
        Online.Switches.IsOffline = true;
        LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        Stage.Run(3);
        Online.Switches.IsOffline = false;
        Until(() => Blasts.IsRunning, 5);
        Assert.Equal(EnoughToGetIn, Blasts.PlayerScore);
    }

    [Fact]
    public void Late_news_that_one_tournament_has_closed_its_entry_does_not_end_the_next()
    {
        OfferEntryToAnn();
        Settings.SetInt(StoredLeagueEntry.SeenKey, 1);
        // The news waits behind this window until the next tournament has begun.
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.AdvanceRealTime(74.5 * Hour);
        Until(() => MapQueue.Entries.Any(one => one.Name == BlastEntryOverWindow));
        Stage.AdvanceRealTime(24 * Hour);
        Until(() => LeagueTournaments.CurrentKind == LeagueTournamentType.Star);
        Assert.DoesNotContain(BlastEntryOverWindow, Watch(20));
        Assert.True(LeagueManager.Instance.Entry.IsOpen);
    }

    [Fact]
    public void No_tournament_begins_that_has_ended_during_the_gift()
    {
        Join(EnoughToGetIn);
        Until(() => Top == EntryGiftWindow);
        Stage.Run(1);
        Time.Advance(SecondsLeft + 1);
        Stage.Run(3);
        Assert.DoesNotContain(WelcomeWindow, Watch(20));
    }

    /// <summary>Ann has been told of the tournament, and has no place in it yet.</summary>
    private void OfferEntryToAnn()
    {
        OfferEntry(seen: NewcomerWindows.IntroKey);
        PlayerName.SetFromCloud("Ann");
        ToMap();
    }

    /// <summary>Ann has so many points, and a place in the tournament for blasts.</summary>
    private void Join(int points)
    {
        OfferEntryToAnn();
        LeagueManager.Instance.Entry.Points.Add(points);
        Until(() => Blasts.IsRunning);
    }
}
