using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says how a screen or window behaves among the others that are open. What always holds is set in its template, with
/// <see cref="WindowRules"/>; what depends on the moment is answered by the window's own component. Each answer that is
/// left out is that of an ordinary window.
/// </summary>
public interface IWindow
{
    /// <summary>The level below waits while this window is open.</summary>
    bool HoldsLevel => false;

    /// <summary>When this window closes, the level is over: the board is taken away and the map shown.</summary>
    bool EndsLevel => false;

    /// <summary>For windows with <see cref="EndsLevel"/>: what the map is told when the player is back there.</summary>
    MapReturn? Return => null;

    /// <summary>The level was opened from this window, which stays below the board and is taken away with it.</summary>
    bool GoesWithLevel => false;

    /// <summary>Name of a window that is closed together with this one if it lies directly below.</summary>
    string? TakesBelow => null;

    /// <summary>Above 0: drawn over all windows of a lower order, whatever opens later.</summary>
    int Order => 0;

    /// <summary>
    /// What becomes of the banner at the lower edge when this window opens over a board, and when it closes.
    /// </summary>
    BannerChange BannerWhenOpened => BannerChange.None;

    BannerChange BannerWhenClosed => BannerChange.None;

    /// <summary>
    /// The player has pressed the back key. Every open screen is told, before the one on top is asked to close, as by
    /// any button (<see cref="IBackKeyHandler"/>).
    /// </summary>
    /// <returns>Whether the screen on top may be closed. False from a screen that has acted itself, or wants no change
    /// now.</returns>
    bool OnBackKey(bool isOnTop) => true;

    /// <summary>The screen is about to be shown.</summary>
    /// <param name="loadTime">Seconds that a loading screen has to cover; null if it opens without one.</param>
    void OnOpening(float? loadTime) { }

    /// <summary>The screen is shown, and has not begun to move.</summary>
    void OnOpened() { }

    /// <summary>The screen is the one on top now.</summary>
    void OnStacked() { }

    /// <summary>The back key or a button has closed it, and what lay below is on top again.</summary>
    void OnClosed() { }
}

public enum BannerChange
{
    None,
    Hide,
    Show,
}
