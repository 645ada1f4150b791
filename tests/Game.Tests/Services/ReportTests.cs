using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>What is told of the play, and how often.</summary>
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
        Assert.Equal(
            ["level=1", "level=6", "level=7"],
            Reports.Calls.Where(call => call.StartsWith("level_end")).Select(call => call.Split(' ')[1])
        );
        Assert.Equal(2, Reports.Calls.Count(call => call.StartsWith("a0_tutorial_level_end")));
    }

    [Theory]
    [InlineData("-1,-1,-1,2", "<2")]
    [InlineData("3,2,-1,9,9", "<2")]
    [InlineData("3,2,1", ">2")]
    [InlineData("-1,-1,-1,-1,-1,8", "0")]
    public void The_newest_sessions_tell_who_likes_clips(string counts, string judged) =>
        Assert.Equal(judged, Analytics.JudgeWatcher([.. counts.Split(',').Select(int.Parse)]));

    [Fact]
    public void Clips_are_counted_by_session_for_two_weeks()
    {
        Reports.NoteSessionBegun();
        Settings.SetInt(SessionManager.CountKey, 2);
        Reports.NoteSessionBegun();
        Reports.NoteVideoShown();
        Reports.NoteVideoWatched();
        Reports.NoteVideoWatched();
        Assert.Equal("1,-1;2,2", Settings.GetText("fbase_AdSessionCount"));
        Settings.SetText("fbase_AdWatchers", "long ago");
        Reports.NoteVideoWatched();
        Assert.Equal("2,-1", Settings.GetText("fbase_AdSessionCount"));
        Assert.Contains("user_property AdWatcher=<2", Reports.Calls);
    }

    [Fact]
    public void Places_are_named_with_the_events_that_run()
    {
        Assert.Equal(
            ("rescue", "rescue_level10"),
            (RunningEvents.AppendTo("rescue"), RunningEvents.AppendToRounds("rescue"))
        );
        TournamentManager.Instance.Activate(TournamentType.Level_5);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(5));
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(5));
        Assert.Equal(
            ("rescue_star_gift", "rescue_level5_star"),
            (RunningEvents.AppendTo("rescue"), RunningEvents.AppendToRounds("rescue"))
        );
    }
}
