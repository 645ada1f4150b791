using Pelloria.Engine;
using Pelloria.Game.Tests.Level.Windows;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>Every switch of the settings does what it says, at once and after the next start.</summary>
public sealed class SettingsTests : WindowPlayTest
{
    [Fact]
    public void Switches_hold_at_once_and_after_a_start()
    {
        OpenSettings();
        foreach (var row in new[] { "row-sound", "row-music", "row-consent" }) TapAndWait(row);
        Assert.Equal((false, false, true), State);
        StartAgain();
        Assert.Equal((false, false, true), State);
        OpenSettings();
        foreach (var row in new[] { "row-sound", "row-music", "row-consent" }) TapAndWait(row);
        Assert.Equal((true, true, false), State);
        StartAgain();
        Assert.Equal((true, true, false), State);
    }

    [Fact]
    public void The_answer_about_data_is_changed_by_a_window_too()
    {
        OpenSettings();
        TapAndWait("btn-personal");
        TapAndWait("btn-on");
        Assert.Equal(("SettingsScreen", true, 0), (Top, GDPRController.MayMeasure, AdMobController.Instance.npaValue));
        Assert.True(Window.Require("Window/row-consent/Image-icon-1/img-checkmark").ActiveInTree);
        TapAndWait("btn-personal");
        TapAndWait("btn-off");
        TapAndWait("btn-no");
        Assert.True(GDPRController.MayMeasure);
        TapAndWait("btn-off");
        TapAndWait("btn-yes");
        Assert.Equal(("SettingsScreen", false, 1), (Top, GDPRController.MayMeasure, AdMobController.Instance.npaValue));
    }

    [Fact]
    public void A_level_waits_while_its_settings_are_open()
    {
        OpenMap(5);
        OpenLevelWindow();
        StartLevel();
        Screen.OnBackButton();
        Stage.Run(1);
        TapAndWait("btn-settings");
        Stage.Run(1);
        Assert.Equal(("Settings", true), (Top, Screen.isGamePaused));
        TapAndWait("btn-close");
        Stage.Run(1);
        Assert.Equal(("GamePlay", false), (Top, Screen.isGamePaused));
    }

    [Fact]
    public void The_players_number_tells_nobody_their_id()
    {
        var (far, near) = (SupportId.Of("us-west-2:abc-123"), SupportId.Of("eu:abc-123"));
        Assert.Equal((13, 12), (far.Length, near.Length));
        Assert.Equal(near, far[..12]);
        Assert.DoesNotContain("abc", far);
        Assert.Equal(("", "plain"), (SupportId.Of(""), SupportId.Of("plain")));
    }

    private static (bool Sound, bool Music, bool Measured) State =>
        (AudioManager.SoundStatus, AudioManager.MusicStatus, GDPRController.MayMeasure);

    private void OpenSettings()
    {
        if (!EpisodeScreen.IsLoaded || Top.Length == 0) OpenMap(5);
        Until(() => Top == "EpisodeScreen", 5);
        GDPRController.UserGDPR_Data.ConsentReceived = true;
        EpisodeScreen.instance!.OnSettingsButton();
        Stage.Run(1);
    }

    private void TapAndWait(string name)
    {
        Tap(name);
        Stage.Run(1);
    }
}
