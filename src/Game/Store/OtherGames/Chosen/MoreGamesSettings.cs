/*
 * Taps on a game's icon or on the button for more games must first be accepted by OtherGameTaps,
 * and open a window only after a delay. An icon's tap keeps the matching details in
 * currentSelectedData, from which the delayed call fills a RedirectionWarningScreen.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A few of our other games in the settings, before the catalogue with all of them has come.</summary>
public sealed class MoreGamesSettings : Component
{
    private const float Shut = 0.7f, TapDelay = 0.3f;

    public MoreAppsDetails? currentSelectedData { get; private set; }

    public void OnGameIconClick(string game)
    {
        if (!OtherGameTaps.Accept(Shut)) return;
        if (Object.GetAllBelow<MoreAppsDetails>().Find(one => one.appName == game) is { } found) currentSelectedData = found;
        CallLater(nameof(OpenClickedBannerURL), TapDelay);
    }

    public void OpenClickedBannerURL()
    {
        // The choice is checked before the window is spawned, so no empty question appears while
        // no game is chosen.
        if (currentSelectedData == null || StackManager.instance.SpawnUIScreen(nameof(RedirectionWarningScreen)) is not { } window || window == null) return;
        var question = window.Require<RedirectionWarningScreen>();
        (question.ImgToSet, question.URLToRedirect) = (currentSelectedData.Banner, currentSelectedData.googleUrl);
    }

    public void OnMoreGamesClick()
    {
        if (OtherGameTaps.Accept(Shut)) CallLater(nameof(OnMoreGames), Constants.MethodInvokeDelay);
    }

    /// <summary>
    /// The catalogue's name is read when the delay is over, not at the tap.
    /// </summary>
    public void OnMoreGames() => StackManager.instance.SpawnUIScreen(SpotAdController.instance.CatalogueName);
}
