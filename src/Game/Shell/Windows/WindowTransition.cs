using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a window comes and goes. Prepared tweens below it with the id "0" open it, those with "1" close it. After
/// closing it is destroyed, or hidden when it is to be used again. It never touches the stack of screens.
/// </summary>
public sealed class WindowTransition : Component
{
    /// <summary>Ids of the prepared tweens that templates give to the parts of a window.</summary>
    internal const string Opening = "0", Closing = "1";

    public bool AnimatesOnOpen = true;
    public bool AnimatesOnClose;
    public bool IsRemovedOnClose = true;
    public bool IsResetOnClose = true;
    public float CloseDelay = 0.4f;
    public bool PlaysSound = true;

    public void Open()
    {
        // Opened again while it was still going: it must not vanish under the player's finger.
        CancelCalls(nameof(RemoveScreen));
        if (!AnimatesOnOpen) return;
        foreach (var tween in Object.GetAllBelow<PreparedTween>())
        {
            if (tween.Id == Opening) tween.Restart();
        }

        if (PlaysSound) GameUIController.Instance.PlayPopupSound();
    }

    public void Close()
    {
        if (AnimatesOnClose) ShrinkAway();
        CancelCalls(nameof(RemoveScreen));
        CallLater(nameof(RemoveScreen), CloseDelay);
    }

    /// <summary>It is no longer seen, but stays.</summary>
    internal void ShrinkAway() => Tween.RestartAll(Object, Closing);

    public void RemoveScreen()
    {
        if (IsResetOnClose) Object.AnchoredPosition = Vector2.Zero;
        if (IsRemovedOnClose) Destroy(Object);
        else Object.SetActive(false);
    }
}
