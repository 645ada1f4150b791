using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Saves everything when the player closes the window. If that fails, the window stays open and shows why. A player who
/// has read that may leave.
/// </summary>
internal sealed class SaveOnExit
{
    /// <summary>
    /// When the player was told that nothing can be saved, in real time; null: not yet, or saving has worked since.
    /// </summary>
    private float? warnedAt;

    /// <summary>Called once a frame.</summary>
    internal void ClearFailureOnceSaved()
    {
        if (!PlayerFiles.Current.HasFailed)
            warnedAt = null;
    }

    /// <summary>Tries to save, and tells the player if that fails.</summary>
    /// <returns>Whether the window may close: all is saved, or the player knows that it can't be.</returns>
    internal bool TrySaveOrWarn()
    {
        if (warnedAt is { } told)
        {
            var hasReadWhy = Clock.RealTime - told > ProgramWindow.TimeToSeeMessage;
            // While another program has the focus, the game stands still, and the player would wait in vain.
            var isStandingStill = Stage.Current.IsPaused;
            return hasReadWhy || isStandingStill;
        }

        if (PlayerFiles.Current.Flush())
            return true;
        if (SaveMonitor.Instance.ShowFailure() is { } message)
            WindowPlanes.LiftAboveAll(message.Object);
        warnedAt = Clock.RealTime;
        return false;
    }
}
