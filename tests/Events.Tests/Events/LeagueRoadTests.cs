/*
 * Follows a player through the weekly leagues on the map: invitation, getting in, welcome, final
 * places, prize and the move to another league. Most tests start with OfferEntry, whose keys mark
 * explanations as already seen, or with Join, which also waits for a place; then they move the
 * clock, play levels or restart the game. Settings keep what is still to be told, and the map's
 * queue opens it window by window. CloseWindows collects those windows, so that their order and
 * number can be compared. Online.Switches slows or breaks the answers of the cloud.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The leagues as a player meets them on the map. Each week has a tournament for blasts and then one for stars. Won
/// levels get the player in, and a good place at the end lifts them into the next league.
/// </summary>
public sealed class LeagueRoadTests : LeaguePlayTest
{
    [Fact]
    public void A_tournament_is_announced_entered_won_and_lifts_the_player()
    {
        // No key is passed as seen, so the introduction is still due and opens first.
        OfferEntry();
        WaitForWindow("League_Intro");
        Tap("btn-ok");
        WaitForWindow("League_Entry_Blast");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);

        // A won level has blasts enough to get the player in. A hammer is the gift for that.
        var hammers = OwnedPowers.CountOf(PowerIds.Hammer);
        StartLevel();
        Assert.True(Screen.LeagueProgressContainer!.ActiveSelf);
        Play.EventCounts.BlastCount = EnoughToGetIn;
        Play.Set("Points", 5000);
        Play.Outcome.Win();
        Play.StartRoutine(Play.EndMove(countMove: true));
        Until(() => Top == ScreenNames.LevelComplete);
        // The place is there while the finished level is still on top; the windows about it wait
        // for the map.
        Assert.True(BlastTournamentController.Instance.IsRunning);
        Tap("btn-close");
        WaitForWindow("League_EntryRewards");
        // The hammer is already owned when its window opens, not first when the window is closed.
        Assert.Equal(hammers + 1, OwnedPowers.CountOf(PowerIds.Hammer));
        Stage.Run(4);
        Tap("btn-ok");

        // The beginning, a name, the welcome, and who else is there.
        WaitForWindow("TournamentStartScreen");
        Tap("btn-ok");
        Until(() => Top == "StarTournamentSetName");
        var name = Window.Require("Window/input-name").Require<InputField>();
        var send = Window.Require("Window/btn-send").Require<Button>();
        Until(() => InputController.IsInputEnabled);
        Stage.Step();
        Assert.True(name.IsFocused);
        // One letter between spaces is too short for a name, although the text has three
        // characters.
        name.Text = " J ";
        Assert.False(send.Interactable);
        // A long name may be sent, but the list below cuts it: 13 characters and two dots remain.
        name.Text = "Johanna the Very Great";
        Assert.True(send.Interactable);
        Tap("btn-send");
        Until(() => Top == "League_Upgrade");

        // The network is slow, but the list has the player's name when it opens.
        Online.Switches.Delay = 20;
        Tap("btn-ok");
        WaitForWindow("Tournament");
        var list = Window.Require("Window/standings").Require<StandingsList>();
        Assert.Equal("Johanna the V..", list.PinnedRow!.Require("txt-name").Require<TextView>().Text);
        Assert.Equal(38, list.Rows.Count);
        Online.Switches.Delay = 0;
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);

        // The last second passes while the list is open. It closes, and comes back with the final places.
        BlastTournamentController.Instance.AddScore(EnoughToWin);
        Stage.Run(2);
        Tap("btn-blastTournament");
        WaitForWindow("Tournament");
        // The list that comes back has the same name, so the object itself is kept to tell that
        // the first one has closed.
        var open = Window;
        Time.Advance(80 * Hour);
        Until(() => open == null || !open.ActiveInTree);
        WaitForWindow("Tournament");
        Assert.Equal("1", Window.Require("Window/podium/place-1/badge/txt-badge").Require<TextView>().Text);
        Assert.True(Window.Require("Window/podium/place-1/Shine").ActiveSelf);
        Tap("btn-close");
        WaitForWindow("League_Winner_Rewards");
        Stage.Run(5);
        var coins = Wallet.Balance;
        Tap("btn-claim");
        Until(() => Top == "League_Upgrade");

        // The shield of the new league grows out of nothing.
        var shield = Window.Require("Window/shield");
        // Three looks at the growth: hidden at first, at most a fifth of its size when it appears,
        // and full size a second later.
        Assert.False(shield.ActiveSelf);
        Until(() => shield.ActiveSelf);
        Assert.InRange(shield.LocalScale.X, 0, 0.2f);
        Stage.Run(1);
        Assert.Equal(1, shield.LocalScale.X);
        // The prize is paid once: the balance before the claim plus 100.
        Assert.Equal(coins + 100, Wallet.Balance);
        Assert.Equal(LeagueType.Silver, LeagueManager.Instance.League);

        // The tournament for stars follows.
        Tap("btn-ok");
        Stage.Run(3);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void The_first_tournament_is_announced_right_after_the_leagues_and_before_other_events()
    {
        OfferEntry();
        WaitForWindow("League_Intro");
        // Another event asks for the map with urgent priority while the introduction is open. The
        // invitation still has to come first, since the introduction leads to it.
        MapQueue.Enqueue("LevelTournament_5_Start", PopupPriority.Urgent);
        Tap("btn-ok");
        Until(() => Top is not ("League_Intro" or ScreenNames.Map));
        Assert.Equal("League_Entry_Blast", Top);
    }

    /// <summary>
    /// The player enters the tournament over five levels of its own while the leagues still have something to tell.
    /// </summary>
    /// <param name="isIn">True if the player has just got into a tournament, null if it is too late for that.</param>
    /// <param name="expected">The windows that the map opens afterwards.</param>
    [Theory]
    [InlineData(false, "League_Entry_Blast")]
    [InlineData(true, "League_EntryRewards TournamentStartScreen StarTournamentSetName League_Upgrade Tournament")]
    [InlineData(null, "League_Over_Blast")]
    public void News_that_waited_while_the_player_was_at_another_event_follows_after_it(bool? isIn, string expected)
    {
        // The three cases are set up behind the open window of the other event. For null the clock
        // is moved to two hours before the end, where getting in closes, and the points then come
        // too late.
        OfferEntry(seen: NewcomerWindows.IntroKey);
        BeginFiveLevels(50);
        WaitForWindow("LevelTournament_5_Start");
        if (isIn is null)
            LeagueEntryClock.Instance.MoveEnd(TimeSpan.FromSeconds(2 * Hour));
        if (isIn == false)
            LeagueWindows.QueueInvitation();
        else
            LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        // Waits until the first expected window is queued; otherwise the player could leave for
        // the five levels before there is any news to hold back.
        Until(() => MapQueue.Entries.Any(one => expected.StartsWith(one.Name, StringComparison.Ordinal)));
        Tap("btn-ok");
        WaitForMapOfFiveLevels();
        Tap("btn-leave");
        var wanted = expected.Split(' ');
        // Windows of other events are filtered out, but the order and any repetition of the wanted
        // ones still count.
        Assert.Equal(wanted, CloseWindows().Where(wanted.Contains));
    }

    /// <summary>The player goes to the map of the tournament over five levels of its own.</summary>
    private void WaitForMapOfFiveLevels()
    {
        // Both maps have the same screen name, so the name of the played event tells them apart.
        // The map must also have finished its return before a button is pressed.
        Until(() =>
            Top == ScreenNames.Map && UserProfile.PlayedEventName.Length > 0 && !MapController.Instance!.IsReturning
        );
        Stage.Run(2);
    }

    [Theory]
    [InlineData(0, "btn-blastTournament", "League_Entry_Blast")]
    [InlineData(StarDay, "btn-starTournament", "League_Entry_Star")]
    public void The_button_of_a_tournament_also_works_on_the_map_of_the_five_levels(
        int day,
        string button,
        string expected
    )
    {
        // Day 0 lies in the tournament for blasts and StarDay in the one for stars, which decides
        // the button and the invitation.
        OfferEntry(day, NewcomerWindows.IntroKey);
        BeginFiveLevels(50);
        WaitForWindow("LevelTournament_5_Start");
        Tap("btn-ok");
        WaitForMapOfFiveLevels();
        Tap(button);
        Until(() => Top == expected, 3);
    }

    [Fact]
    public void A_player_who_has_got_in_before_the_leagues_were_explained_is_not_asked_in_again()
    {
        // This player has a place already, so finishing the introduction must not lead to the
        // invitation as it does for a newcomer.
        Join(EnoughToGetIn, isStar: true);
        ToMap();
        // The introduction is due: 1. Once the player has had it, this is 2.
        Settings.SetInt(NewcomerWindows.IntroKey, 1);
        ScreenStack.Instance.OpenScreen("League_Intro");
        Stage.Run(1);
        Tap("btn-ok");
        Assert.DoesNotContain("League_Entry_Star", Watch(8));
        Assert.Equal(2, Settings.GetInt(NewcomerWindows.IntroKey));
    }

    [Fact]
    public void The_time_to_get_in_ends_two_hours_before_the_tournament_and_then_its_button_goes()
    {
        OfferEntry(seen: NewcomerWindows.IntroKey);
        var (timer, button) = (LeagueEntryClock.Instance, MapScreen.Instance!.LeagueButtons.BlastButton!);
        // Getting in closes two hours before the end, so 90 seconds remain. The clock shows 00:01
        // and some seconds, which leaves up to 30 seconds for the window to open before the text
        // would change.
        timer.MoveEnd(TimeSpan.FromSeconds(2 * Hour + 90));
        ToMap();
        Tap("btn-blastTournament");
        WaitForWindow("League_Entry_Blast");
        Assert.StartsWith("00:01:", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        Assert.StartsWith(
            "00:01:",
            button.Require("img-timer-bg/Container-LeagueCountDown/txt-time").Require<TextView>().Text
        );
        // One second remains and two pass: the text stops at zero instead of going below it, and
        // the button is hidden while the window is still open.
        timer.MoveEnd(TimeSpan.FromSeconds(2 * Hour + 1));
        Stage.Run(2);
        Assert.Equal("00:00:00", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        Assert.False(button.ActiveSelf);
        // Builds up the map's state again, which must not bring the button back.
        MapController.Instance!.RestartReturn();
        ToMap();
        Assert.False(button.ActiveSelf);
    }

    [Fact]
    public void The_button_stays_while_a_place_is_on_its_way()
    {
        OfferEntry(days: 0, NewcomerWindows.IntroKey, NewcomerWindows.WelcomeKey);
        ToMap();
        // Behind this window the news about the place has to wait.
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        // Looks at every frame until the place has come, because a button that vanished for a
        // single frame would go unnoticed in a look at the end.
        for (; !BlastTournamentController.Instance.IsRunning; Stage.Step())
            Assert.True(MapScreen.Instance!.LeagueButtons.BlastButton!.ActiveSelf);
    }

    [Fact]
    public void What_waited_when_the_game_was_closed_is_explained_at_the_next_start()
    {
        OfferEntry();
        // Puts the settings into the state of a game that was closed with the introduction due but
        // not yet shown.
        Settings.SetInt("League_FirstlaunchIntro", 1);
        Settings.Delete("League_startScreen");
        StartAgain();
        WaitForWindow("League_Intro");
        Tap("btn-ok");
        WaitForWindow("League_Entry_Blast");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);

        // The player gets in on the map. The game is closed while the gift is shown, with the list still to come.
        LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        Until(() => Top == "League_EntryRewards");
        Stage.Run(5);
        StartAgain();
        // Accepts either window so that a wrong order fails in the next line with the name of the
        // window that came too early.
        Until(() => Top is "Tournament" or "TournamentStartScreen");
        Assert.Equal("TournamentStartScreen", Top);
        Tap("btn-ok");
        WaitForWindow("StarTournamentSetName");
    }

    [Theory]
    [InlineData(0, 73.05, "btn-blastTournament", "League_Over_Blast")]
    [InlineData(3.25, 85.05, "btn-starTournament", "League_Over_Star")]
    public void A_player_who_was_asked_to_get_in_hears_that_it_is_too_late(
        double day,
        double hoursLater,
        string button,
        string over
    )
    {
        OfferEntry(day, NewcomerWindows.IntroKey);
        LeagueWindows.QueueInvitation();
        // Turns the name of the late news into that of the invitation: League_Over_Blast becomes
        // League_Entry_Blast.
        WaitForWindow(over.Replace("Over", "Entry", StringComparison.Ordinal));
        ToMap();
        // The button is pressed after the time to get in has passed, so it has to lead to the late
        // news instead of the invitation.
        Time.Advance(hoursLater * Hour);
        Tap(button);
        WaitForWindow(over);

        // The game was closed before the window could be read: it comes with the next start, and only with that.
        Settings.SetInt(StoredLeagueEntry.SeenKey, 1);
        // Stores which tournament the player was invited to, under the key of its kind. Together
        // with the mark above this makes the late news due at the next start.
        Settings.SetText(
            over == "League_Over_Star" ? "League_StarTournamentID" : "League_BlastTournamentID",
            $"{LeagueSearch.Announced.Id}"
        );
        StartAgain();
        WaitForWindow(over);
        Tap("btn-ok");
        // The news was closed with its button this time, so another start must neither open nor
        // queue it.
        StartAgain();
        Stage.Run(6);
        Assert.NotEqual(over, Top);
        Assert.DoesNotContain(MapQueue.Entries, one => one.Name == over);
    }

    /// <summary>Closes all windows that the map opens by itself, until it has nothing left, and returns them.</summary>
    private List<string> CloseWindows()
    {
        List<string> seen = [];
        // Ends after eight seconds with nothing but the map, looked at every half second. Any
        // window starts the count again.
        for (var quiet = 0f; quiet < 8; quiet += 0.5f)
        {
            Stage.Run(0.5f);
            if (Top == ScreenNames.Map)
                continue;
            quiet = 0;
            // A window that stays open over several looks is listed once. The same holds if it
            // opens again with only the map in between.
            if (seen.LastOrDefault() != Top)
                seen.Add(Top);
            // While input is closed the window is left alone, and the next look tries again.
            if (InputController.IsInputEnabled)
                ScreenStack.Instance.GoBack();
        }

        return seen;
    }

    [Fact]
    public void Points_for_the_tournament_for_blasts_do_not_help_into_the_one_for_stars()
    {
        OfferEntry();
        WaitForWindow("League_Intro");
        Tap("btn-ok");
        WaitForWindow("League_Entry_Blast");
        Tap("btn-ok");
        // Twelve points are too few to get in, so they are still being collected when the clock
        // moves on to the tournament for stars.
        LeagueManager.Instance.Entry.Points.Add(12);
        Stage.Run(1);
        Time.Advance(4 * 24 * Hour);
        StartAgain();
        WaitForWindow("League_Entry_Star");
        // What was collected for the blasts is dropped with the change of tournament, and the
        // player starts from zero.
        Assert.Equal(0, LeagueManager.Instance.Entry.Points.Total);
        Assert.False(LeagueTournaments.Current!.IsRunning);
    }

    [Fact]
    public void A_player_who_closes_the_game_in_the_level_that_led_into_a_tournament_is_told_all_of_it_once()
    {
        OfferEntry();
        WaitForWindow("League_Intro");
        Tap("btn-ok");
        WaitForWindow("League_Entry_Blast");
        Tap("btn-ok");
        ToMap();
        var hammers = OwnedPowers.CountOf(PowerIds.Hammer);
        StartLevel();
        Play.EventCounts.BlastCount = EnoughToGetIn;
        Win(stars: 3, score: 5000);
        Until(() => BlastTournamentController.Instance.IsRunning);
        Stage.Run(1);
        // The restart comes before the player has returned to the map, so none of the windows
        // about the place has been shown yet.
        StartAgain();
        string[] expected =
        [
            "League_EntryRewards",
            "TournamentStartScreen",
            "StarTournamentSetName",
            "League_Upgrade",
            "Tournament",
        ];
        // All five windows come, in this order and without repetition, although the place was won
        // before the restart.
        Assert.Equal(expected, CloseWindows().Where(expected.Contains));
        Assert.Equal(hammers + 1, OwnedPowers.CountOf(PowerIds.Hammer));

        // The next level has seven blasts, and the map shows them as they arrive at the tournament's button.
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Play.EventCounts.BlastCount = 7;
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        // The sign is an object with the name +5, whatever number it shows. Its text has to be the
        // seven blasts of this level.
        Until(() =>
            MapScreen.Instance!.LeagueButtons.BlastButton!.Children.Any(part =>
                part.Find("+5") is { ActiveInTree: true } sign && sign.Require<TextView>().Text == "+7"
            )
        );
        Assert.Equal(ScreenNames.Map, Top);
        // The windows of the welcome are over by now; from these names the map opens just the
        // list.
        Assert.Equal(["Tournament"], CloseWindows().Where(expected.Contains));
    }

    [Fact]
    public void A_prize_that_arrives_after_the_game_was_closed_is_followed_by_the_news()
    {
        Join(EnoughToWin);
        Time.Advance(80 * Hour);
        WaitForWindow("League_Winner_Rewards");
        Stage.Run(5);
        var coins = Wallet.Balance;
        // Read before the claim, while the tournament still holds its prizes.
        var prize = BlastTournamentController.Instance.Prizes.Single(one => one.Kind == GameRewardType.Coin).Amount;

        // The game is closed before the answer to the claim.
        Online.Switches.Delay = 5;
        Tap("btn-claim");
        Stage.Run(2);
        // Two of the five seconds of delay have passed, so the claim is under way and nothing has
        // been paid yet. The restart falls into this gap.
        Assert.Equal(coins, Wallet.Balance);
        StartAgain();
        WaitForWindow("League_Upgrade");
        Assert.Equal(coins + prize, Wallet.Balance);
        // Join puts the player into the silver league, so one victory leads to gold.
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
        Tap("btn-ok");
        // On to the next tournament.
        Until(() => LeagueManager.Instance.Entry.IsOpen);
        Assert.True(MapScreen.Instance!.LeagueButtons.StarButton!.ActiveSelf);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_flies_to_the_league_when_the_next_level_begins_is_gone_afterwards(bool isStar)
    {
        Join(EnoughToGetIn, isStar);
        // A lesson about stars would keep the next level away.
        Settings.SetInt("Show_PreviousLevel_Help", 1);
        ToMap();
        StartLevel();
        Play.EventCounts.BlastCount = 7;
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        var map = MapController.Instance!;
        var button = isStar
            ? MapScreen.Instance!.LeagueButtons.StarButton!
            : MapScreen.Instance!.LeagueButtons.BlastButton!;
        // The flight has begun but not reached the button. The shaking awaited below is the sign
        // of an arrival, and parts are still visible then.
        Stage.Run(1.5f);
        Assert.NotEqual(0, Flying());
        Until(() => button.Require("img-bg/img-power").Require<StateAnimator>().CurrentState == "Shake", 3);
        Assert.NotEqual(0, Flying());
        StartLevel();
        // Beginning a level clears the unfinished flight at once, without waiting for it to end.
        Assert.Equal(0, Flying());
        Lose();
        ScreenStack.Instance.GoBack();
        Until(() => Top == ScreenNames.LevelFail);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        // Looks ten times over five seconds, since leftovers might appear again only some time
        // after the return to the map.
        for (var time = 0f; time < 5; time += 0.5f)
        {
            Stage.Run(0.5f);
            Assert.Equal(0, Flying());
        }

        // Parts can hang below the button or below the map, so both are searched. Hidden ones do
        // not count.
        int Flying() => button.Children.Concat(map.Object.Children).Count(part => part.ActiveSelf && Flies(part.Name));

        static bool Flies(string name) =>
            name.StartsWith("flying-star", StringComparison.Ordinal)
            || name.StartsWith("blast_collect_tour", StringComparison.Ordinal)
            || name == "basic_flash";
    }

    /// <summary>Ann, of the silver league, gets a place in the tournament for blasts, or for stars.</summary>
    /// <param name="points">What she has won so far.</param>
    /// <param name="isStar">She plays for stars.</param>
    private void Join(int points, bool isStar = false)
    {
        // Introduction, welcome and entry gift are marked as seen, so that their windows do not
        // get in the way of what a test looks at. League and name are set before the points,
        // because the points bring the place that is entered with both.
        OfferEntry(isStar ? StarDay : 0, NewcomerWindows.IntroKey, NewcomerWindows.WelcomeKey, LeagueEntryGift.Key);
        LeagueManager.Instance.PlayerLeague.MoveTo(LeagueType.Silver);
        LeagueInCloud.Send(LeagueType.Silver);
        PlayerName.TakeFromCloud("Ann");
        LeagueManager.Instance.Entry.Points.Add(points);
        Until(() => LeagueTournaments.Current is { IsRunning: true });
        Stage.Run(1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_of_the_five_levels_arrive_with_their_treasure(bool isClosedBefore)
    {
        Join(EnoughToGetIn);
        ToMap();
        BeginFiveLevels(50);
        // Marks the last of the five levels as won, so that their treasure is due.
        LastTournamentLevel.NoteWin(5);
        // So many blasts have been won in them. They count once all five levels are won.
        Settings.SetInt("BlastTournamentScore", 42);
        // The points have to arrive on both ways back to the map: with a new start of the game,
        // and within the running one.
        if (isClosedBefore)
            StartAgain();
        else
            MapController.Instance!.RestartReturn();
        WaitForWindow("LevelTournament_5_Complete");
        Until(() => BlastTournamentController.Instance.IsRunning);
        Assert.Equal(EnoughToGetIn + 42, BlastTournamentController.Instance.OwnScore);
        // The stored points are removed once they are counted, so another return cannot add them
        // again.
        Assert.False(Settings.Has("BlastTournamentScore"));
    }

    [Theory]
    [InlineData(false, true, "League_Winner_Rewards", LeagueType.Gold)]
    [InlineData(false, false, "TournamentClosedScreen", LeagueType.Bronze)]
    [InlineData(true, true, "League_Winner_Rewards", LeagueType.Gold)]
    [InlineData(true, false, "StarTournamentClosedScreen", LeagueType.Bronze)]
    public void A_game_closed_before_the_end_tells_it_weeks_later_and_moves_the_league_once(
        bool isStar,
        bool hasWon,
        string result,
        LeagueType after
    )
    {
        // Twenty points are enough for a place but not for a prize.
        Join(hasWon ? EnoughToWin : 20, isStar);
        Time.Advance(25 * 24 * Hour);
        StartAgain();
        if (hasWon)
        {
            // A winner sees the final list before the prize. The other cases go straight to the
            // window with the result.
            WaitForWindow(isStar ? "StarTournament-1" : "Tournament");
            Tap("btn-close");
        }

        // The result: a prize, or the place.
        WaitForWindow(result);
        if (!hasWon)
            Assert.True(InputController.IsInputEnabled);
        Stage.Run(5);
        var coins = Wallet.Balance;
        if (hasWon)
            Tap("btn-claim");
        else
            Assert.Equal(
                $"#{Settings.GetInt(StoredLeagueResult.RankKey)}",
                Window.Require("Window/place/txt-place").Require<TextView>().Text
            );

        // This setting keeps the news about the league over a restart. The game is closed once it
        // is written and before the window is read.
        Until(() => Settings.GetInt(LeagueChangeNews.NextKey) == 1);
        Stage.Step();

        // The game is closed before the news about the league. It comes with the next start, and only with that.
        StartAgain();
        // The balance may have grown only for the winner, whose prize is paid by now. The new
        // value is then the one that must not change again.
        Assert.Equal(hasWon, Wallet.Balance > coins);
        coins = Wallet.Balance;
        WaitForWindow("League_Upgrade");
        Assert.Equal(hasWon ? "Great!" : "OK", Window.Require("Window/btn-ok/label").Require<TextView>().Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
        StartAgain();
        Stage.Run(6);
        // Exactly one step from silver, up to gold or down to bronze, even after two restarts.
        Assert.Equal(after, LeagueManager.Instance.League);
        Assert.Equal(coins, Wallet.Balance);
        Assert.False(Settings.Has(StoredLeagueResult.UntoldKey));
        Assert.DoesNotContain(Top, (string[])["League_Upgrade", "Tournament", result]);
    }

    [Fact]
    public void The_window_of_one_kind_shows_what_a_place_would_win_and_pays_after_the_end()
    {
        Join(EnoughToWin);
        ScreenStack.Instance.OpenScreen("Tournament_winner");
        Stage.Run(6);
        var claim = Window.Require("Window/btn-claim");
        Assert.True(Window.Require("Window/rewards/Coin").ActiveSelf);
        // While the tournament runs the window shows the reward for the place but offers no claim.
        Assert.False(claim.ActiveSelf);
        Tap("btn-close");
        Until(() => Top != "Tournament_winner");

        Time.Advance(80 * Hour);
        // The end alone is not enough: the prizes have to be known as well before the window can
        // pay.
        Until(() => BlastTournamentController.Instance.Prizes.Count > 0 && BlastTournamentController.Instance.IsOver);
        ScreenStack.Instance.OpenScreen("Tournament_winner");
        Stage.Run(6);
        var coins =
            Wallet.Balance
            + BlastTournamentController.Instance.Prizes.Single(one => one.Kind == GameRewardType.Coin).Amount;
        Tap("btn-claim");
        WaitForWindow("League_Upgrade");
        Assert.Equal(coins, Wallet.Balance);
        // Claiming lets go of the tournament, whose number is then 0.
        Assert.Equal(0, BlastTournamentController.Instance.TournamentId);
    }

    [Fact]
    public void Before_the_player_has_got_in_a_level_shows_points_as_stars()
    {
        // Five points are a star.
        OfferEntry(StarDay);
        // 13 points make two whole stars; the remaining three are not shown.
        LeagueManager.Instance.Entry.Points.Add(13);
        ToMap();
        StartLevel();
        Assert.Equal("2", Screen.LeagueProgressContainer!.Require("img-bg/txt-score").Require<TextView>().Text);
    }

    [Fact]
    public void With_slow_answers_the_level_shows_the_points_that_the_player_has()
    {
        Join(EnoughToGetIn, isStar: true);
        StarTournamentController.Instance.AddScore(12);
        // The delay is set during the restart, so the first requests of the new start are slow
        // already.
        StartAgain(() => Online.Switches.Delay = 10);
        Until(() => LeagueTournaments.Current is not null);
        ToMap();
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Assert.False(LeagueTournaments.Current!.IsRunning);
        // The tournament is not running yet in this game, so the number has to come from what was
        // stored: 30 points for getting in and the 12 added above.
        Assert.Equal("42", Screen.LeagueProgressContainer!.Require("img-bg/txt-score").Require<TextView>().Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_place_of_the_player_is_shown_before_the_list_of_players_has_come(bool isSlow)
    {
        Join(EnoughToGetIn);
        StartAgain(() =>
        {
            Time.Advance(50 * Hour);
            // Two reasons for a missing list: every answer takes four seconds, or the look-up of
            // the player's place fails twice without a message.
            Online.Switches.Read(isSlow ? "delay 4" : "fail 2 silent look up PL_Tournamentslot");
        });
        var league = BlastTournamentController.Instance;
        Until(() => league.IsRunning);
        var onMap = MapScreen
            .Instance!.LeagueButtons.BlastButton!.Require("img-timer-bg/Container-LeagueStart/txt-rank")
            .Require<TextView>();
        Assert.True(onMap.Object.ActiveInTree);
        // The field for the place is visible but empty, so no invented place is shown in the
        // meantime.
        Assert.Equal("", onMap.Text);
        ToMap();
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        var inLevel = Screen.LeagueProgressContainer!.Require("img-bg/img-rank-bg");
        // Not checked with slow answers, because the list may have come by the time the level has
        // begun.
        if (!isSlow)
            Assert.False(inLevel.ActiveInTree);
        Until(() => inLevel.ActiveInTree);
        Assert.True(league.OwnRank > 1);
        Assert.Equal($"#{league.OwnRank}", inLevel.Require("txt-rank").Require<TextView>().Text);
        Win(stars: 1, score: 100);
        Tap("btn-close");
        Until(() => onMap.Object.ActiveInTree);
        Assert.Equal($"#{league.OwnRank}", onMap.Text);
    }

    [Fact]
    public void A_winning_place_without_a_prize_ends_the_tournament_and_lifts_the_player()
    {
        Join(EnoughToWin);
        // Removes the prize for the first place in the silver league, which is the league that
        // Join has set.
        Online.Ask("forget a prize", services =>
            services.Tables.Delete("PL_BlastLeagueRewards", new Row { ["LeagueType"] = "Silver", ["Rank"] = 1 })
        );
        Time.Advance(80 * Hour);
        // Without a prize the plain closing window takes the place of the one with the claim, and
        // the move to the next league still follows.
        WaitForWindow("TournamentClosedScreen");
        Assert.Equal("You came in number 1!", Window.Require<BlastTournamentClosed>().ContentText!.Text);
        ScreenStack.Instance.GoBack();
        WaitForWindow("League_Upgrade");
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
        Tap("btn-ok");
        WaitForWindow("League_Entry_Star");
    }

    /// <summary>The player's name as the cloud has it in the running tournament.</summary>
    private string NameForOthers()
    {
        // The answer comes later through a callback. An empty name stands for no answer yet, so
        // the wait below ends when a name has been read. Needs a current tournament, whose number
        // is part of the key.
        var name = "";
        var key = new Row
        {
            ["Unique_Id"] = UserProfile.PlayerId,
            ["Tournament_Id"] = $"{LeagueTournaments.Current!.TournamentId}",
        };
        Online.Ask(
            "read the name",
            services => services.Tables.Load("PL_Tournamentslot", key),
            answer => name = answer.Value!.Text("UserName")
        );
        Until(() => name.Length > 0);
        return name;
    }

    [Fact]
    public void Others_read_the_name_that_the_player_has_by_now()
    {
        Join(EnoughToGetIn);
        Assert.Equal("Ann", NameForOthers());
        PlayerName.TakeFromCloud("Hannah");
        // The new name reaches the others along with the next points.
        BlastTournamentController.Instance.AddScore(3);
        Stage.Run(1);
        Assert.Equal("Hannah", NameForOthers());

        // Among friends she is called otherwise.
        Online.Switches.LogsInAs = new Person("", "Hanni", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        // Fetching the players is enough to renew the name in the cloud, without new points. After
        // the logout the same call brings back the player's own name.
        BlastTournamentController.Instance.FetchPlayers();
        Stage.Run(1);
        Assert.Equal("Hanni", NameForOthers());
        FacebookManager.Instance.Logout();
        BlastTournamentController.Instance.FetchPlayers();
        Stage.Run(1);
        Assert.Equal("Hannah", NameForOthers());
    }

    [Fact]
    public void A_star_of_the_level_flies_into_the_box_of_the_tournament()
    {
        OfferEntry(StarDay, LeagueEntryGift.Key);
        LeagueManager.Instance.Entry.Points.Add(50);
        Until(() => StarTournamentController.Instance.IsRunning);
        ToMap();
        StartLevel();
        var box = Screen.LeagueProgressContainer!;
        Assert.Equal("50", box.Require("img-bg/txt-score").Require<TextView>().Text);
        Play.Set("StarsInLevel", 1);
        Play.NewStars.ShowLatest();
        Stage.Run(0.3f);
        var star = Screen.TopPanel!.Require("star-league");
        Assert.True(star.ActiveSelf);
        // The number waits for the star to land: 50 during the flight, then 55, as one star is
        // worth five points.
        Assert.Equal("50", Score());
        Stage.Run(1);
        Assert.False(star.ActiveSelf);
        Assert.Equal("55", Score());

        // The level is won while the next star still flies. Its points are not added twice.
        Play.Set("StarsInLevel", 2);
        Play.NewStars.ShowLatest();
        StarTournamentController.Instance.AddScore(10);
        Record.LevelStar = 2;
        Stage.Run(1.3f);
        // The ten points stand for both stars of the level, so 50 becomes 60. Adding another five
        // when the second star lands would show 65.
        Assert.Equal("60", Score());

        // On the map all three stars fly to the tournament's button, which shows the new place when they land.
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        var place = MapScreen
            .Instance!.LeagueButtons.StarButton!.GetAllBelow<LeagueUserRank>()[0]
            .Object.Require<TextView>();
        var before = place.Text;
        Stage.Run(1.3f);
        // The old place stays on the button while the three stars are still flying; the new one
        // appears after they have landed.
        Assert.Equal(before, place.Text);
        var map = MapController.Instance!;
        Assert.True(map.Ground!.ActiveInTree);
        Assert.Equal(
            3,
            map.Object.Children.Count(part =>
                part.Name.StartsWith("flying-star", StringComparison.Ordinal) && part.ActiveSelf
            )
        );
        Stage.Run(2);
        Assert.NotEqual(before, place.Text);
        Assert.Equal($"#{StarTournamentController.Instance.OwnRank}", place.Text);

        string Score() => box.Require("img-bg/txt-score").Require<TextView>().Text;
    }
}
