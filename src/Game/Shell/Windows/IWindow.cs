using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a screen or window behaves among the others. Each answers for itself: what always holds stands in its template
/// (<see cref="WindowRules"/>), and its component says the rest through this interface. The defaults are those of any window.
/// <see cref="IBackKeyHandler"/> says whether it may be closed now.
/// </summary>
public interface IWindow
{
    /// <summary>The level below waits while it is open.</summary>
    bool HoldsLevel => false;

    /// <summary>The level is over with it: closing it takes the board away and shows the map.</summary>
    bool EndsLevel => false;

    /// <summary>What the map hears then.</summary>
    MapReturn? Return => null;

    /// <summary>A level was opened from it and takes it away at its end.</summary>
    bool GoesWithLevel => false;

    /// <summary>A window that goes too when it lies directly below.</summary>
    string? TakesBelow => null;

    /// <summary>Above 0: drawn over all windows of a lower order, whatever opens later.</summary>
    int Order => 0;

    /// <summary>What becomes of the banner at the lower edge when it opens over a board, and when it closes.</summary>
    BannerChange BannerWhenOpened => BannerChange.None;

    BannerChange BannerWhenClosed => BannerChange.None;

    /// <summary>Asked of every open screen when the back key is pressed. One that says no has acted itself, or wants to be left alone.</summary>
    bool AllowsBackKey(bool isOnTop) => true;

    /// <summary>Asked of every open screen. False: it locks the layout itself, so shut input need not.</summary>
    bool OrientationFollowsInput => true;

    /// <summary>It is about to be shown.</summary>
    /// <param name="loadTime">Seconds that a loading screen has to cover; none if it opens without one.</param>
    void OnOpening(float? loadTime)
    {
    }

    /// <summary>It is shown, and has not begun to move.</summary>
    void OnOpened()
    {
    }

    /// <summary>It is the one on top.</summary>
    void OnStacked()
    {
    }

    /// <summary>The back key or a button has closed it, and what lay below is on top again.</summary>
    void OnClosed()
    {
    }
}

public enum BannerChange
{
    None,
    Hide,
    Show,
}

/// <summary>The rules of a window, as settings of its template.</summary>
public sealed class WindowRules : Component, IWindow
{
    public enum BackKeyUse
    {
        /// <summary>Closes the window.</summary>
        Closes,

        /// <summary>Does nothing: the window wants an answer.</summary>
        Nothing,

        /// <summary>Does nothing while the map's side panel is open.</summary>
        NothingInSidePanel,

        /// <summary>Asks whether the player wants to leave the game.</summary>
        AsksToQuit,
    }

    public bool HoldsLevel { get; set; }

    public bool EndsLevel { get; set; }

    public bool GoesWithLevel { get; set; }

    [Names(NameOf.Nothing)]
    public string? TakesBelow { get; set; }

    public int Order { get; set; }

    public BannerChange BannerWhenOpened { get; set; }

    public BannerChange BannerWhenClosed { get; set; }

    public BackKeyUse BackKey { get; set; }

    /// <summary>May open the quit window on the way.</summary>
    public bool AllowsBackKey(bool isOnTop)
    {
        if (!isOnTop) return true;
        if (BackKey == BackKeyUse.AsksToQuit) ScreenStack.Instance.OpenScreen(ScreenNames.QuitConfirm);
        return BackKey switch
        {
            BackKeyUse.Closes => true,
            BackKeyUse.NothingInSidePanel => !GameUIController.Instance.IsSidePanelOpen,
            _ => false,
        };
    }
}
