using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the two loading screens: a plain one, and one with a tip for the level that begins.</summary>
public partial class GameUIController
{
    public SceneObject? LoadingScreen,
        LoadingHintScreen;

    /// <summary>The plain loading screen hides all windows.</summary>
    internal bool IsLoading => LoadingScreen != null && LoadingScreen.ActiveSelf;

    /// <param name="loadTime">
    /// Seconds until it has gone. 0: it stays until <see cref="HideLoadingHintScreen"/>, which an earlier call may have
    /// planned.
    /// </param>
    /// <param name="fadesIn">Off: it covers everything at once.</param>
    public void ShowLoadingHintScreen(float loadTime, bool fadesIn) =>
        ShowLoading(LoadingHintScreen, loadTime, fadesIn, nameof(HideLoadingHintScreen));

    public void HideLoadingHintScreen() => HideLoading(LoadingHintScreen);

    /// <param name="loadTime">Seconds until it has gone. 0: it stays until <see cref="HideLoadingScreen"/>, which an
    /// earlier call may have planned.</param>
    /// <param name="fadesIn">Off: it covers everything at once.</param>
    public void ShowLoadingScreen(float loadTime, bool fadesIn) =>
        ShowLoading(LoadingScreen, loadTime, fadesIn, nameof(HideLoadingScreen));

    public void HideLoadingScreen() => HideLoading(LoadingScreen);

    private void ShowLoading(SceneObject? screen, float loadTime, bool fadesIn, string hide)
    {
        if (screen == null)
            return;
        screen.SetActive(true);
        screen.Call(nameof(LoadingOverlay.FadeInLoadScreen), fadesIn);
        if (loadTime <= 0)
            return;
        CancelCalls(hide);
        // When the time is over, the screen has already faded out.
        CallLater(hide, loadTime - LoadingOverlay.FadeOutTime);
    }

    private static void HideLoading(SceneObject? screen)
    {
        if (screen != null && screen.ActiveSelf)
            screen.Call(nameof(LoadingOverlay.FadeOutLoadScreen));
    }
}
