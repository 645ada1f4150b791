using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The way of each request to the services outside and back: the game asks, and an answer comes frames or seconds
/// later.
/// </summary>
public sealed class OnlineTests : StageTest
{
    private static readonly Row Key = new() { ["Unique_Id"] = "me" };

    /// <summary>
    /// What has been answered: the name of the request, its outcome, and the player's coins if known.
    /// </summary>
    private readonly List<string> answers = [];

    [Fact]
    public void Answers_come_one_frame_later_in_order_and_before_the_frame_calls()
    {
        Online.Send("save", services => services.Tables.Save("PL_UserProfile", new Row(Key) { ["Gold"] = 7 }));
        AskForProfile("a");
        Online.Send(
            "nested",
            services => services.Identity.Get(),
            answer =>
            {
                answers.Add(answer.Value!.StartsWith("home:") ? "id" : "none");
                AskForProfile("inner");
            }
        );
        AskForProfile("b");
        Assert.Empty(answers);

        Stage.Step();
        Assert.Equal(["a Done 7", "id", "b Done 7"], answers);
        Stage.Step();
        Assert.Equal("inner Done 7", answers[^1]);
    }

    [Fact]
    public void Every_request_is_answered_exactly_once_whatever_goes_wrong()
    {
        var switches = Online.Switches;
        switches.IsOffline = true;
        AskForProfile("offline");
        Assert.Empty(answers);
        Stage.Step();

        switches.Read("online; delay 2");
        AskForProfile("slow");
        Stage.Run(1.9f);
        Assert.Equal(["offline Unreachable"], answers);
        Stage.Run(0.2f);

        // Nobody answers: the game gives up after ten seconds.
        switches.Read("delay 0; fail 1 silent");
        AskForProfile("silent");
        Stage.Run(9.9f);
        Assert.Equal(2, answers.Count);
        Stage.Run(0.2f);

        // Only the request of that name fails.
        switches.Read("fail 1 profile");
        AskForProfile("other");
        AskForProfile("profile");
        Stage.Step();

        // There is no such table.
        Online.Send(
            "refused",
            services => services.Tables.Load("PL_Nothing", Key),
            answer => answers.Add($"refused {answer.Outcome}")
        );
        Stage.Run(20);
        Assert.Equal(
            [
                "offline Unreachable",
                "slow Done",
                "silent Unreachable",
                "other Done",
                "profile Refused",
                "refused Refused",
            ],
            answers
        );
        Assert.Equal(0, Online.Current.OpenRequestCount);
    }

    [Theory]
    [InlineData(RequestTimeout.Short)]
    [InlineData(RequestTimeout.Player)]
    public void A_request_whose_code_is_wrong_is_answered_and_fails_the_test(RequestTimeout timeout)
    {
        Online.Send(
            "broken",
            _ => Task.FromException<int>(new InvalidCastException("on purpose")),
            answer => answers.Add($"{answer.Outcome}"),
            timeout
        );
        Assert.Contains("on purpose", Assert.ThrowsAny<Exception>(() => Stage.Run(0.1f)).Message);
        Assert.Equal(["Refused"], answers);
    }

    /// <summary>
    /// Makers see the reason in the developer panel, and players can send it. What a cloud says itself, with keys and
    /// rows in it, is for neither.
    /// </summary>
    [Theory]
    [MemberData(nameof(Failures))]
    public void Why_a_request_failed_stands_in_the_log_once_and_each_time_in_the_history(Exception failure, string why)
    {
        var log = Listen(() =>
        {
            for (var time = 0; time < 2; time++)
            {
                Online.Send("load", _ => Task.FromException<int>(failure));
                Stage.Run(1);
            }
        });
        Assert.Equal([$"The request \"load\" failed: {why}"], log);
        Assert.Equal(2, Online.Current.History.Count(line => line.EndsWith($" ms, {why}", StringComparison.Ordinal)));
    }

    /// <summary>What a request may throw, and the part of it that makers and players may read.</summary>
    public static TheoryData<Exception, string> Failures => new()
    {
        {
            new RequestFailedException(Outcome.Refused, "Table: AccessDenied", new InvalidOperationException("a key")),
            "Table: AccessDenied"
        },
        {
            new RequestFailedException(
                Outcome.Unreachable,
                "GetId",
                new IOException("a row", new HttpRequestException("no such host"))
            ),
            "GetId: no such host"
        },
        { new IOException("a row"), "IOException" },
    };

    [Fact]
    public void That_nobody_answered_in_time_stands_in_the_log()
    {
        Online.Switches.Read("fail 1 silent late");
        var log = Listen(() =>
        {
            AskForProfile("late");
            Stage.Run(11);
        });
        Assert.Equal(["The request \"late\" failed: no answer in time"], log);
    }

    /// <summary>Such a test guards a write. That it does not hold is an answer like others.</summary>
    [Fact]
    public void That_a_test_in_the_cloud_did_not_hold_is_no_failure()
    {
        var log = Listen(() =>
        {
            Online.Send("test", _ =>
                Task.FromException<int>(new RequestFailedException(Outcome.ConditionFailed, "no"))
            );
            Stage.Run(1);
        });
        Assert.Empty(log);
    }

    [Fact]
    public void A_window_waits_for_the_player_as_long_as_they_like_and_holds_up_nothing_else()
    {
        var window = new TaskCompletionSource<int>();
        Online.Send(
            "window",
            _ => window.Task,
            answer => answers.Add($"window {answer.Outcome}"),
            RequestTimeout.Player
        );
        Online.Send(
            "web",
            _ => Task.Delay(20).ContinueWith(_ => 5),
            answer => answers.Add($"web {answer.Value}"),
            RequestTimeout.Web
        );
        Stage.Run(100);
        Assert.Equal(["web 5"], answers);

        window.SetResult(1);
        Stage.Step();
        Assert.Equal(["web 5", "window Done"], answers);
    }

    /// <summary>The player's coins travel with a request that also brings something: the game waits for it.</summary>
    [Fact]
    public void A_game_that_is_closed_lets_the_profile_arrive()
    {
        var arrived = false;
        // Nothing but the request is left for the end to wait for.
        PlayerFiles.Current.Flush();
        Online.Send(
            "save profile",
            async _ =>
            {
                await Task.Delay(300);
                return arrived = true;
            },
            timeout: RequestTimeout.QuickWeb,
            isWrite: true
        );
        Stage.Dispose();
        Assert.True(arrived);
    }

    [Fact]
    public void An_answer_that_fails_ends_only_itself()
    {
        Online.Send("bad", services => services.Identity.Get(), _ => throw new InvalidOperationException("on purpose"));
        AskForProfile("good");
        Assert.Contains("on purpose", Assert.ThrowsAny<Exception>(() => Stage.Step()).ToString());
        Assert.Equal(["good Done"], answers);
    }

    [Fact]
    public void While_the_window_is_away_answers_wait()
    {
        AskForProfile("a");
        Stage.SetFocus(false);
        Stage.Step();
        Stage.AdvanceRealTime(100);
        Assert.Empty(answers);

        Stage.SetFocus(true);
        Stage.Step();
        Assert.Equal(["a Done"], answers);
    }

    [Theory]
    [InlineData("delay")]
    [InlineData("fast")]
    [InlineData("fail many")]
    public void Switches_say_what_they_cannot_understand(string text) =>
        Assert.Contains(text, Assert.Throws<FormatException>(() => new OnlineSwitches().Read(text)).Message);

    private void AskForProfile(string name) =>
        Online.Send(
            name,
            services => services.Tables.Load("PL_UserProfile", Key),
            answer => answers.Add($"{name} {answer.Outcome} {answer.Value?.Number("Gold")}".TrimEnd())
        );

    /// <returns>What has been logged meanwhile.</returns>
    private static List<string> Listen(Action action)
    {
        List<string> log = [];
        void Note(LogLevel level, string text) => log.Add(text);
        Log.Written += Note;
        action();
        Log.Written -= Note;
        return log;
    }
}
