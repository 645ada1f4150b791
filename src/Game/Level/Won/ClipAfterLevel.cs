using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows an advertising clip after some levels: when their result closes, and before the map appears.
/// </summary>
internal static class ClipAfterLevel
{
    private static AdMobInterstitial Clips => AdMobInterstitial.Instance;

    /// <summary>Called before the player's newest level: loading a clip takes a while.</summary>
    internal static void Prepare()
    {
        if (Internet.IsReachable)
            Clips.RequestClip();
    }

    /// <param name="window">The result that closes.</param>
    internal static void ShowAfterLoss(SceneObject window)
    {
        // Without a clip, the turn is kept for the next level.
        if (!Clips.IsClipAvailable())
            return;
        if (ClipFrequency.TryTakeTurn())
            Show(window);
    }

    /// <param name="window">The result that closes.</param>
    /// <param name="level">The level that was won.</param>
    internal static void ShowAfterWin(SceneObject window, int level)
    {
        // The turn is used up, whether a clip follows or not.
        var isTurn = ClipFrequency.TryTakeTurn();
        // Whoever was rescued in this level may just have watched a clip for it.
        var hasBeenRescued = LatestWin.Win is { HasBeenRescued: true };
        var isDue = isTurn && !hasBeenRescued && Clips.IsClipAvailable();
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
        if (Clips.TryShowClip())
            window.Require<WindowTransition>().RemoveScreen();
    }
}
