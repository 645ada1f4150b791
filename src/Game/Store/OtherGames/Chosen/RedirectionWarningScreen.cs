/*
 * Opens the window for one game and hands it the banner and package name, which OnStart and
 * OnYesButton read later. Both buttons go through Tap, which runs the matching action by its name
 * after a delay, if OtherGameTaps.TryTap lets the tap through. Either answer ends in closing the
 * window, except a yes without a network.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player wants to leave the game for the store page of another game.
/// </summary>
public sealed class RedirectionWarningScreen : Component
{
    private const float TapDelay = 0.4f;

    public TextView? QuestionText;
    public ImageView? BannerImage;

    private string banner = "",
        packageName = "";

    internal static void Open(GameIcon game)
    {
        var window = ScreenStack.Instance.OpenScreen(nameof(RedirectionWarningScreen));
        if (window == null)
            return;
        var question = window.Require<RedirectionWarningScreen>();
        question.banner = game.Banner;
        question.packageName = game.PackageName;
    }

    protected override void OnStart()
    {
        QuestionText!.Text = LocaleManager.Instance.GetText("txtVisitStoreDesc");
        BannerImage!.Sprite = banner;
    }

    public void OnYesButtonPressed() => Tap(nameof(OnYesButton));

    public void OnLaterButtonPressed() => Tap(nameof(OnLaterButton));

    private void Tap(string action)
    {
        if (OtherGameTaps.TryTap())
            CallLater(action, TapDelay);
    }

    public void OnYesButton()
    {
        // The window stays open here, so the player can answer again once there is a network.
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: false);
            return;
        }

        StorePage.Open(packageName);
        OnLaterButton();
    }

    public void OnLaterButton() => ScreenStack.Instance.Close(Object);
}
