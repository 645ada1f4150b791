using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the banner of another game and asks whether the player wants to leave for the store.</summary>
public sealed class RedirectToStorePopup : Component
{
    private const float BannerDelay = 0.02f, Shut = 0.7f, TapDelay = 0.3f;

    public ImageView? BannerImage;
    public TextView? QuestionText;

    public string GameId { get; private set; } = "";

    /// <param name="window">There are two, for different places.</param>
    internal static void Open(string window, string gameId)
    {
        if (ScreenStack.Instance.OpenScreen(window) is { } opened && opened != null) opened.Require<RedirectToStorePopup>().GameId = gameId;
    }

    protected override void OnEnable()
    {
        if (QuestionText != null) QuestionText.Text = LocaleManager.Instance.GetText("txtVisitStoreDesc");
        CallLater(nameof(SetBanner), BannerDelay);
    }

    public void SetBanner()
    {
        var game = OtherGamesController.Instance.ShownGames.Find(one => string.Equals(one.GameId, GameId, StringComparison.OrdinalIgnoreCase));
        if (game is null || BannerImage == null) return;
        BannerImage.Sprite = OtherGamesController.Instance.GetBanner(game.BannerName) ?? "";
    }

    public void OnYesButtonClick() => Tap(nameof(OpenStorePage));

    public void OnLaterButtonClick() => Tap(nameof(OnLaterButton));

    public void OpenStorePage() => OtherGamesController.Instance.RedirectToStore(GameId);

    public void OnLaterButton() => ScreenStack.Instance.Close(Object);

    private void Tap(string action)
    {
        if (OtherGameTaps.Accept(Shut)) CallLater(action, TapDelay);
    }
}

/// <summary>The same question for a game whose banner and package its opener knows.</summary>
public sealed class RedirectionWarningScreen : Component
{
    private const float TapDelay = 0.4f;

    public TextView? QuestionText;
    public ImageView? BannerImage;

    private string banner = "", packageName = "";

    internal static void Open(GameIcon game)
    {
        if (ScreenStack.Instance.OpenScreen(nameof(RedirectionWarningScreen)) is not { } window || window == null) return;
        var question = window.Require<RedirectionWarningScreen>();
        (question.banner, question.packageName) = (game.Banner, game.PackageName);
    }

    protected override void OnStart()
    {
        if (QuestionText != null) QuestionText.Text = LocaleManager.Instance.GetText("txtVisitStoreDesc");
        if (BannerImage != null) BannerImage.Sprite = banner;
    }

    public void OnYesButtonPressed() => Tap(nameof(OnYesButton));

    public void OnLaterButtonPressed() => Tap(nameof(OnLaterButton));

    public void OnYesButton()
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", false);
            return;
        }

        StorePage.Open(packageName);
        OnLaterButton();
    }

    public void OnLaterButton() => ScreenStack.Instance.Close(Object);

    private void Tap(string action)
    {
        if (OtherGameTaps.Accept()) CallLater(action, TapDelay);
    }
}
