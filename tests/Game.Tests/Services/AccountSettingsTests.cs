/*
 * Opens the settings over the map and checks which buttons, rewards and addresses they show for a
 * given account and switch. Each test sets the stored values first, opens the window and lets the
 * stage run, because the window needs that time to appear and settle. A test that changes an
 * account later closes the window and opens it again before it looks.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>What the settings show of the player's accounts, and their ways to friends.</summary>
public sealed class AccountSettingsTests : SettingsTest
{
    /// <summary>Coins come with the first login. "NA" stands for a player without an address.</summary>
    [Theory]
    [InlineData("NA", "NA", true)]
    [InlineData("ann@mail.com", "ann@mail.com", true)]
    [InlineData("ann@mail.com", "NA", false)]
    public void Coins_are_promised_for_a_login_only_to_who_gets_them(string before, string now, bool isPromised)
    {
        OpenSettings();
        // Changed while the settings are open, so the map beneath must catch up when they close.
        // Only the third case promises nothing: an address is remembered, but none is there now.
        Settings.SetText("PreviousEmailId", before);
        MailAccount.Address = now;
        ScreenStack.Instance.RequestCloseTop();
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
        Settings.SetInt(ServerConstants.SocialSwitch, 0);
        // The window writes the address once, before its rows have found their places.
        MailAccount.Address = new string('w', 90) + "@mail.com";
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        CheckAddress(Window.Require<SettingsAccounts>().EmailText!);
        TapAndWait("btn-account");
        CheckAddress(Window.Require<MailProfileScreen>().EmailText!);

        static void CheckAddress(TextView view)
        {
            Assert.StartsWith("wwwwwwwwww", view.Text, StringComparison.Ordinal);
            // Scales the wanted width down to the smallest letters: 1200 at size 40 is 600 at size
            // 20. That must fit into the view. The check before it makes sure that the address was
            // not simply emptied.
            Assert.InRange(view.PreferredSize.X * view.MinFontSize / view.FontSize, 0, view.Object.Rect!.Size.X);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_led_to_friends_that_are_switched_off(bool isOn)
    {
        OpenMap(level: 5);
        Settings.SetInt(ServerConstants.SocialSwitch, isOn ? 1 : 0);
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        Assert.Equal(isOn, Window.Require("Window/btn-save").ActiveSelf);
        Assert.Equal(isOn, Window.Require("Window/doors/btn-friends").ActiveSelf);
    }

    [Fact]
    public void Who_is_logged_in_when_the_friends_are_switched_off_can_log_out()
    {
        // The login comes while the friends have not been switched off yet, and five seconds give
        // it time to finish.
        OpenMap(level: 5);
        Online.Switches.ForcedLogin = new Person("", "Ann", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(5);

        Settings.SetInt(ServerConstants.SocialSwitch, 0);
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        // The button is still there for who is logged in, and leads to the logout.
        TapAndWait("btn-friends");
        Assert.Equal("FacebookLogout_Message", Top);

        FacebookManager.Instance.Logout();
        ScreenStack.Instance.RequestCloseTop();
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(2);
        // After the logout nothing keeps the friends' button, and the account button is shown.
        Assert.False(Window.Require("Window/doors/btn-friends").ActiveSelf);
        Assert.True(Window.Require("Window/doors/btn-account").ActiveSelf);
    }
}
