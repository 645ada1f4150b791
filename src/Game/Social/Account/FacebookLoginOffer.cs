using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Invites the player to log in to the friends' network: for coins the first time, later for the friends on the map.</summary>
public class FacebookLoginOffer : Component
{
    private const float TextDelay = 0.1f, ConnectDelay = 0.5f, CloseDelay = 0.4f;
    private const string Content = "Facebook-Content/MainContent/", Offer = Content + "free-coins", OtherOffer = Content + "Text-coinsFree-other";

    /// <summary>What is marked in the offer.</summary>
    private const string Coins = "+15", MarkedCoins = "<color=#FF0505FF><size=50>+15</size></color>";

    protected override void OnEnable() => CallLater(nameof(ChangeText), TextDelay);

    protected override void OnDisable() => Analytics.Instance.LogScreen("facebook_connect");

    public void ChangeText()
    {
        var hasNoGift = Settings.GetInt(FacebookManager.HasLoggedInKey) == 1 || CloudGateway.HasLeftMailAccount;
        var hasPicture = LocaleManager.Instance.IsEnglish && !hasNoGift;
        Object.ShowPart(Offer, hasPicture);
        Object.ShowPart(OtherOffer, !hasPicture);
        var text = Object.Require(OtherOffer).Require<TextView>();
        if (hasNoGift) text.SetTextById("txt_friendsonmap");
        else if (!text.Text.Contains(MarkedCoins, StringComparison.Ordinal)) text.Text = text.Text.Replace(Coins, MarkedCoins, StringComparison.Ordinal);
    }

    public void OnConnectButtonPressed(Button button)
    {
        if (!FacebookManager.Instance.IsLoggedIn()) this.Tap(button, nameof(OnConnectButton), ConnectDelay);
    }

    public void OnConnectButton()
    {
        OnClose();
        LoginGate.AskToLogIn();
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>The same after a won level, which had shut the input until it came.</summary>
public sealed class FacebookLoginAfterLevel : FacebookLoginOffer
{
    protected override void OnStart() => InputController.Instance.DisableInputFor(InputController.StrayTapPause);

    protected override void OnDisable()
    {
    }
}
