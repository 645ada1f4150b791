using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player wants to leave for the store page of one of the maker's other games, and shows that game's
/// banner. <see cref="RedirectionWarningScreen"/> asks the same for games that are in no downloaded list.
/// </summary>
public sealed class RedirectToStorePopup : Component
{
    /// <summary>
    /// The two templates of this window: the first is meant for a level, the second for another window.
    /// </summary>
    internal const string OverLevel = "RedirectHouseAdPopup",
        OverWindow = "RedirectionWarningScreenDynamic";

    /// <summary>Seconds after a tap: without input, and until something happens.</summary>
    private const float InputPause = 0.7f,
        TapDelay = 0.3f;

    public ImageView? BannerImage;
    public TextView? QuestionText;

    public string GameId { get; private set; } = "";

    /// <param name="template"><see cref="OverLevel"/> or <see cref="OverWindow"/>.</param>
    internal static void Open(string template, string gameId)
    {
        var window = ScreenStack.Instance.OpenScreen(template);
        if (window != null)
            window.Require<RedirectToStorePopup>().ShowGame(gameId);
    }

    /// <summary>The player has tapped a game: opens the window a moment later, if there is a network.</summary>
    internal static IEnumerator<Wait> OpenAfterTap(string template, string gameId, Action tellOffline)
    {
        yield return Wait.Seconds(TapDelay);
        if (Internet.IsReachable)
            Open(template, gameId);
        else
            tellOffline();
    }

    protected override void OnEnable() => QuestionText!.Text = LocaleManager.Instance.GetText("txtVisitStoreDesc");

    private void ShowGame(string gameId)
    {
        GameId = gameId;
        var games = OtherGamesController.Instance;
        var game = games.ShownGames.Find(one => string.Equals(one.GameId, gameId, StringComparison.OrdinalIgnoreCase));
        if (game is not null)
            BannerImage!.Sprite = games.GetBanner(game.BannerName) ?? "";
    }

    public void OnYesButtonClick() => Tap(nameof(OpenStorePage));

    public void OnLaterButtonClick() => Tap(nameof(OnLaterButton));

    private void Tap(string action)
    {
        if (OtherGameTaps.TryTap(InputPause))
            CallLater(action, TapDelay);
    }

    public void OpenStorePage() => OtherGamesController.Instance.RedirectToStore(GameId);

    public void OnLaterButton() => ScreenStack.Instance.Close(Object);
}
