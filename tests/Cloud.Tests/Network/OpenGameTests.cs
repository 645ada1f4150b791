using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>What a game that stays open finds by itself, and how often it asks.</summary>
public sealed class OpenGameTests : LeaguePlayTest
{
    /// <summary>Events that may run for the player.</summary>
    [Flags]
    public enum Events
    {
        None = 0,

        /// <summary>For wins in a row.</summary>
        Trophies = 1,

        /// <summary>Boxes on the road.</summary>
        Gifts = 2,

        /// <summary>A tournament of the leagues.</summary>
        League = 4,

        /// <summary>A tournament over levels of its own.</summary>
        Levels = 8,
        All = Trophies | Gifts | League | Levels,
    }

    /// <summary>Store that an event runs: they keep others of its kind away.</summary>
    private const string TrophiesKey = "TrophyTournamentStarted",
        LevelsKey = "LevelTournamentStatus";

    /// <summary>The events that the game has found for the player.</summary>
    private static Events Found =>
        (TrophyTournamentManager.IsRunning ? Events.Trophies : Events.None)
        | (StoredGiftEvent.HasBoxes ? Events.Gifts : Events.None)
        | (LeagueTournaments.Current is { IsOver: false } ? Events.League : Events.None)
        | (TimedEvents.Instance.IsLevelTournamentRunning() ? Events.Levels : Events.None);

    /// <summary>Ann wins the levels 14 to 32 without a pause.</summary>
    /// <param name="delay">Seconds until an answer comes.</param>
    /// <param name="failing">A request that is always refused.</param>
    /// <param name="missing">The event that she cannot find for that reason.</param>
    /// <param name="offline">Levels that are won without a network: the last ones before new events.</param>
    [Theory]
    [InlineData(0, "", Events.None)]
    [InlineData(2, "", Events.None)]
    [InlineData(0.2, "", Events.None, 15, 30)]
    [InlineData(0.2, "read PL_GiftTournamentDetails", Events.Gifts)]
    [InlineData(0.2, "read PL_Tournaments", Events.League)]
    public void Who_plays_on_and_on_finds_each_event_where_it_opens(
        double delay,
        string failing,
        Events missing,
        params int[] offline
    )
    {
        (HasEvents, Player) = (true, "Ann");
        Time.SetDeviceTime(Monday);
        OpenMap(14);
        Settings.Delete(TrophiesKey, LevelsKey);
        EventSearch.SearchAll();
        Online.Switches.Delay = delay;
        if (failing.Length > 0)
            Online.Switches.Read($"fail {int.MaxValue} {failing}");

        List<string> faults = [];
        for (var level = 14; level < 33; level++)
        {
            UserProfile.SetCurrentLevel(level);
            StartLevel();
            var expected = OpenOn(level) & ~missing;
            if (Found != expected)
                faults.Add($"Level {level}: {Found}, not {expected}");
            if (expected.HasFlag(Events.League) && !Play.EventCounts.CountsBlasts)
                faults.Add($"Level {level} counts no blasts");

            Online.Switches.IsOffline = offline.Contains(level);
            Win(stars: 3, score: 5000);
            if (Online.Switches.IsOffline)
                Stage.Run(2);
            Online.Switches.IsOffline = false;
            Tap("btn-close");
            ToMap();
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Who_has_come_further_elsewhere_finds_the_events_with_the_progress()
    {
        (HasEvents, Player) = (true, "elsewhere");
        Time.SetDeviceTime(Monday);
        OpenMap(40);
        LogIn();
        Stage.Run(5);

        Player = "here";
        OpenMap(5);
        Settings.Delete(TrophiesKey, LevelsKey);
        Online.Switches.Delay = 1;
        LogIn();
        Until(() => UserProfile.LastUnlockedLevel == 40);
        Stage.Run(10);
        Assert.Equal(Events.All, Found);

        static void LogIn()
        {
            Online.Switches.ForcedLogin = new Person("4711", "Ann", "neighbour-1");
            FacebookManager.Instance.Login();
        }
    }

    /// <summary>
    /// A request never gets its answer, for an hour. The game then asks about a dozen times, where it might ask
    /// thousands of times.
    /// </summary>
    /// <param name="request">What the game asks for.</param>
    /// <param name="hasPlace">The player is in the tournament of the league, for which the game asks so.</param>
    /// <param name="mostAtOnce">
    /// How often it asks each time. Requests for a place are repeated by themselves if nobody answers, and each friend
    /// is looked up.
    /// </param>
    [Theory]
    [InlineData("read PL_GiftTournamentDetails", false, 1)]
    [InlineData("read PL_Tournaments", false, 1)]
    [InlineData("read PL_LevelTournament", false, 1)]
    [InlineData("read PL_TrophyTournament", false, 1)]
    [InlineData("look up the player's place", false, 1)]
    [InlineData("load the tournament", true, 4)]
    [InlineData("read the player's place", true, 4)]
    [InlineData("look up PL_Tournamentslot", true, 1)]
    [InlineData("friends", false, 1)]
    [InlineData("look up PL_UserProfile", false, 12)]
    public void What_fails_for_good_is_asked_for_less_and_less_often(string request, bool hasPlace, int mostAtOnce)
    {
        const int fewestTimes = 9,
            mostTimes = 13;
        Player = "Ann";
        OfferEntry();
        Online.Switches.ForcedLogin = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        if (hasPlace)
            LeagueManager.Instance.Entry.Points.Add(EnoughToGetIn);
        Stage.Run(3);

        var unanswered = CountFailuresInAnHour($"silent {request}");
        Assert.InRange(unanswered, fewestTimes * mostAtOnce, mostTimes * mostAtOnce);

        // A refusal is an answer: not all of these are repeated at once then.
        var refused = CountFailuresInAnHour(request);
        Assert.InRange(refused, fewestTimes, mostTimes * mostAtOnce);
    }

    [Fact]
    public void What_has_failed_for_a_while_comes_although_whoever_plays_asks_for_other_things_all_the_time()
    {
        OfferEntry();
        Online.Switches.Read("fail 99 read PL_TrophyTournament");
        Settings.Delete(TrophiesKey);
        EventSearch.SearchAll();
        Stage.Run(600);

        // From now on the cloud answers. Every 20 seconds the game asks for something else.
        Online.Switches.FailuresLeft = 0;
        for (var time = 0; time < 900; time += 20)
        {
            ServerConstants.Fetch();
            Stage.Run(20);
        }

        Assert.True(TrophyTournamentManager.IsRunning);
    }

    private static Events OpenOn(int level)
    {
        var remote = FirebaseController.Instance.Config;
        return If(remote.LastLevelBeforeTrophies, Events.Trophies)
            | If(remote.LastLevelBeforeGifts, Events.Gifts)
            | If(remote.LastLevelBeforeLeagues, Events.League)
            | If(remote.LastLevelBeforeLevelTournaments, Events.Levels);

        Events If(int lastLevelBefore, Events opened) => level > lastLevelBefore ? opened : Events.None;
    }

    /// <summary>The game starts, looks for all events, and is left open for an hour.</summary>
    /// <param name="failing">A request that always fails. "silent" before it means that nobody answers.</param>
    private int CountFailuresInAnHour(string failing)
    {
        LevelGiftEventController.Instance.ClearEvent();
        Stage.Run(1);
        StartAgain(() =>
        {
            Settings.Delete(TrophiesKey, LevelsKey, "GiftEventCompleteTime");
            Online.Switches.Read($"delay 0.2; fail {int.MaxValue} {failing}");
        });
        Stage.Run(Hour);
        return int.MaxValue - Online.Switches.FailuresLeft;
    }
}
