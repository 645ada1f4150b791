using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Invites the player to log in to the friends' network: the first login brings coins, every other one only the friends
/// on the map.
/// </summary>
public class FacebookLoginOffer : Component
{
    private const float TextDelay = 0.1f,
        ConnectDelay = 0.5f,
        CloseDelay = 0.4f;

    /// <summary>Names in the template: a drawn offer in English, and a written one for all other cases.</summary>
    private const string Content = "Facebook-Content/MainContent/",
        DrawnOffer = Content + "free-coins",
        WrittenOffer = Content + "Text-coinsFree-other";

    /// <summary>The number of coins in the text, and how it is marked there.</summary>
    private const string Coins = "+15",
        MarkedCoins = "<color=#FF0505FF><size=50>+15</size></color>";

    protected override void OnEnable() => CallLater(nameof(ChangeText), TextDelay);

    protected override void OnDisable() => Analytics.Instance.LogScreen("facebook_connect");

    public void ChangeText()
    {
        var hasNoGift = Settings.GetInt(FacebookManager.HasLoggedInKey) == 1 || CloudGateway.IsLoggedOutOfMailAccount;
        var isDrawn = LocaleManager.Instance.IsEnglish && !hasNoGift;
        Object.ShowPart(DrawnOffer, isDrawn);
        Object.ShowPart(WrittenOffer, !isDrawn);
        var text = Object.Require(WrittenOffer).Require<TextView>();
        if (hasNoGift)
            text.SetTextById("txt_friendsonmap");
        else if (!text.Text.Contains(MarkedCoins, StringComparison.Ordinal))
            text.Text = text.Text.Replace(Coins, MarkedCoins, StringComparison.Ordinal);
    }

    public void OnConnectButtonPressed(Button button)
    {
        if (!FacebookManager.Instance.IsLoggedIn())
            this.Tap(button, nameof(OnConnectButton), ConnectDelay);
    }

    public void OnConnectButton()
    {
        OnClose();
        LoginGate.AskToLogIn();
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>
/// The same invitation after a won level. The window of that level has shut the input until this one opens.
/// </summary>
public sealed class FacebookLoginAfterLevel : FacebookLoginOffer
{
    protected override void OnStart() => InputController.Instance.DisableInputFor(InputController.StrayTapPause);

    /// <summary>Not reported, unlike the other one.</summary>
    protected override void OnDisable() { }
}
