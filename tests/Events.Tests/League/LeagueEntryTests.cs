using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// How a player gets into a tournament of the leagues: it is announced on the map, a won level brings the place, and
/// after some time it is too late.
/// </summary>
public sealed class LeagueEntryTests : LeagueRoadTest
{
    [Fact]
    public void A_level_with_enough_blasts_brings_a_place_and_a_gift()
    {
        OfferEntry();
        ReadAnnouncement();
        Until(() => Top == ScreenNames.Map);

        var gifts = OwnedEntryGifts;
        StartLevel();
        Assert.True(Screen.LeagueProgressContainer!.ActiveSelf);
        Play.EventCounts.BlastCount = EnoughToGetIn;
        Play.Set("Points", 5000);
        Play.Outcome.Win();
        Play.StartRoutine(Play.EndMove(countMove: true));
        Until(() => Top == ScreenNames.LevelComplete);
        Assert.True(Blasts.IsRunning);
        Tap("btn-close");
        WaitForWindow(EntryGiftWindow);
        Assert.Equal(gifts + LeagueEntryGift.Gift.Amount, OwnedEntryGifts);
        Stage.Run(4);
        Tap("btn-ok");
        WaitForWindow(WelcomeWindow);
    }

    [Fact]
    public void Whoever_gets_in_is_asked_for_a_name_and_finds_it_in_the_list()
    {
        OfferEntry(days: 0, NewcomerWindows.IntroKey, LeagueEntryGift.Key);
        LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        WaitForWindow(WelcomeWindow);
        Tap("btn-ok");
        Until(() => Top == NameWindow);
        var name = Window.Require("Window/input-name").Require<InputField>();
        var send = Window.Require("Window/btn-send").Require<Button>();
        Until(() => InputController.IsInputEnabled);
        Stage.Step();
        Assert.True(name.IsFocused);
        name.Text = " J ";
        Assert.False(send.Interactable, "One letter is no name");
        name.Text = "Johanna the Very Great";
        Assert.True(send.Interactable);
        Tap("btn-send");
        Until(() => Top == LeagueWindow);

        // The network is slow, but the list has the player's name when it opens.
        Online.Switches.Delay = 20;
        Tap("btn-ok");
        WaitForWindow(ListWindow);
        var list = Window.Require("Window/standings").Require<StandingsList>();
        Assert.Equal("Johanna the V..", list.PinnedRow!.Require("txt-name").Require<TextView>().Text);
        const int players = 41,
            onPodium = 3;
        Assert.Equal(players - onPodium, list.Rows.Count);
    }

    [Fact]
    public void Whoever_collects_stars_to_get_in_hears_that_old_levels_bring_some()
    {
        OfferEntry(StarDay, NewcomerWindows.IntroKey);
        CloseWindows();
        OpenLevelWindow(level: 5);
        Until(() => Top == "StarTournament_Help", 5);
    }

    [Fact]
    public void A_new_player_who_taps_the_button_while_the_pin_still_walks_has_the_leagues_explained()
    {
        (HasEvents, Player) = (true, "Ann");
        Time.SetDeviceTime(Monday);
        OpenMap(FirebaseController.Instance.Config.LastLevelBeforeLeagues);
        // The pin comes to the newest level, from which it walks after the win.
        MapController.Instance!.RestartReturn();
        ToMap();
        StartLevel();
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Tap("btn-blastTournament");
        Assert.True(MapController.Instance!.IsReturning);
        ReadAnnouncement();
        Until(() => Top == ScreenNames.Map);
        Assert.DoesNotContain(BlastEntryWindow, Watch(8));
    }

    [Fact]
    public void The_first_tournament_is_announced_right_after_the_leagues_and_before_other_events()
    {
        OfferEntry();
        WaitForWindow(IntroWindow);
        MapQueue.Enqueue("LevelTournament_5_Start", PopupPriority.Urgent);
        Tap("btn-ok");
        Until(() => Top is not (IntroWindow or ScreenNames.Map));
        Assert.Equal(BlastEntryWindow, Top);
    }

    [Fact]
    public void A_player_who_has_got_in_before_the_leagues_were_explained_is_not_asked_in_again()
    {
        Join(EnoughToGetIn, isStar: true);
        ToMap();
        const int isDue = 1,
            wasShown = 2;
        Settings.SetInt(NewcomerWindows.IntroKey, isDue);
        ScreenStack.Instance.OpenScreen(IntroWindow);
        Stage.Run(1);
        Tap("btn-ok");
        Assert.DoesNotContain(StarEntryWindow, Watch(8));
        Assert.Equal(wasShown, Settings.GetInt(NewcomerWindows.IntroKey));
    }

    [Fact]
    public void The_time_to_get_in_ends_before_the_tournament_and_then_its_button_goes()
    {
        OfferEntry(seen: NewcomerWindows.IntroKey);
        var (timer, button) = (LeagueEntryClock.Instance, MapScreen.Instance!.LeagueButtons.BlastButton!);

        // For a minute and a half the player can still get in.
        timer.MoveEnd(EventTime.MinTimeLeft + TimeSpan.FromSeconds(90));
        ToMap();
        Tap("btn-blastTournament");
        WaitForWindow(BlastEntryWindow);
        const string oneMinute = "00:01:";
        Assert.StartsWith(oneMinute, Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        Assert.StartsWith(
            oneMinute,
            button.Require("img-timer-bg/Container-LeagueCountDown/txt-time").Require<TextView>().Text
        );

        // For one second.
        timer.MoveEnd(EventTime.MinTimeLeft + TimeSpan.FromSeconds(1));
        Stage.Run(2);
        Assert.Equal("00:00:00", Window.Require("Window/time-left/txt-time").Require<TextView>().Text);
        Assert.False(button.ActiveSelf);
        MapController.Instance!.RestartReturn();
        ToMap();
        Assert.False(button.ActiveSelf);
    }

    [Fact]
    public void A_late_refusal_of_the_last_tournament_does_not_keep_the_player_from_the_next()
    {
        OfferEntry(StarDay);
        LeagueManager.Instance.Entry.Reopen(LeagueTournamentType.Blast);
        Assert.True(LeagueManager.Instance.Entry.IsOpen);
    }

    [Fact]
    public void The_button_stays_while_a_place_is_on_its_way()
    {
        OfferEntry(days: 0, NewcomerWindows.IntroKey, NewcomerWindows.WelcomeKey);
        ToMap();
        // Behind this window the news about the place has to wait.
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        for (; !Blasts.IsRunning; Stage.Step())
            Assert.True(MapScreen.Instance!.LeagueButtons.BlastButton!.ActiveSelf);
    }

    /// <param name="day">Days after the tournament for blasts has begun. The one for stars begins on the
    /// fourth.</param>
    /// <param name="button">Of the tournament, on the map.</param>
    /// <param name="announcedKey">Stores the tournament to which the player was asked.</param>
    [Theory]
    [InlineData(0, "btn-blastTournament", BlastEntryWindow, BlastEntryOverWindow, "League_BlastTournamentID")]
    [InlineData(3.25, "btn-starTournament", StarEntryWindow, StarEntryOverWindow, "League_StarTournamentID")]
    public void A_player_who_was_asked_to_get_in_hears_that_it_is_too_late(
        double day,
        string button,
        string invitation,
        string over,
        string announcedKey
    )
    {
        OfferEntry(day, NewcomerWindows.IntroKey);
        LeagueWindows.QueueInvitation();
        WaitForWindow(invitation);
        ToMap();
        // The last hours of the tournament have just begun, in which nobody gets in.
        var left = DateText.Read(LeagueSearch.Announced.EndDate) - Time.UtcNow;
        Time.Advance((left - EventTime.MinTimeLeft).TotalSeconds + 180);
        Tap(button);
        WaitForWindow(over);

        // The game was closed before the window could be read: it comes with the next start, and only with that. So the
        // settings say once more that the player knows of this tournament, and could still get in.
        Settings.SetInt(StoredLeagueEntry.SeenKey, 1);
        Settings.SetText(announcedKey, $"{LeagueSearch.Announced.Id}");
        StartAgain();
        WaitForWindow(over);
        Tap("btn-ok");
        StartAgain();
        Stage.Run(6);
        Assert.NotEqual(over, Top);
        Assert.DoesNotContain(MapQueue.Entries, one => one.Name == over);
    }

    [Fact]
    public void Points_for_the_tournament_for_blasts_do_not_help_into_the_one_for_stars()
    {
        const int tooFewToGetIn = 12;
        OfferEntry();
        ReadAnnouncement();
        LeagueManager.Instance.Entry.Points.Add(tooFewToGetIn);
        Stage.Run(1);
        Time.Advance(StarDay * 24 * Hour);
        StartAgain();
        WaitForWindow(StarEntryWindow);
        Assert.Equal(0, LeagueManager.Instance.Entry.Points.Total);
        Assert.False(LeagueTournaments.Current!.IsRunning);
    }
}
