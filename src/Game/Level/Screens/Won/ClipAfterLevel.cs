using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows an advertising clip after some levels: when their result closes, and before the map appears.
/// </summary>
internal static class ClipAfterLevel
{
    private static AdMobInterstitial Clips => AdMobInterstitial.Instance;

    /// <param name="window">The result that closes.</param>
    internal static void ShowAfterLoss(SceneObject window)
    {
        // If there is no clip to show, the turn is not used up.
        if (Clips.IsAdAvailable() && ClipTurns.TryTakeTurn())
            Show(window);
    }

    /// <inheritdoc cref="ShowAfterLoss"/>
    internal static void ShowAfterWin(SceneObject window, int level)
    {
        // Whoever was rescued in this level may just have watched a clip for it. The turn is used up all the same.
        var isDue = ClipTurns.TryTakeTurn() && Clips.IsAdAvailable() && NewestWin.Level is not { HasBeenRescued: true };
        if (isDue || IsFixedAfter(level))
            Show(window);
    }

    /// <summary>
    /// New players see a clip after certain levels, however many they have ended since the last one, until they are
    /// asked for their first review.
    /// </summary>
    private static bool IsFixedAfter(int level)
    {
        var remote = FirebaseController.Instance.Config;
        return level + 1 < remote.FirstReviewLevel && remote.AdLevelsBeforeReview.Contains(level);
    }

    private static void Show(SceneObject window)
    {
        // The game's time stands still during the clip. If the window didn't go at once, it would be seen to close
        // after the clip.
        if (Clips.ShowInterstitial())
            window.Require<WindowTransition>().RemoveScreen();
    }
}
