using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>What a game that stays open finds by itself, and how often it asks.</summary>
public sealed class OpenGameTests : LeaguePlayTest
{
    /// <summary>
    /// Which events run for the player: wins in a row, boxes with gifts, a tournament of the league, and levels of
    /// their own.
    /// </summary>
    private static (bool Trophies, bool Gifts, bool League, bool Levels) Found =>
        (
            TrophyTournamentManager.IsRunning,
            StoredGiftEvent.HasBoxes,
            LeagueTournaments.Current is { IsOver: false },
            TimedEvents.Instance.IsLevelTournamentRunning()
        );

    /// <summary>Ann wins the levels 14 to 32. From 16 on there are two events, from 31 on all four.</summary>
    /// <param name="delay">Seconds until an answer comes.</param>
    /// <param name="offline">The levels that are won without a network.</param>
    /// <param name="failing">A request that is always refused.</param>
    [Theory]
    [InlineData(0, "", "")]
    [InlineData(2, "", "")]
    [InlineData(0.2, "15 30", "")]
    [InlineData(0.2, "", "read PL_GiftTournamentDetails")]
    [InlineData(0.2, "", "read PL_Tournaments")]
    public void Who_plays_on_and_on_finds_each_event_where_it_opens(double delay, string offline, string failing)
    {
        (HasEvents, Player) = (true, "Ann");
        Time.SetDevice(Monday);
        OpenMap(14, lives: 5);
        Settings.Delete("TrophyTournamentStarted", "LevelTournamentStatus");
        Online.Switches.Delay = delay;
        if (failing.Length > 0)
            Online.Switches.Read($"fail {int.MaxValue} {failing}");

        List<string> faults = [];
        for (var level = 14; level < 33; level++)
        {
            UserProfile.SetCurrentLevel(level);
            StartLevel();
            var expected = (
                Trophies: level > 15,
                Gifts: level > 15 && !failing.Contains("Gift"),
                League: level > 30 && !failing.EndsWith("PL_Tournaments"),
                Levels: level > 30
            );
            if (Found != expected)
                faults.Add($"Level {level}: {Found}, not {expected}");
            if (expected.League && !Play.EventCounts.CountsBlasts)
                faults.Add($"Level {level} counts no blasts");

            Online.Switches.Offline = offline.Split(' ').Contains($"{level}");
            Win(stars: 3, score: 5000);
            if (Online.Switches.Offline)
                Stage.Run(2);
            Online.Switches.Offline = false;
            Tap("btn-close");
            ToMap();
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Who_has_come_further_elsewhere_finds_the_events_with_the_progress()
    {
        (HasEvents, Player) = (true, "elsewhere");
        Time.SetDevice(Monday);
        OpenMap(40);
        LogIn();
        Stage.Run(5);

        Player = "here";
        OpenMap(5);
        Settings.Delete("TrophyTournamentStarted", "LevelTournamentStatus");
        Online.Switches.Delay = 1;
        LogIn();
        Until(() => UserProfile.LastUnlockedLevel == 40);
        Stage.Run(10);
        Assert.Equal((Trophies: true, Gifts: true, League: true, Levels: true), Found);

        static void LogIn()
        {
            Online.Switches.LogsInAs = new Person("4711", "Ann", "neighbour-1");
            FacebookManager.Instance.Login();
        }
    }

    /// <summary>
    /// Each request on its own never gets its answer, for an hour. The game then asks about a dozen times, where it
    /// might ask thousands of times.
    /// </summary>
    /// <param name="atOnce"> How often it asks for the same thing each time. Requests for a place are repeated by
    /// themselves if nobody answers. </param>
    [Theory]
    [InlineData("read PL_GiftTournamentDetails", 1)]
    [InlineData("read PL_Tournaments", 1)]
    [InlineData("read PL_LevelTournament", 1)]
    [InlineData("read PL_TrophyTournament", 1)]
    [InlineData("look up the player's place", 1)]
    [InlineData("load the tournament", 4)]
    [InlineData("read the player's place", 4)]
    [InlineData("look up PL_Tournamentslot", 1)]
    [InlineData("friends", 1)]
    [InlineData("look up PL_UserProfile", 12)]
    public void What_fails_for_good_is_asked_for_less_and_less_often(string what, int atOnce)
    {
        Player = "Ann";
        OfferEntry();
        Online.Switches.LogsInAs = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        if (what is "load the tournament" or "read the player's place" or "look up PL_Tournamentslot")
            LeagueManager.Instance.Entry.Points.Add(100);
        Stage.Run(3);

        // Nobody answers, or the cloud refuses.
        foreach (var way in (string[])["silent ", ""])
        {
            LevelGiftEventController.Instance.ForgetEvent();
            Stage.Run(1);
            StartAgain(() =>
            {
                Settings.Delete("TrophyTournamentStarted", "LevelTournamentStatus", "GiftEventCompleteTime");
                Online.Switches.Read($"delay 0.2; fail {int.MaxValue} {way}{what}");
            });
            Stage.Run(Hour);
            var failed = int.MaxValue - Online.Switches.FailNext;
            var isSilent = way.Length > 0;
            Assert.InRange(failed, 9 * (isSilent ? atOnce : 1), 13 * atOnce);
        }
    }

    [Fact]
    public void What_has_failed_for_a_while_comes_although_whoever_plays_asks_for_other_things_all_the_time()
    {
        OfferEntry();
        Online.Switches.Read("fail 99 read PL_TrophyTournament");
        Settings.Delete("TrophyTournamentStarted");
        EventSearch.LookForAll();
        Stage.Run(600);

        // From now on the cloud answers. Every 20 seconds the game asks for something else.
        Online.Switches.FailNext = 0;
        for (var time = 0; time < 900; time += 20)
        {
            MakersConstants.Fetch();
            Stage.Run(20);
        }

        Assert.True(TrophyTournamentManager.IsRunning);
    }
}
