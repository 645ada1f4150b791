using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// News of the leagues that had to wait is told all the same, once: after another event, and after the game was closed.
/// </summary>
public sealed class LeagueNewsTests : LeagueRoadTest
{
    /// <summary>What the leagues have to tell while the player is at another event.</summary>
    public enum News
    {
        /// <summary>The player is asked to get into a tournament.</summary>
        Invitation,

        /// <summary>The player has just got in.</summary>
        Place,

        /// <summary>It is too late to get in.</summary>
        EntryOver,
    }

    /// <summary>All that is told to whoever gets in.</summary>
    private static readonly string[] WindowsOfPlace =
    [
        EntryGiftWindow,
        WelcomeWindow,
        NameWindow,
        LeagueWindow,
        ListWindow,
    ];

    /// <summary>
    /// The player enters the tournament over five levels of its own while the leagues still have something to tell.
    /// </summary>
    [Theory]
    [InlineData(News.Invitation)]
    [InlineData(News.Place)]
    [InlineData(News.EntryOver)]
    public void News_that_waited_while_the_player_was_at_another_event_follows_after_it(News news)
    {
        OfferEntry(seen: NewcomerWindows.IntroKey);
        BeginFiveLevels(50);
        WaitForWindow("LevelTournament_5_Start");

        string[] expected = [];
        switch (news)
        {
            case News.Invitation:
                expected = [BlastEntryWindow];
                LeagueWindows.QueueInvitation();
                break;
            case News.Place:
                expected = WindowsOfPlace;
                LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
                break;
            case News.EntryOver:
                expected = [BlastEntryOverWindow];
                LeagueEntryClock.Instance.MoveEnd(EventTime.MinTimeLeft);
                LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
                break;
        }

        Until(() => MapQueue.Entries.Any(one => one.Name == expected[0]));
        Tap("btn-ok");
        WaitForMapOfFiveLevels();
        Tap("btn-leave");
        Assert.Equal(expected, CloseWindows().Where(expected.Contains));
    }

    [Theory]
    [InlineData(0, "btn-blastTournament", BlastEntryWindow)]
    [InlineData(StarDay, "btn-starTournament", StarEntryWindow)]
    public void The_button_of_a_tournament_also_works_on_the_map_of_the_five_levels(
        int day,
        string button,
        string expected
    )
    {
        OfferEntry(day, NewcomerWindows.IntroKey);
        BeginFiveLevels(50);
        WaitForWindow("LevelTournament_5_Start");
        Tap("btn-ok");
        WaitForMapOfFiveLevels();
        Tap(button);
        Until(() => Top == expected, 3);
    }

    [Fact]
    public void What_waited_when_the_game_was_closed_is_explained_at_the_next_start()
    {
        const int isDue = 1;
        OfferEntry();
        Settings.SetInt(NewcomerWindows.IntroKey, isDue);
        Settings.Delete(StoredLeagueEntry.SeenKey);
        StartAgain();
        ReadAnnouncement();
        Until(() => Top == ScreenNames.Map);

        // The player gets in on the map. The game is closed while the gift is shown, with the list still to come.
        LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        Until(() => Top == EntryGiftWindow);
        Stage.Run(5);
        StartAgain();
        Until(() => Top is ListWindow or WelcomeWindow);
        Assert.Equal(WelcomeWindow, Top);
        Tap("btn-ok");
        WaitForWindow(NameWindow);
    }

    [Fact]
    public void A_player_who_closes_the_game_in_the_level_that_led_into_a_tournament_is_told_all_of_it_once()
    {
        OfferEntry();
        ReadAnnouncement();
        ToMap();
        var gifts = OwnedEntryGifts;
        StartLevel();
        Play.EventCounts.BlastCount = EnoughToGetIn;
        Win(stars: 3, score: 5000);
        Until(() => Blasts.IsRunning);
        Stage.Run(1);
        StartAgain();
        Assert.Equal(WindowsOfPlace, CloseWindows().Where(WindowsOfPlace.Contains));
        Assert.Equal(gifts + LeagueEntryGift.Gift.Amount, OwnedEntryGifts);

        // The next level has seven blasts, and the map shows them as they arrive at the tournament's button.
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Play.EventCounts.BlastCount = 7;
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        // The object has its name from the text in its template.
        const string sumOfBlasts = "+5";
        Until(() =>
            MapScreen.Instance!.LeagueButtons.BlastButton!.Children.Any(part =>
                part.Find(sumOfBlasts) is { ActiveInTree: true } sign && sign.Require<TextView>().Text == "+7"
            )
        );
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal([ListWindow], CloseWindows().Where(WindowsOfPlace.Contains));
    }
}
