using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The events of the game that are reported to its makers, and how often.</summary>
public sealed class ReportTests : StageTest
{
    private static Analytics Reports => Analytics.Instance;

    [Fact]
    public void Each_level_is_told_once()
    {
        foreach (var level in new[] { 1, 1, 6, 3, 6, 7 })
        {
            Reports.LogLevelStart(level);
            Reports.LogLevelEnd(level);
        }

        Assert.Equal(
            [
                "a0_tutorial_level_start Level=Level-1",
                "user_property current_level=1",
                "level_start level=1 level_name=Level_1",
                "a0_tutorial_level_end Level=Level-1",
                "level_end level=1 level_name=Level_1",
                "level_up level=1 level_name=Level_1",
            ],
            Reports.Calls.Take(6)
        );

        // Only a new highest level is reported: not level 1 again, and not level 3 after level 6.
        var endedLevels = Reports.Calls.Where(call => call.StartsWith("level_end")).Select(call => call.Split(' ')[1]);
        Assert.Equal(["level=1", "level=6", "level=7"], endedLevels);
        Assert.Equal(2, Reports.Calls.Count(call => call.StartsWith("a0_tutorial_level_end")));
    }

    /// <param name="counts">Clips that the player has watched in each session, the newest first; -1 where none was
    /// shown. The newest three sessions count, or all where there was no clip in those.</param>
    /// <param name="kindOfPlayer">"&gt;2" for two clips a session and more on average, "&lt;2" for fewer, "0" if the
    /// newest five sessions had none.</param>
    [Theory]
    [InlineData("-1,-1,-1,2", "<2")]
    [InlineData("3,2,-1,9,9", "<2")]
    [InlineData("3,2,1", ">2")]
    [InlineData("-1,-1,-1,-1,-1,8", "0")]
    public void The_newest_sessions_tell_who_likes_clips(string counts, string kindOfPlayer) =>
        Assert.Equal(kindOfPlayer, ClipWatching.Classify([.. counts.Split(',').Select(int.Parse)]));

    [Fact]
    public void Clips_are_counted_by_session_for_two_weeks()
    {
        ClipWatching.OnSessionStarted();
        Settings.SetInt(SessionManager.CountKey, 2);
        ClipWatching.OnSessionStarted();
        ClipWatching.OnClipShown();
        ClipWatching.OnClipWatched();
        ClipWatching.OnClipWatched();

        // Session 1 had no clip, and in session 2 the player has watched two.
        Assert.Equal("1,-1;2,2", Settings.GetText("fbase_AdSessionCount"));

        // The two weeks have begun long ago, so the next clip begins new ones.
        Settings.SetText("fbase_AdWatchers", "long ago");
        ClipWatching.OnClipWatched();
        Assert.Equal("2,-1", Settings.GetText("fbase_AdSessionCount"));
        Assert.Contains("user_property AdWatcher=<2", Reports.Calls);
    }

    [Fact]
    public void Places_are_named_with_the_events_that_run()
    {
        Assert.Equal("rescue", RunningEvents.AppendToRoadPlace("rescue"));
        Assert.Equal("rescue_level10", RunningEvents.AppendToTournamentPlace("rescue"));

        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(5));
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(5));
        Assert.Equal("rescue_star_gift", RunningEvents.AppendToRoadPlace("rescue"));
        Assert.Equal("rescue_level5_star", RunningEvents.AppendToTournamentPlace("rescue"));
    }
}
