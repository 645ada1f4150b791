using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says how a window behaves among the others, as settings of its template. <see cref="IWindow"/> explains each of
/// them.
/// </summary>
public sealed class WindowRules : Component, IWindow
{
    /// <summary>What the back key does while the window is on top.</summary>
    public enum BackKeyUse
    {
        /// <summary>Closes the window.</summary>
        Closes,

        /// <summary>Does nothing: the window wants an answer.</summary>
        Nothing,

        /// <summary>Does nothing while the map's side panel is open, and closes the window otherwise.</summary>
        NothingInSidePanel,

        /// <summary>Asks whether the player wants to leave the game.</summary>
        AsksToQuit,
    }

    public bool PausesLevel { get; set; }

    public bool EndsLevel { get; set; }

    public bool ClosesWithLevel { get; set; }

    [Names(NameOf.Nothing)]
    public string? CompanionWindow { get; set; }

    public int Order { get; set; }

    public BannerChange BannerWhenOpened { get; set; }

    public BannerChange BannerWhenClosed { get; set; }

    public BackKeyUse BackKey { get; set; }

    public bool OnBackKey(bool isOnTop)
    {
        if (!isOnTop)
            return true;
        switch (BackKey)
        {
            case BackKeyUse.Closes:
                return true;
            case BackKeyUse.NothingInSidePanel:
                return !RightSidePanel.IsAnyOpen;
            case BackKeyUse.AsksToQuit:
                ScreenStack.Instance.OpenScreen(ScreenNames.QuitGame);
                return false;
            default:
                return false;
        }
    }
}
