using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Invites the player to log in to the friends' network: the first login brings coins if it is with a new account,
/// every other one only the friends on the map.
/// </summary>
public sealed class FacebookLoginOffer : Component
{
    private const float TextDelay = 0.1f,
        ConnectDelay = 0.5f,
        CloseDelay = 0.4f;

    /// <summary>
    /// Names in the template. In English the offer of coins is a picture with a number; all else is written as text.
    /// </summary>
    private const string Content = "Facebook-Content/MainContent/",
        PictureOffer = Content + "free-coins",
        WrittenOffer = Content + "Text-coinsFree-other";

    /// <summary>Set by the template of the invitation that follows a won level.</summary>
    public bool IsAfterLevel;

    /// <summary>The number of coins, as it stands in the text.</summary>
    private static string LargeRedCoins => $"<color=#FF0505FF><size=50>{FirstLoginGift.PromisedCoins}</size></color>";

    private static bool BringsCoins => !SocialAccount.HasAnybodyLoggedIn && !MailAccount.IsLoggedOut;

    protected override void OnStart()
    {
        // The result of the level may have disabled the input for longer: this lets it open sooner.
        if (IsAfterLevel)
            InputController.Instance.DisableInputFor(InputController.StrayTapPause);
    }

    protected override void OnEnable() => CallLater(nameof(ShowOffer), TextDelay);

    protected override void OnDisable()
    {
        if (!IsAfterLevel)
            Analytics.Instance.LogScreen("facebook_connect");
    }

    private void ShowOffer()
    {
        var bringsCoins = BringsCoins;
        var showsPicture = LocaleManager.Instance.IsEnglish && bringsCoins;
        Object.ShowPart(PictureOffer, showsPicture);
        Object.ShowPart(WrittenOffer, !showsPicture);
        Object.Require(PictureOffer + "/number").Require<TextView>().Text = FirstLoginGift.PromisedCoins;

        var text = Object.Require(WrittenOffer).Require<TextView>();
        if (bringsCoins)
            text.SetFormattedTextById("txt_connectCoins", LargeRedCoins);
        else
            text.SetTextById("txt_friendsonmap");
    }

    public void OnConnectButtonPressed(Button button)
    {
        if (!FacebookManager.Instance.IsLoggedIn())
            this.Tap(button, nameof(CloseAndLogIn), ConnectDelay);
    }

    public void CloseAndLogIn()
    {
        OnClose();
        LoginGate.OpenLogin();
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
