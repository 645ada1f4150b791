using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Who comes back to the open game, as people do on a laptop, finds what a new start would bring.</summary>
public sealed class ReturnTests : LeaguePlayTest
{
    public enum Leaves
    {
        /// <summary>The machine sleeps with the game in front.</summary>
        Never,
        BeforeTheSleep,
        AfterIt,
    }

    /// <summary>
    /// Somebody has friends and a place in the league's tournament, and knows all that the map had to tell.
    /// </summary>
    private void Begin(string player, double day)
    {
        Player = player;
        // The clock that nobody can set runs on: whoever begins later would begin on another day of the week.
        Time.Advance((Monday.AddDays(day) - Clock.TrustedUtc).TotalSeconds);
        OfferEntry(day, LeagueManager.IntroKey, LeagueManager.WelcomeKey);
        Settings.Delete("TrophyTournamentStarted", "LevelTournamentStatus");
        Online.Switches.LogsInAs = new Person("", player, "neighbour-1");
        FacebookManager.Instance.Login();
        LeagueManager.Instance.AddEntryScore(100);
        Watch(30);
        MapController.Instance!.RestartReturn();
        Watch(15);
    }

    /// <summary>
    /// Windows, buttons and belongings a minute later. The list of a tournament opens with a start only.
    /// </summary>
    private string Find()
    {
        var seen = Watch(60).Where(window => window is not ("Tournament" or "StarTournament-1")).Order();
        var buttons = MapScreen
            .Instance!.Object.GetAllBelow<Button>()
            .Where(one => one.Object.ActiveInTree)
            .Select(one => one.Object.Name)
            .Distinct()
            .Order();
        return $"""
            {string.Join(' ', seen)}
            {string.Join(' ', buttons)}
            {LeagueManager.CurrentTournament}, in: {LeagueManager.Running?.IsRunning}, {LeagueManager.Running?.OwnScore} points, {LeagueManager.Instance.League}
            {UserProfile.CoinBalance} coins, {Lives.LivesCount} lives, powers {string.Join(
                ' ',
                Enumerable.Range(1, 15).Select(UserProfile.Instance.GetPowerCount)
            )}
            {Settings.GetInt("SessionCount")} sessions
            """;
    }

    private static int LevelsOfFriends => FacebookManager.Instance.PlayingFriends.Sum(one => one.LastUnlockedLevel);

    [Theory]
    [InlineData(Leaves.Never, 0, 30, 0, 0)]
    [InlineData(Leaves.Never, 4.5, 75, 5, 0)]
    [InlineData(Leaves.BeforeTheSleep, 0, 80, 0.3f, 0)]
    [InlineData(Leaves.BeforeTheSleep, 3.3, 22, 0, 0.6f)]
    [InlineData(Leaves.AfterIt, 4, 26, 40, 0)]
    [InlineData(Leaves.AfterIt, 1, 168, 0, 1.2f)]
    public void A_return_is_worth_a_start(Leaves leaves, double day, double hours, float networkAfter, float failsAfter)
    {
        Begin("Ann", day);
        StartAgain(() => Time.Advance(hours * Hour));
        var expected = Find();

        Begin("Eve", day);
        var friends = LevelsOfFriends;
        Online.Switches.Delay = 0.4;
        if (leaves == Leaves.BeforeTheSleep)
            Stage.SetFocus(false);
        Online.Switches.Offline = networkAfter > 0;
        Stage.PassRealTime(hours * Hour);
        if (leaves == Leaves.AfterIt)
            Stage.SetFocus(false);
        Stage.SetFocus(true);
        Stage.Run(networkAfter);
        Online.Switches.Offline = false;
        if (failsAfter > 0)
        {
            Stage.Run(failsAfter);
            Online.Switches.Offline = true;
            Stage.Run(4);
            Online.Switches.Offline = false;
        }

        Assert.Equal(expected, Find());
        // One event has ended meanwhile, and the next has begun.
        if (hours > 96)
            Assert.Contains("LevelGiftEventClose LevelGiftEventStart", expected);
        if (hours > 72)
            Assert.True(LevelsOfFriends > friends);
    }

    [Fact]
    public void Friends_who_could_not_be_fetched_come_later()
    {
        Begin("Ann", 0);
        StartAgain(() => Online.Switches.Read("fail 2 silent friends"));
        Assert.Single(FacebookManager.Instance.PlayingFriends);
        Stage.Run(30);
        Assert.InRange(FacebookManager.Instance.PlayingFriends.Count, 2, 20);
    }

    /// <summary>On their map, also while that still returns from a level.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(0.3f)]
    public void After_the_five_levels_whose_time_ran_out_meanwhile_the_next_ones_come(float time)
    {
        Begin("Ann", 0);
        BeginFiveLevels(10);
        ToMap();
        LevelTournamentManager.NoteWonLevel(3);
        MapScreen.Instance!.EnterLevelTournament();
        Stage.Run(5);
        MapController.Instance!.RestartReturn();
        Stage.Run(time);
        Stage.PassRealTime(30 * Hour);
        Assert.Equal(
            ["LevelTournament_Closed", "LevelTournament_5_Start"],
            Watch(60, 4).Where(window => window.StartsWith("LevelTournament", StringComparison.Ordinal))
        );
    }

    private static bool IsPaused => Screen.SettingsPanel!.Require<LevelSettingsPanel>().IsOpen;

    [Fact]
    public void A_level_waits_for_who_comes_back()
    {
        OpenMap(10);
        StartLevel();
        Stage.PassRealTime(59);
        Assert.False(IsPaused);
        Stage.PassRealTime(60);
        Assert.True(IsPaused);
    }

    /// <summary>In front and awake all the time.</summary>
    [Fact]
    public void A_game_left_open_over_night_finds_the_new_events_and_the_card_and_rests_otherwise()
    {
        Begin("Ann", 0.9);
        var busy = 0;
        for (var i = 0; i < 120; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Stage.Step();
            if (GC.GetAllocatedBytesForCurrentThread() > before)
                busy++;
        }

        // Countdowns are written once a second.
        Assert.InRange(busy, 0, 6);
        var looks = 0;
        for (var minute = 0; minute < 21 * 60; minute++)
        {
            var known = Online.Current.History.Last();
            Stage.PassRealTime(57);
            Stage.Run(3);
            if (!ReferenceEquals(known, Online.Current.History.Last()))
                looks++;
        }

        Assert.Contains(TournamentType.Level_5, TournamentManager.Instance.RunningEvents);
        Assert.InRange(looks, 1, 12);
        Watch(20);
        StartLevel();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Assert.Contains("DailyRewards", Watch(20));
    }
}
