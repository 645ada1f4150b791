using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// A player may have all of their data erased: a week after they have asked for it, unless they take it back.
/// </summary>
public sealed class ErasureTests : WindowPlayTest
{
    /// <summary>The cloud's table of players who want to be erased.</summary>
    private const string MakersList = "Personalizedata_DeleteReq_Info";

    [Fact]
    public void A_slow_double_click_on_the_wish_does_not_take_it_back()
    {
        OpenMap(level: 5);
        MapScreen.Instance!.Object.Require<MapWindowButtons>().OpenSettings();
        foreach (var button in new[] { "btn-legal", "btn-delete", "btn-erase" })
        {
            Stage.Run(1);
            Tap(button);
        }

        // The second click hits the button that takes the wish back. Unlike Tap, it does not wait until the window can
        // be used.
        Until(() => ErasureRequest.IsPending);
        new SimplePlayer(Stage, Stage.Random).Press("btn-keep");
        Stage.Run(2);
        Assert.Equal(ErasureRequest.DeadlineFrom(Clock.TrustedUtcNow), ErasureRequest.Deadline);

        Tap("btn-keep");
        Stage.Run(2);
        Assert.False(ErasureRequest.IsPending);
    }

    [Fact]
    public void The_next_start_reminds_of_the_wish()
    {
        OpenMap(level: 5);
        ErasureRequestSender.Instance.RequestErasure(_ => { });
        Stage.Run(1);
        StartAgain();
        Until(() => Top == "ErasureNotice", 5);
        Assert.Equal("ErasureNotice", Top);
    }

    [Fact]
    public void After_a_week_the_program_starts_again_to_erase_everything()
    {
        OpenMap(level: 5);
        ErasureRequestSender.Instance.RequestErasure(_ => { });
        Stage.Run(1);
        var ends = 0;
        PlayerErasure.RestartGame = () => ends++;
        Online.Switches.ClockOffset = TimeSpan.FromDays(ErasureRequest.DaysToChangeMind - 1);
        Stage.Run(3);
        Assert.Equal(0, ends);
        Online.Switches.ClockOffset = TimeSpan.FromDays(ErasureRequest.DaysToChangeMind + 1);
        Stage.Run(3);
        Assert.Equal(1, ends);
    }

    /// <summary>
    /// The game asks the cloud for the day, and waits ten seconds at most. Otherwise the player could have begun a
    /// level when the wish is stored.
    /// </summary>
    [Fact]
    public void Who_asks_for_erasure_waits_until_the_day_is_known()
    {
        OpenMap(level: 5);
        Online.Switches.FailuresLeft = 1;
        Online.Switches.FailSilently = true;
        Online.Switches.FailureFilter = "ask for the time";
        ErasureRequestSender.Instance.RequestErasure(_ => { });

        Stage.Run(9);
        Assert.False(InputController.IsInputEnabled);
        Assert.False(ErasureRequest.IsPending);
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>Other windows close for the reminder: it wants to be answered before anything else.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_asked_for_erasure_is_reminded_as_soon_as_the_map_is_shown(bool isInLevel)
    {
        OpenMap(level: 12);
        if (isInLevel)
        {
            StartLevel();
            Screen.SettingsPanel!.Require<LevelSettingsPanel>().OnSettings();
        }
        else
        {
            MapScreen.Instance!.Object.Require<MapWindowButtons>().OpenSettings();
        }

        foreach (var button in new[] { "btn-legal", "btn-delete", "btn-erase", "btn-close" })
        {
            Stage.Run(1);
            Tap(button);
        }

        Stage.Run(1);
        if (isInLevel)
        {
            Assert.Equal(ScreenNames.Level, Top);
            LevelExit.ShowMap();
        }

        Until(() => Top == "ErasureNotice", 8);
        Stage.Run(2);
        Assert.Equal(
            [ScreenNames.Map, "ErasureNotice"],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );

        Tap("btn-keep");
        Until(() => Top == ScreenNames.Map, 5);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(ErasureRequest.IsPending);
    }

    /// <summary>The map shows the wish at once, and no longer once it is taken back on the other device.</summary>
    [Fact]
    public void A_wish_of_another_device_is_told_on_the_map()
    {
        OpenMap(level: 12);
        var player = new Row { ["Unique_Id"] = UserProfile.PlayerId };
        // The wish is made today, and then once more tomorrow.
        foreach (var days in new[] { 0, 1 })
        {
            var deadline = ErasureRequest.DeadlineFrom(Clock.TrustedUtcNow.AddDays(days));
            Change(tables =>
                tables.Save(MakersList, new Row(player) { ["Delete_Time"] = DateText.WriteForReports(deadline) })
            );
            Until(() => Top == "ErasureNotice" && ErasureRequest.Deadline == deadline, 5);
            Stage.Run(2);
            var notice = ScreenStack.Instance.OpenScreens[^1].Require<ErasureNotice>();
            Assert.Equal(ErasureDeadline.Describe(deadline), notice.DeadlineText!.Text);
        }

        // A date that the makers have mistyped changes nothing.
        Change(tables => tables.Save(MakersList, new Row(player) { ["Delete_Time"] = "soon" }));
        Stage.Run(2);
        Assert.True(ErasureRequest.IsPending);

        // The reminder closes even below the settings.
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Change(tables => tables.Delete(MakersList, player));
        Stage.Run(3);
        Assert.Equal(
            [ScreenNames.Map, "SettingsScreen"],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        Assert.False(ErasureRequest.IsPending);

        static void Change(Func<ITables, Task> change)
        {
            change(Online.Current.Services.Tables).GetAwaiter().GetResult();
            ProfileSync.Begin();
        }
    }

    /// <summary>
    /// The reminder leads on to the logins, and the wish stays with its player. A guest's wish would pass to whoever
    /// logs in, so a guest is not led there.
    /// </summary>
    [Fact]
    public void Who_shares_the_device_can_log_in_while_a_wish_waits()
    {
        OpenMap(level: 12);
        ErasureRequestSender.Instance.RequestErasure(_ => { });
        Stage.Run(1);
        ScreenStack.Instance.OpenScreen("ErasureNotice");
        Stage.Run(1);
        Assert.False(Find("btn-other").ActiveSelf);
        ScreenStack.Instance.RequestCloseTop();

        LogIn("Ann", "700000000000001");
        ScreenStack.Instance.OpenScreen("ErasureNotice");
        Stage.Run(1);
        foreach (var button in new[] { "btn-other", "btn-friends", "btn-logout", "btn-other" })
        {
            Tap(button);
            Stage.Run(1);
        }

        Assert.Equal("SettingsScreen", Top);
        Assert.True(ErasureRequest.IsPending);
        LogIn("Ben", "700000000000002");
        Assert.Equal(ScreenNames.Map, Top);
        Assert.False(ErasureRequest.IsPending);

        SceneObject Find(string name) => ScreenStack.Instance.OpenScreens[^1].Require($"Window/{name}");

        void LogIn(string name, string id)
        {
            Online.Switches.ForcedLogin = new Person(id, name, "neighbour-1");
            FacebookManager.Instance.Login();
            Stage.Run(4);
        }
    }
}
