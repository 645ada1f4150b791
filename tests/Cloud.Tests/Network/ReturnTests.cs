using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Who comes back to the open game, as people do on a laptop that has slept, finds what a new start would bring.
/// </summary>
public sealed class ReturnTests : LeaguePlayTest
{
    /// <summary>When the player turns to another window.</summary>
    public enum Leaves
    {
        /// <summary>The machine sleeps with the game in front.</summary>
        Never,
        BeforeTheSleep,
        AfterIt,
    }

    /// <summary>All that a player finds who comes back.</summary>
    /// <param name="Windows">Those that the map opens by itself.</param>
    /// <param name="Buttons">Those on the map.</param>
    /// <param name="IsIn">The player has a place in the league's tournament.</param>
    private sealed record Findings(
        string Windows,
        string Buttons,
        LeagueTournamentType Tournament,
        bool IsIn,
        int Points,
        LeagueType League,
        int Coins,
        int Lives,
        string Powers,
        int Sessions
    );

    private static int LevelsOfFriends => FacebookManager.Instance.Friends.All.Sum(one => one.LastUnlockedLevel);

    private static bool IsPaused => Screen.SettingsPanel!.Require<LevelSettingsPanel>().IsOpen;

    /// <summary>Somebody leaves the game for some hours.</summary>
    /// <param name="Day">When they play first: days since Monday, seven in the morning.</param>
    /// <param name="Hours">How long they are away.</param>
    /// <param name="NetworkAfter">Seconds until the machine has a network again.</param>
    /// <param name="FailsAfter">Seconds until that network fails for a while; 0 if it does not.</param>
    public sealed record Absence(Leaves Leaves, double Day, double Hours, float NetworkAfter = 0, float FailsAfter = 0);

    public static TheoryData<Absence> Absences =>
        [
            // Monday to Tuesday: the same tournament runs.
            new(Leaves.Never, Day: 0, Hours: 30),
            // Friday to Monday: the tournament for stars has ended on Sunday.
            new(Leaves.Never, Day: 4.5, Hours: 75, NetworkAfter: 5),
            // Monday to Thursday: the tournament for blasts has ended, and the one for stars has begun.
            new(Leaves.BeforeTheSleep, Day: 0, Hours: 80, NetworkAfter: 0.3f),
            // Thursday to Friday.
            new(Leaves.BeforeTheSleep, Day: 3.3, Hours: 22, FailsAfter: 0.6f),
            // Friday to Saturday.
            new(Leaves.AfterIt, Day: 4, Hours: 26, NetworkAfter: 40),
            // A whole week.
            new(Leaves.AfterIt, Day: 1, Hours: 168, FailsAfter: 1.2f),
        ];

    /// <summary>Ann starts the game again after some hours. Eve has left it open, and finds the same.</summary>
    [Theory]
    [MemberData(nameof(Absences))]
    public void A_return_is_worth_a_start(Absence absence)
    {
        var (leaves, day, hours, networkAfter, failsAfter) = absence;
        Begin("Ann", day);
        StartAgain(() => Time.Advance(hours * Hour));
        var expected = LookAround();

        Begin("Eve", day);
        var levelsBefore = LevelsOfFriends;
        Online.Switches.Delay = 0.4;

        // The machine sleeps, and she returns.
        if (leaves == Leaves.BeforeTheSleep)
            Stage.SetFocus(false);
        Online.Switches.IsOffline = networkAfter > 0;
        Stage.AdvanceRealTime(hours * Hour);
        if (leaves == Leaves.AfterIt)
            Stage.SetFocus(false);
        Stage.SetFocus(true);

        Stage.Run(networkAfter);
        Online.Switches.IsOffline = false;
        if (failsAfter > 0)
        {
            Stage.Run(failsAfter);
            Online.Switches.IsOffline = true;
            Stage.Run(4);
            Online.Switches.IsOffline = false;
        }

        Assert.Equal(expected, LookAround());

        // After four days one event has ended, and the next has begun. After three, friends have won levels.
        if (hours > 96)
            Assert.Contains("LevelGiftEventClose LevelGiftEventStart", expected.Windows);
        if (hours > 72)
            Assert.True(LevelsOfFriends > levelsBefore);
    }

    [Fact]
    public void Friends_who_could_not_be_fetched_come_later()
    {
        Begin("Ann", day: 0);
        StartAgain(() => Online.Switches.Read("fail 2 silent friends"));
        Assert.Single(FacebookManager.Instance.Friends.All);
        Stage.Run(30);
        Assert.InRange(FacebookManager.Instance.Friends.All.Count, 2, 20);
    }

    /// <summary>The machine sleeps while Ann is on the map of the five levels.</summary>
    /// <param name="seconds">Since she has returned to that map from a level.</param>
    [Theory]
    [InlineData(5)]
    [InlineData(0.3f)]
    public void After_the_five_levels_whose_time_ran_out_meanwhile_the_next_ones_come(float seconds)
    {
        Begin("Ann", day: 0);
        BeginFiveLevels(hours: 10);
        ToMap();
        LastTournamentLevel.RecordWin(3);
        MapController.Instance!.LevelTournamentButton.Enter();
        Stage.Run(5);
        MapController.Instance!.RestartReturn();
        Stage.Run(seconds);

        Stage.AdvanceRealTime(30 * Hour);
        var windows = Watch(60, look: 4).Where(name => name.StartsWith("LevelTournament", StringComparison.Ordinal));
        Assert.Equal(["LevelTournament_Closed", "LevelTournament_5_Start"], windows);
    }

    [Fact]
    public void A_level_waits_for_who_comes_back()
    {
        OpenMap(10);
        StartLevel();
        Stage.AdvanceRealTime(59);
        Assert.False(IsPaused);
        Stage.AdvanceRealTime(60);
        Assert.True(IsPaused);
    }

    /// <summary>In front and awake all the time.</summary>
    [Fact]
    public void A_game_left_open_over_night_finds_the_new_events_and_the_card_and_rests_otherwise()
    {
        Begin("Ann", day: 0.9);

        // Two seconds are 120 frames. Countdowns are written once a second, and the other frames do nothing.
        Assert.InRange(CountFramesThatAllocate(120), 0, 6);

        // Meanwhile the event with five levels begins, and the next card is due.
        var minutes = Math.Max(21 * 60, DailyCard.Interval / 60 + 60);
        var minutesWithRequests = 0;
        for (var minute = 0; minute < minutes; minute++)
        {
            var known = Online.Current.History.Last();
            Stage.AdvanceRealTime(57);
            Stage.Run(3);
            if (!ReferenceEquals(known, Online.Current.History.Last()))
                minutesWithRequests++;
        }

        Assert.InRange(minutesWithRequests, 1, 12);
        Assert.Contains(TimedEventKind.Level_5, TimedEvents.Instance.RunningEvents);

        // The card of the new day comes after the next level.
        Watch(20);
        StartLevel();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Assert.Contains("DailyRewards", Watch(20));
    }

    /// <summary>
    /// Somebody has friends and a place in the league's tournament, and knows all that the map had to tell.
    /// </summary>
    /// <param name="day">Since Monday.</param>
    private void Begin(string player, double day)
    {
        const int enoughToGetIn = 100;
        Player = player;
        // The clock that nobody can set runs on: whoever begins later would begin on another day of the week.
        Time.Advance((Monday.AddDays(day) - Clock.TrustedUtcNow).TotalSeconds);
        OfferEntry(day, NewcomerWindows.IntroKey, NewcomerWindows.WelcomeKey);
        Settings.Delete("TrophyTournamentStarted", "LevelTournamentStatus");
        Online.Switches.ForcedLogin = new Person("", player, "neighbour-1");
        FacebookManager.Instance.Login();
        LeagueManager.Instance.Entry.Points.Add(enoughToGetIn);

        // Until the map has told all, also what it tells only after a return to it.
        Watch(30);
        MapController.Instance!.RestartReturn();
        Watch(15);
    }

    /// <summary>Looks at the map for a minute.</summary>
    private Findings LookAround()
    {
        // The list of a tournament opens after a start only.
        var windows = Watch(60).Where(window => window is not (ListWindow or "StarTournament-1")).Order();
        var buttons = MapScreen
            .Instance!.Object.GetAllInChildren<Button>()
            .Where(one => one.Object.ActiveInTree)
            .Select(one => one.Object.Name)
            .Distinct()
            .Order();
        var tournament = LeagueTournaments.Current;
        return new Findings(
            string.Join(' ', windows),
            string.Join(' ', buttons),
            LeagueTournaments.CurrentKind,
            tournament?.IsRunning ?? false,
            tournament?.PlayerScore ?? 0,
            LeagueManager.Instance.League,
            Wallet.Balance,
            Lives.LivesCount,
            string.Join(' ', Enumerable.Range(1, 15).Select(OwnedPowers.CountOf)),
            Settings.GetInt("SessionCount")
        );
    }

    private int CountFramesThatAllocate(int frames)
    {
        var count = 0;
        for (var frame = 0; frame < frames; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Stage.Step();
            if (GC.GetAllocatedBytesForCurrentThread() > before)
                count++;
        }

        return count;
    }
}
