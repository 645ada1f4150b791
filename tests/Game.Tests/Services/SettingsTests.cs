/*
 * Taps through the settings by the names of their rows and buttons, and compares what the game
 * then holds in its static state. Choices that have to last are read twice, once after the tap and
 * once after StartAgain; OpenSettings then has to run anew before the next tap. TapAndWait gives
 * each tap a second of stage time, so that windows can come and go before the next name is looked
 * up. The tests about doors and levels follow which window is on top instead.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// The window with the settings: every switch and button does what it says, at once and after the next start.
/// </summary>
public sealed class SettingsTests : SettingsTest
{
    private static (bool Sound, bool Music, bool Measured) State =>
        (AudioManager.IsSoundOn, AudioManager.IsMusicOn, ConsentController.AllowsUseOfData);

    [Fact]
    public void Switches_hold_at_once_and_after_a_start()
    {
        // One tap on each row turns sound and music off and the use of data on, so this test needs
        // a start from (true, true, false).
        OpenSettings();
        TapSwitches();
        Assert.Equal((Sound: false, Music: false, Measured: true), State);
        StartAgain();
        Assert.Equal((Sound: false, Music: false, Measured: true), State);

        // The second round begins from the stored values. It shows that a tap flips what was read
        // back, and ends where the test began.
        OpenSettings();
        TapSwitches();
        Assert.Equal((Sound: true, Music: true, Measured: false), State);
        StartAgain();
        Assert.Equal((Sound: true, Music: true, Measured: false), State);

        void TapSwitches()
        {
            foreach (var row in new[] { "row-sound", "row-music", "row-consent" })
                TapAndWait(row);
        }
    }

    [Fact]
    public void The_answer_about_data_is_changed_by_a_window_too()
    {
        OpenSettings();
        TapAndWait("btn-personal");
        TapAndWait("btn-on");
        Assert.Equal("SettingsScreen", Top);
        Assert.True(ConsentController.AllowsUseOfData);
        Assert.True(Window.Require("Window/row-consent/Image-icon-1/img-checkmark").ActiveInTree);

        TapAndWait("btn-personal");
        // Turning it off asks first. After btn-no the answer is unchanged and btn-off is still
        // there to be tapped, without btn-personal before it.
        TapAndWait("btn-off");
        TapAndWait("btn-no");
        Assert.True(ConsentController.AllowsUseOfData);
        TapAndWait("btn-off");
        TapAndWait("btn-yes");
        Assert.Equal("SettingsScreen", Top);
        Assert.False(ConsentController.AllowsUseOfData);
    }

    [Fact]
    public void Music_keeps_its_volume_and_sounds_keep_theirs()
    {
        OpenSettings();
        Window.Require("Window/row-volume/slider").Require<Slider>().Value = 0.25f;
        // The slider moves the music alone: 0.25 for it, while the sounds stay at 1.
        Assert.Equal((0.25f, 1f), (Sounds.MusicVolume, Sounds.Volume));

        StartAgain();
        Assert.Equal(0.25f, Sounds.MusicVolume);
        OpenSettings();
        Assert.Equal(0.25f, Window.Require("Window/row-volume/slider").Require<Slider>().Value);
    }

    [Fact]
    public void Full_screen_is_remembered_and_shows_the_way_back()
    {
        List<bool> filled = [];
        OpenSettings();
        DeviceScreen.Window = new ProgramWindow { FillScreen = filled.Add };
        TapAndWait("row-fullscreen");

        StartAgain();
        Assert.True(DeviceScreen.IsFullScreen);

        OpenSettings();
        // The same list listens again after the start, so both requests stand in one order: true
        // from row-fullscreen, then false from row-smallscreen.
        DeviceScreen.Window = new ProgramWindow { FillScreen = filled.Add };
        TapAndWait("row-smallscreen");
        Assert.Equal([true, false], filled);
        Assert.False(DeviceScreen.IsFullScreen);
    }

    [Fact]
    public void A_level_waits_while_its_settings_are_open()
    {
        OpenMap(level: 5);
        OpenLevelWindow();
        StartLevel();
        // A request to close the program during a level brings up the window that holds
        // btn-settings.
        Screen.OnCloseRequested();
        Stage.Run(1);

        TapAndWait("btn-settings");
        Stage.Run(1);
        Assert.Equal(("Settings", true), (Top, Screen.IsGamePaused));

        // Closing the settings leads straight to the level and ends its pause; the window in
        // between does not come back.
        TapAndWait("btn-close");
        Stage.Run(1);
        Assert.Equal(("GamePlay", false), (Top, Screen.IsGamePaused));
    }

    /// <param name="door">The button.</param>
    /// <param name="window">What it opens.</param>
    /// <param name="comesBack">The settings are below that window, and not the map.</param>
    [Theory]
    [InlineData("row-avatar", "UserAvatarSelection", false)]
    [InlineData("btn-account", "TalLoginScreen", false)]
    [InlineData("btn-support", "SupportScreen", false)]
    [InlineData("btn-friends", "Facebook-Connection", true)]
    [InlineData("btn-help", "HowToPlay", true)]
    [InlineData("btn-legal", "LegalScreen", true)]
    public void Every_door_leads_where_it_says(string door, string window, bool comesBack)
    {
        OpenSettings();
        TapAndWait(door);
        Assert.Equal(window, Top);
        // The top is read without a step in between, so the stack has to change within this call.
        ScreenStack.Instance.RequestCloseTop();
        Assert.Equal(comesBack ? "SettingsScreen" : "EpisodeScreen", Top);
    }
}
