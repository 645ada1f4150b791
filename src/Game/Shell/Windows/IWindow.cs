using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says how a screen or window behaves among the others that are open. An answer that is always the same can stand in
/// its template, with <see cref="WindowRules"/>; the window's own component gives all others. Each answer that is left
/// out is that of an ordinary window.
/// </summary>
public interface IWindow
{
    // ---- Over a level ----

    /// <summary>The level below waits while this window is open.</summary>
    bool PausesLevel => false;

    /// <summary>When this window closes, the level is over: the board is taken away and the map shown.</summary>
    bool EndsLevel => false;

    /// <summary>For windows with <see cref="EndsLevel"/>: what the map is told when the player is back there.</summary>
    FinishedLevel? ResultForMap => null;

    /// <summary>The level was opened from this window, which stays below the board and is taken away with it.</summary>
    bool ClosesWithLevel => false;

    /// <summary>What becomes of the advertising banner below the board when this window opens.</summary>
    BannerChange BannerWhenOpened => BannerChange.None;

    BannerChange BannerWhenClosed => BannerChange.None;

    // ---- Among other windows ----

    /// <summary>Name of a window that is closed together with this one if it lies directly below.</summary>
    string? CompanionWindow => null;

    /// <summary>Above 0: drawn over all windows of a lower order, whatever opens later.</summary>
    int Order => 0;

    // ---- What the screen is told ----

    /// <summary>It is shown, and has not begun to move.</summary>
    void OnOpened() { }

    /// <summary>It is the one on top now.</summary>
    void OnStacked() { }

    /// <summary>
    /// It has closed: by a button, by the back key or by the game. Not told when it makes room for another window for a
    /// while, when it closes together with the one above it, or when the way back to the map takes it along.
    /// </summary>
    void OnClosed() { }

    /// <summary>
    /// The player has pressed the back key. All open screens are asked; if none objects, the one on top closes as by a
    /// button.
    /// </summary>
    /// <returns>False if the screen on top must stay, as when this screen has used the key itself.</returns>
    bool OnBackKey(bool isOnTop) => true;
}

public enum BannerChange
{
    None,
    Hide,
    Show,
}
