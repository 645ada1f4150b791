/*
 * Checks what becomes of a place, a gift or a prize when a tournament for blasts ends at an
 * awkward moment. Begin invites the player and Join also wins the points and waits for the place;
 * the tests then move the clock with Left, delay or cut the network, or restart the game. Stored
 * settings and the cloud's tables outlive a restart, so they carry the state from one start to the
 * next. The windows seen by Watch and the stored league show whether something came once, late or
 * not at all.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A tournament of the leagues that ends while the player is getting in, being greeted or away: what was won is theirs,
/// once.
/// </summary>
public sealed class LeagueEndTests : LeaguePlayTest
{
    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    private static int Hammers => UserProfile.Instance.GetPowerCount(PowerIds.Hammer);

    /// <summary>
    /// Seconds to the end of the tournament, read afresh on each use. Left + 1 moves the clock just
    /// past the end, so a test that restarts first has to keep the value.
    /// </summary>
    private static double Left => Blasts.EndClock.RemainingTime;

    /// <summary>Ann is asked to get in.</summary>
    private void Begin()
    {
        OfferEntry(seen: LeagueWindows.IntroKey);
        UserProfile.Instance.SetUserName("Ann");
        ToMap();
    }

    /// <summary>
    /// The place is granted by an answer that comes later, hence the wait. In these tests 30 points
    /// are enough to get in, and 5000 also bring a prize.
    /// </summary>
    private void Join(int points)
    {
        Begin();
        LeagueManager.Instance.Entry.AddScore(points);
        Until(() => Blasts.IsRunning);
    }

    [Fact]
    public void A_victory_lifts_the_player_once_although_the_welcome_comes_late()
    {
        Join(5000);
        Watch(8);
        // Without these marks the welcome is due again at the next start.
        foreach (var told in (string[])[LeagueWindows.WelcomeKey, "IsShowedLeagueEntryPopup"])
            Settings.Delete(told);
        // Twelve seconds remain at the restart, so the tournament ends while the player is still
        // being welcomed.
        Time.Advance(Left - 12);
        StartAgain();
        WaitForWindow("TournamentStartScreen");
        Until(() => Blasts.ShouldShowRewardScreen);
        Watch(30);
        // A pending prize has not moved the league yet; that takes the claim further down. A
        // missing key reads as 1 here.
        Assert.Equal(LeagueType.Bronze, (LeagueType)Settings.GetInt("CurrentLeagueStatus", 1));
        StartAgain();
        WaitForWindow("League_Winner_Rewards");
        Stage.Run(5);
        Tap("btn-claim");
        Watch(15);
        Assert.Equal(LeagueType.Silver, (LeagueType)Settings.GetInt("CurrentLeagueStatus", 1));
        Assert.Equal(LeagueType.Silver, LeagueManager.Instance.League);
    }

    [Fact]
    public void A_prize_that_is_left_for_later_does_not_open_again_and_again()
    {
        Join(5000);
        Watch(8);
        Online.Switches.Delay = 3;
        Time.Advance(Left + 1);
        // The exact list fails if either window turns up a second time within the 120 seconds, or
        // if they come in another order.
        Assert.Equal(
            ["Tournament", "League_Winner_Rewards"],
            Watch(120).Where(one => one is "Tournament" or "League_Winner_Rewards")
        );
    }

    /// <summary>
    /// While the box opens nothing can be pressed: the prize would wait on the map, and with it the next tournament.
    /// </summary>
    [Fact]
    public void A_prize_can_be_left_for_later_once_it_can_be_claimed()
    {
        Join(5000);
        Watch(8);
        Time.Advance(Left + 1);
        WaitForWindow("League_Winner_Rewards");
        var (close, claim) = (Window.Require("Window/btn-close"), Window.Require("Window/btn-claim"));
        Until(() => InputController.IsInputEnabled);
        // Tries to go back in every frame with open input for two seconds of real time. The window
        // has to survive that while its two buttons are still hidden.
        for (var end = Stage.RealTime + 2; Stage.RealTime < end; Stage.Step())
        {
            Assert.False(close.ActiveSelf);
            Assert.False(claim.ActiveSelf);
            if (InputController.IsInputEnabled)
                ScreenStack.Instance.GoBack();
        }

        Assert.Equal("League_Winner_Rewards", Top);
        Until(() => claim.ActiveSelf, 3);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        // Closing has not used up the prize: it is still waiting to be shown.
        Assert.True(Blasts.ShouldShowRewardScreen);
    }

    [Fact]
    public void The_map_keeps_quiet_about_a_mistyped_prize_until_it_is_mended()
    {
        Join(5000);
        Watch(8);
        Write("Coins_100");
        Time.Advance(Left + 1);
        Assert.Equal([], Result(120));
        // Mended without a restart, so the running game has to find the changed row by itself.
        Write("Coin_100");
        Assert.Equal(["Tournament", "League_Winner_Rewards"], Result(400));

        IEnumerable<string> Result(float time) =>
            Watch(time).Where(one => one is "Tournament" or "League_Winner_Rewards");

        // Writes straight to the cloud's table and blocks until the row is saved, so the clock
        // does not move on before it.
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

    [Theory]
    // The request has arrived; the tournament still runs, or is over.
    [InlineData(true, 1)]
    [InlineData(true, -5)]
    // It has not: there is still time to get in with points won in time, and none without a tournament.
    [InlineData(false, 1)]
    [InlineData(false, -5)]
    public void Who_got_in_and_closed_the_game_before_the_answer_has_the_place_and_the_gift(
        bool hasArrived,
        double hoursLeft
    )
    {
        Begin();
        var hammers = Hammers;
        // Slow answers open a gap between the place being stored in the cloud and the game hearing
        // of it. The restart falls into that gap.
        Online.Switches.Delay = 2;
        StartLevel();
        Play.EventCounts.BlastCount = 30;
        LevelController.Instance!.RecordWin();
        var left = (DateText.Read(CloudGateway.Instance.LeagueRow.EndDate) - Time.UtcNow).TotalHours;
        if (hasArrived)
            Until(() => HasPlace);
        Assert.False(Blasts.IsRunning);
        Stage.Step();
        // Lands hoursLeft before the end, or after it if negative. With 70 hours left, 1 advances
        // by 69 hours and -5 by 75.
        StartAgain(() => Time.Advance((left - hoursLeft) * Hour));
        var seen = Watch(40);
        Assert.DoesNotContain("League_Over_Blast", seen);
        // Points won in time still bring a place while the tournament runs, even if the request
        // was lost. Only a lost request together with a finished tournament leaves the player out.
        var isIn = hasArrived || hoursLeft > 0;
        Assert.Equal(isIn, hoursLeft > 0 ? Blasts.IsRunning : seen.Contains("TournamentClosedScreen"));
        Assert.Equal(isIn ? hammers + 1 : hammers, Hammers);
    }

    /// <summary>
    /// Asks the cloud's table directly instead of the game, which does not know of its place yet.
    /// No row for this player and tournament gives null, hence false.
    /// </summary>
    private static bool HasPlace =>
        Online
            .Current.Services.Tables.Load(
                "PL_Tournamentslot",
                new Row
                {
                    ["Unique_Id"] = UserProfile.PlayerId,
                    ["Tournament_Id"] = $"{CloudGateway.Instance.LeagueTournamentId}",
                }
            )
            .GetAwaiter()
            .GetResult()
            is not null;

    [Fact]
    public void The_gift_for_getting_in_is_given_also_after_the_end()
    {
        Begin();
        var hammers = Hammers;
        StartLevel();
        Play.EventCounts.BlastCount = 30;
        Win(stars: 3, score: 1000);
        Until(() => Blasts.IsRunning);
        Stage.Run(1);
        // Kept in a local before the restart, because the callback would otherwise read the clock
        // of a game that is being replaced.
        var left = Left;
        StartAgain(() => Time.Advance(left + Hour));
        Watch(20);
        Assert.Equal(hammers + 1, Hammers);
        Assert.False(MapScreen.Instance!.StarTournamentButton!.ActiveSelf);
    }

    /// <summary>
    /// The number is how long the window about the league has been open when the network fails: at
    /// once, or after a second.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_next_tournament_is_found_though_the_network_fails_after_the_prize(float moment)
    {
        Join(5000);
        Watch(8);
        Time.Advance(80 * Hour);
        WaitForWindow("League_Winner_Rewards");
        Stage.Run(5);
        Tap("btn-claim");
        Until(() => Top == "League_Upgrade");
        Stage.Run(moment);
        Online.Switches.Offline = true;
        Stage.Run(4);
        Online.Switches.Offline = false;
        Watch(10);
        Assert.Equal(LeagueTournamentType.Star, LeagueManager.CurrentTournament);
    }

    [Fact]
    public void Points_enough_without_a_network_bring_the_place_as_soon_as_there_is_one()
    {
        Begin();
        Online.Switches.Offline = true;
        LeagueManager.Instance.Entry.AddScore(30);
        Stage.Run(3);
        Online.Switches.Offline = false;
        Until(() => Blasts.IsRunning, 5);
        // The points collected before getting in are the first score in the tournament.
        Assert.Equal(30, Blasts.OwnScore);
    }

    [Fact]
    public void Late_news_that_one_tournament_takes_nobody_any_more_does_not_end_the_next()
    {
        Begin();
        Settings.SetInt(StoredLeagueEntry.SeenKey, 1);
        // They wait behind another window.
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        // By now it is too late to get in, so the news is queued, but the settings window keeps it
        // from opening. A day later the tournament for stars has taken over and the waiting news
        // is out of date.
        Stage.PassRealTime(74.5 * Hour);
        Until(() => MapController.Entries.Any(one => one.Name == "League_Over_Blast"));
        Stage.PassRealTime(24 * Hour);
        Until(() => LeagueManager.CurrentTournament == LeagueTournamentType.Star);
        Assert.DoesNotContain("League_Over_Blast", Watch(20));
        Assert.True(LeagueManager.Instance.Entry.IsOpen);
    }

    [Fact]
    public void No_tournament_begins_that_has_ended_during_the_gift()
    {
        Join(30);
        Until(() => Top == "League_EntryRewards");
        Stage.Run(1);
        // The tournament ends while the window with the gift is still open, before its beginning
        // could be shown.
        Time.Advance(Left + 1);
        Stage.Run(3);
        Assert.DoesNotContain("TournamentStartScreen", Watch(20));
    }
}
