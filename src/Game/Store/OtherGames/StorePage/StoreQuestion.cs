using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player wants to leave for the store page of another game, and shows that game's banner.
/// </summary>
public sealed class StoreQuestion : Component
{
    private const float TapDelay = 0.3f;

    public ImageView? BannerImage;

    private Action? openPage;

    /// <param name="banner">The picture's name; null if the game has none.</param>
    /// <param name="openPage">Called if the player agrees.</param>
    internal static void Open(string? banner, Action openPage)
    {
        var window = ScreenStack.Instance.OpenScreen("RedirectionWarningScreen");
        if (window == null)
            return;
        var question = window.Require<StoreQuestion>();
        question.openPage = openPage;
        if (banner is not null)
            question.BannerImage!.Sprite = banner;
    }

    internal static void Open(OtherGame game)
    {
        var games = OtherGamesController.Instance;
        Open(games.Pictures.BannerOf(game), () => games.OpenStore(game));
    }

    public void OnYesPressed() => this.Tap(button: null, nameof(VisitStore), TapDelay);

    public void OnLaterPressed() => this.Tap(button: null, nameof(Close), TapDelay);

    public void VisitStore()
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: false);
            return;
        }

        openPage?.Invoke();
        Close();
    }

    public void Close() => ScreenStack.Instance.Close(Object);
}
