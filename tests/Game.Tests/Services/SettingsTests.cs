using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// The window with the settings: every switch and button does what it says, at once and after the next start.
/// </summary>
public sealed class SettingsTests : WindowPlayTest
{
    private const string ButtonsOfGear = "SafeArea/Top-Panel/Settings-Panel/Settings-Content";

    [Fact]
    public void Switches_hold_at_once_and_after_a_start()
    {
        OpenSettings();
        TapSwitches();
        Assert.Equal((Sound: false, Music: false, Measured: true), State);
        StartAgain();
        Assert.Equal((Sound: false, Music: false, Measured: true), State);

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
        Assert.True(ConsentController.AllowsAnalytics);
        Assert.True(Window.Require("Window/row-consent/Image-icon-1/img-checkmark").ActiveInTree);

        TapAndWait("btn-personal");
        TapAndWait("btn-off");
        TapAndWait("btn-no");
        Assert.True(ConsentController.AllowsAnalytics);
        TapAndWait("btn-off");
        TapAndWait("btn-yes");
        Assert.Equal("SettingsScreen", Top);
        Assert.False(ConsentController.AllowsAnalytics);
    }

    [Fact]
    public void A_level_waits_while_its_settings_are_open()
    {
        OpenMap(level: 5);
        OpenLevelWindow();
        StartLevel();
        Screen.OnCloseRequested();
        Stage.Run(1);

        TapAndWait("btn-settings");
        Stage.Run(1);
        Assert.Equal(("Settings", true), (Top, Screen.IsGamePaused));

        TapAndWait("btn-close");
        Stage.Run(1);
        Assert.Equal(("GamePlay", false), (Top, Screen.IsGamePaused));
    }

    [Fact]
    public void Music_keeps_its_volume_and_sounds_keep_theirs()
    {
        OpenSettings();
        Window.Require("Window/row-volume/slider").Require<Slider>().Value = 0.25f;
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
        DeviceScreen.Window = new ProgramWindow { FillScreen = filled.Add };
        TapAndWait("row-smallscreen");
        Assert.Equal([true, false], filled);
        Assert.False(DeviceScreen.IsFullScreen);
    }

    /// <summary>Coins come with the first login. "NA" stands for a player without an address.</summary>
    [Theory]
    [InlineData("NA", "NA", true)]
    [InlineData("ann@mail.com", "ann@mail.com", true)]
    [InlineData("ann@mail.com", "NA", false)]
    public void Coins_are_promised_for_a_login_only_to_who_gets_them(string before, string now, bool isPromised)
    {
        OpenSettings();
        Settings.SetText("PreviousEmailId", before);
        MailAccount.Address = now;
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(isPromised, MapScreen.Instance!.Object.Require("SafeArea/btn-inbox/coins").ActiveInTree);

        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        Assert.Equal(
            isPromised,
            Window.Require<SettingsAccounts>().FriendsButton!.Require("Reward-Panel").ActiveInTree
        );
    }

    [Fact]
    public void A_long_address_ends_where_its_place_does()
    {
        OpenMap(level: 5);
        // It is written once, before the rows have found their places.
        Settings.SetInt(MakersConstants.SocialSwitch, 0);
        MailAccount.Address = new string('w', 90) + "@mail.com";
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        CheckAddress(Window.Require<SettingsAccounts>().EmailText!);
        TapAndWait("btn-account");
        CheckAddress(Window.Require<MailProfileScreen>().EmailText!);

        static void CheckAddress(TextView view)
        {
            Assert.StartsWith("wwwwwwwwww", view.Text, StringComparison.Ordinal);
            Assert.InRange(view.PreferredSize.X * view.SmallestSize / view.FontSize, 0, view.Object.Rect!.Size.X);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_led_to_friends_that_are_switched_off(bool isOn)
    {
        OpenMap(level: 5);
        Settings.SetInt(MakersConstants.SocialSwitch, isOn ? 1 : 0);
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        Assert.Equal(isOn, Window.Require("Window/btn-save").ActiveSelf);
        Assert.Equal(isOn, Window.Require("Window/doors/btn-friends").ActiveSelf);
    }

    [Fact]
    public void Who_is_logged_in_when_the_friends_are_switched_off_can_log_out()
    {
        OpenMap(level: 5);
        Online.Switches.LogsInAs = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(5);

        Settings.SetInt(MakersConstants.SocialSwitch, 0);
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        TapAndWait("btn-friends");
        Assert.Equal("FacebookLogout_Message", Top);

        FacebookManager.Instance.Logout();
        ScreenStack.Instance.GoBack();
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(2);
        Assert.False(Window.Require("Window/doors/btn-friends").ActiveSelf);
        Assert.True(Window.Require("Window/doors/btn-account").ActiveSelf);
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
        ScreenStack.Instance.GoBack();
        Assert.Equal(comesBack ? "SettingsScreen" : "EpisodeScreen", Top);
    }

    [Theory]
    [InlineData("btn-settings", "Settings")]
    [InlineData("btn-help", "HowToPlay")]
    [InlineData("btn-exit", "QuitConfirm-Game")]
    public void The_gear_of_the_map_opens_three_ways(string button, string window)
    {
        OpenMap(level: 5);
        TapAndWait("btn-settings-main");
        TapAndWait(button);
        Stage.Run(0.5f);
        Assert.Equal(window, Top);
        Assert.False(MapScreen.Instance!.Object.Require(ButtonsOfGear).ActiveSelf);
    }

    [Fact]
    public void The_back_key_closes_the_buttons_of_the_gear_before_it_asks_whether_to_leave()
    {
        OpenMap(level: 5);
        TapAndWait("btn-settings-main");
        PressBack();
        Assert.Equal("EpisodeScreen", Top);
        Assert.False(MapScreen.Instance!.Object.Require(ButtonsOfGear).ActiveSelf);
        PressBack();
        Assert.Equal("QuitConfirm-Game", Top);

        void PressBack()
        {
            Stage.Service<InputService>().Back();
            Stage.Run(1);
        }
    }

    [Fact]
    public void The_side_panel_holds_one_screen_and_gives_the_map_back()
    {
        OpenMap(level: 5);
        ServiceSection.ToggleSidePanel(MapScreen.Instance!.Object);
        var panel = MapScreen.Instance.Object.Require("SidePanel").Require<RightSidePanel>();

        Open("settings");
        Assert.Equal(("SettingsScreen", RightSidePanel.Tab.Settings), (Top, panel.OpenTab));
        Open("map");
        Assert.Equal(("MapProgress", RightSidePanel.Tab.Map), (Top, panel.OpenTab));
        Assert.Equal(2, ScreenStack.Instance.OpenScreens.Count);
        Stage.Service<InputService>().Back();
        Stage.Run(1);
        Assert.Equal(("EpisodeScreen", null), (Top, panel.OpenTab));

        // What closes itself, and what leads to another window, closes the panel.
        Open("settings");
        TapAndWait("btn-support");
        Assert.Equal(("SupportScreen", null), (Top, panel.OpenTab));
        Assert.False(GameUIController.Instance.IsSidePanelOpen);

        void Open(string tab)
        {
            panel.OnTabPressed(tab);
            // The map does not light up between two tabs.
            Stage.Step();
            Assert.Equal(1, panel.Shade!.Require<ImageView>().Alpha);
            Stage.Run(1);
        }
    }

    [Fact]
    public void Bought_freedom_from_adverts_comes_back_once()
    {
        const string noAdverts = "com.talmesh.pelloria.removeads";
        OpenSettings();
        Assert.Equal("txt_noInappToRestore", Restore());

        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Online.Current.Services.Purchases.Buy(noAdverts);
        Stage.Run(1);
        // The device has forgotten it.
        Settings.SetInt("removeAds", 0);
        Assert.Equal("txt_restoreSucess", Restore());
        Assert.Equal(1, Settings.GetInt("removeAds"));
        Assert.False(MapScreen.Instance!.Object.Require<RemoveAdsButton>().Button!.ActiveSelf);

        Assert.Equal("txt_noInappToRestore", Restore());
        Online.Switches.Read("fail 1");
        Assert.Equal("txt_restoreError", Restore());

        // The id of the text that the game shows then.
        string Restore()
        {
            TapAndWait("btn-restore");
            Stage.Run(1);
            var message = LocaleManager.Instance.FindTextId(Window.Require<CommonPopup>().ContentText!.Text);
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
            return message;
        }
    }

    /// <summary>Players tell the support a number. It is made from the id that the cloud knows them by.</summary>
    [Fact]
    public void The_players_number_tells_nobody_their_id()
    {
        var far = SupportId.Of("us-west-2:abc-123");
        var near = SupportId.Of("eu:abc-123");
        Assert.Equal((13, 12), (far.Length, near.Length));
        Assert.Equal(near, far[..12]);
        Assert.DoesNotContain("abc", far);
        Assert.Equal("", SupportId.Of(""));
        Assert.Equal("plain", SupportId.Of("plain"));
    }

    private static (bool Sound, bool Music, bool Measured) State =>
        (AudioManager.IsSoundOn, AudioManager.IsMusicOn, ConsentController.AllowsAnalytics);

    /// <summary>Opens the settings from the map, and the map if need be.</summary>
    private void OpenSettings()
    {
        if (!MapScreen.IsLoaded || Top.Length == 0)
            OpenMap(level: 5);
        Until(() => Top == "EpisodeScreen", 5);
        ConsentController.Consent.HasAcceptedTerms = true;
        MapScreen.Instance!.Object.Require<MapWindowButtons>().OpenSettings();
        Stage.Run(1);
    }

    private void TapAndWait(string name)
    {
        Tap(name);
        Stage.Run(1);
    }
}
