using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a window come and go. It starts the prepared tweens of the window and its parts: those with the id "0" when it
/// opens, those with "1" when it closes. Then the window is destroyed, or hidden if it is used again.
/// <see cref="ScreenStack"/> calls this.
/// </summary>
public sealed class WindowTransition : Component
{
    /// <summary>Ids of the prepared tweens that templates give to the parts of a window.</summary>
    internal const string Opening = "0",
        Closing = "1";

    public bool AnimatesOnOpen = true;
    public bool AnimatesOnClose;
    public bool IsRemovedOnClose = true;

    /// <summary>Moves the window back to the middle of its canvas, for the next time.</summary>
    public bool IsResetOnClose = true;

    /// <summary>Seconds from the call to close until the window is gone: enough for its tweens.</summary>
    public float CloseDelay = 0.4f;

    public bool PlaysSound = true;

    public void Open()
    {
        // Opened again while it was still closing: it must not vanish under the player's finger.
        CancelCalls(nameof(RemoveScreen));
        if (!AnimatesOnOpen)
            return;
        foreach (var tween in Object.GetAllInChildren<PreparedTween>())
            if (tween.Id == Opening)
                tween.Restart();

        if (PlaysSound)
            GameUIController.Instance.PlayPopupSound();
    }

    public void Close()
    {
        if (AnimatesOnClose)
            StartClosingTweens();
        CancelCalls(nameof(RemoveScreen));
        CallLater(nameof(RemoveScreen), CloseDelay);
    }

    /// <summary>Plays the closing only: the window can no longer be seen, but is still there.</summary>
    internal void StartClosingTweens() => Tween.RestartAll(Object, Closing);

    public void RemoveScreen()
    {
        if (IsResetOnClose)
            Object.AnchoredPosition = Vector2.Zero;
        if (IsRemovedOnClose)
            Destroy(Object);
        else
            Object.SetActive(false);
    }
}
