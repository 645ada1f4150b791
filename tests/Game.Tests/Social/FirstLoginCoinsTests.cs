using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The coins for the first login are promised until somebody has logged in.</summary>
public sealed class FirstLoginCoinsTests : AccountTest
{
    private const string Nobody = "NA";

    /// <summary>
    /// The player has an account by e-mail, and none with friends yet: the first login with friends would bring coins.
    /// After a logout whoever comes is taken for somebody else, and gets none.
    /// </summary>
    /// <param name="loggedIn">The address of who is logged in by e-mail.</param>
    [Theory]
    [InlineData(Address, true)]
    [InlineData(Nobody, false)]
    public void The_coins_at_the_friends_button_are_there_right_after_a_start_unless_somebody_has_left(
        string loggedIn,
        bool areThere
    )
    {
        OpenMap(level: 5);
        Settings.SetText("UserEmailId", loggedIn);
        Settings.SetText(MailAccount.LastAddressKey, Address);
        StartAgain();
        var coins = MapScreen.Instance!.Object.GetAllInChildren<FirstLoginCoins>();
        Assert.Equal(areThere, coins.Any(one => one.Object.ActiveInTree));
    }

    /// <param name="network">What <see cref="OnlineSwitches"/> does to the login.</param>
    /// <param name="state">The part of the window that is shown.</param>
    /// <param name="coins">The player's coins then.</param>
    [Theory]
    [InlineData("login Ann", "success", CoinsAtStart + CoinsForFirstLogin)]
    [InlineData("offline", "fail", CoinsAtStart)]
    public void The_prompt_says_how_the_login_went(string network, string state, int coins)
    {
        OpenMap(level: 5);
        Online.Switches.Read(network);
        Tap("btn-inbox");
        Stage.Run(1);
        if (Top == "FacebookLogin_Message")
            Press("btn-connect");
        Stage.Run(1);
        Assert.Equal("Facebook-Connection", Top);
        string[] states = ["loading", "success", "fail"];
        Assert.Equal([state], states.Where(name => Window.Require($"Window/{name}").ActiveSelf));
        Assert.Equal(coins, Wallet.Balance);
        var hasNoLogin = coins == CoinsAtStart;
        var text = Window.Require("Window/txt-desc").Require<TextView>().Text;
        var coinsText = Words.Of("txtYouGotFreeCoins", CoinsForFirstLogin);
        if (!hasNoLogin)
            Assert.Equal($"{coinsText} {Words.Of("txt_connect_fb_success_desc")}", text);

        // Coins are promised until somebody has logged in.
        Press("btn-ok");
        Assert.Equal("EpisodeScreen", Top);
        Assert.Equal(hasNoLogin, MapScreen.Instance!.Object.Require("SafeArea/btn-inbox/coins").ActiveSelf);
    }
}
