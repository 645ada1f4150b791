using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows an advertising clip after some won levels, before the map appears.</summary>
public abstract partial class WonWindow
{
    /// <summary>A clip follows this level, however many levels the player has ended since the last one.</summary>
    protected virtual bool IsAdFixedHere => false;

    protected void ShowAdBetweenLevels()
    {
        var clips = AdMobInterstitial.Instance;
        // Whoever was rescued in this level may just have watched a clip for it.
        var isDue = ClipTurns.TryTakeTurn() && clips.IsAdAvailable() && Win is not { HasBeenRescued: true };
        if (!IsAdFixedHere && !isDue)
            return;
        // The game's time stands still during the clip. If the window didn't go at once, it would be seen to close
        // after the clip.
        if (clips.ShowInterstitial())
            Object.Require<WindowTransition>().RemoveScreen();
    }
}
