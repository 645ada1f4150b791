using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// Base of tests in the windows of accounts with an e-mail address. They press buttons and type as a player does.
/// </summary>
public abstract class AccountTest : WindowPlayTest
{
    protected const int CoinsAtStart = 20,
        CoinsForFirstLogin = FirstLoginGift.Coins;

    protected const string Address = "ann@mail.com",
        Password = "7Zebras in a row",
        NewPassword = "8Lions in a lake";

    protected void SignUp(string address)
    {
        OpenAccount();
        Press("btn-signup");
        Type("field-email", address);
        Type("field-password", Password);
        Type("field-again", Password);
        Press("btn-signup");
    }

    /// <summary>Presses the button for the login. What comes of it is seen in the window on top.</summary>
    protected void LogIn(string address, string password)
    {
        OpenAccount();
        Type("field-email", address);
        Type("field-password", password);
        Press("btn-login");
    }

    /// <summary>The player follows the link in the newest letter, by which the address is confirmed.</summary>
    protected static void FollowLink() =>
        Assert.True(Online.Current.Services.Mail.Follow(Online.Current.World.Letters.All()[0].Link).Result);

    protected void OpenAccount()
    {
        if (Top != "SettingsScreen")
            ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        Press("btn-account");
    }

    protected void Press(string button)
    {
        Until(() => InputController.IsInputEnabled, 20);
        Tap(button);
        Stage.Run(2);
    }

    protected static InputField Field(string name) =>
        Window.Require($"Window/MainContent/{name}").Require<InputField>();

    protected static void Type(string field, string text) => Field(field).Text = text;
}
