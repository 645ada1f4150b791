using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the banner of another game and asks whether the player wants to leave for the store.</summary>
public sealed class RedirectToStorePopup : Component
{
    private const float BannerDelay = 0.02f, Shut = 0.7f, TapDelay = 0.3f;

    public ImageView? bannerImage;
    public TextView? txtredirect;

    /// <summary>Set by who opens it.</summary>
    public string GameId = "";

    protected override void OnEnable()
    {
        if (txtredirect != null) txtredirect.Text = LocaleManager.instance.GetTextFromID("txtVisitStoreDesc");
        CallLater(nameof(SetBanner), BannerDelay);
    }

    public void SetBanner()
    {
        var game = SpotAdController.instance.ParentGameList.Find(one => string.Equals(one.GameId, GameId, StringComparison.OrdinalIgnoreCase));
        if (game is null || bannerImage == null) return;
        bannerImage.Sprite = SpotAdController.instance.LoadSpotAdBanner(game.BannerName) ?? "";
    }

    public void OnYesButtonClick() => Tap(nameof(OpenClickedBannerURL));

    public void OnLaterButtonClick() => Tap(nameof(OnLaterButton));

    public void OpenClickedBannerURL() => SpotAdController.instance.RedirectToStore(GameId);

    public void OnLaterButton() => StackManager.instance.Close(Object);

    private void Tap(string action)
    {
        if (OtherGameTaps.Accept(Shut)) CallLater(action, TapDelay);
    }
}

/// <summary>The same question for a game whose banner and package its opener knows.</summary>
public sealed class RedirectionWarningScreen : Component
{
    private const float TapDelay = 0.4f;

    public TextView? TxtDesc;
    public ImageView? BannerImage;

    /// <summary>Set by who opens it: a picture, and the game's package.</summary>
    public string ImgToSet = "", URLToRedirect = "";

    protected override void OnStart()
    {
        if (TxtDesc != null) TxtDesc.Text = LocaleManager.instance.GetTextFromID("txtVisitStoreDesc");
        if (BannerImage != null) BannerImage.Sprite = ImgToSet;
    }

    public void OnYesButtonPressed() => Tap(nameof(OnYesButton));

    public void OnLaterButtonPressed() => Tap(nameof(OnLaterButton));

    public void OnYesButton()
    {
        if (!Internet.IsReachable)
        {
            StackManager.instance.ShowMessage("txt_error", "msg_internet", false);
            return;
        }

        StorePage.Open(URLToRedirect);
        OnLaterButton();
    }

    public void OnLaterButton() => StackManager.instance.Close(Object);

    private void Tap(string action)
    {
        if (OtherGameTaps.Accept()) CallLater(action, TapDelay);
    }
}
