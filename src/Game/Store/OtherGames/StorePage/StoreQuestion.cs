using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player wants to leave for the store page of another game, and shows that game's banner.
/// </summary>
public sealed class StoreQuestion : Component
{
    private const float TapDelay = 0.3f;

    public ImageView? BannerImage;

    /// <summary>Called if the player agrees.</summary>
    private Action? onYes;

    /// <summary>Asks after a tap on a picture of the game. The question stays open after a "Yes".</summary>
    internal static void Open(OtherGame game)
    {
        var games = OtherGamesController.Instance;
        if (Open(games.Pictures.BannerOf(game)) is { } question)
            question.onYes = () => games.OpenStore(game);
    }

    /// <summary>Asks in the settings. There the question closes with either answer.</summary>
    /// <param name="banner">The picture's name; null if the game has none.</param>
    internal static void OpenInSettings(string? banner, string package)
    {
        if (Open(banner) is not { } question)
            return;
        question.onYes = () =>
        {
            StorePage.Open(package);
            question.Close();
        };
    }

    private static StoreQuestion? Open(string? banner)
    {
        var window = ScreenStack.Instance.OpenScreen("RedirectionWarningScreen");
        if (window == null)
            return null;
        var question = window.Require<StoreQuestion>();
        if (banner is not null)
            question.BannerImage!.Sprite = banner;
        return question;
    }

    public void OnYesPressed() => this.Tap(button: null, nameof(VisitStore), TapDelay);

    public void OnLaterPressed() => this.Tap(button: null, nameof(Close), TapDelay);

    public void VisitStore()
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
            return;
        }

        onYes?.Invoke();
    }

    public void Close() => ScreenStack.Instance.Close(Object);
}
