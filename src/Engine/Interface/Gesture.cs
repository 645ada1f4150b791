using System.Numerics;

namespace Pelloria.Engine;

/// <summary>One press on an interface element, from beginning to end.</summary>
/// <param name="chain">The elements under the finger, from the pressed one upward.</param>
internal sealed class Gesture(int pointer, Control[] chain)
{
    /// <summary>Those that may still take a part in it; none once it was cancelled.</summary>
    private Control[] elements = chain;

    internal int Pointer => pointer;

    /// <summary>
    /// The element that takes the press. None if no element does, as when it only stops a list, and none any more once
    /// another element follows the drag or the press is cut short.
    /// </summary>
    internal Control? Pressed { get; set; }

    /// <summary>The element that follows the drag; none before it begins.</summary>
    internal Control? Dragged { get; set; }

    /// <summary>The first element that follows drags in a direction.</summary>
    internal Control? FindDragTarget(Vector2 way) =>
        Array.Find(elements, control =>
            control is { IsActiveAndEnabled: true, Interactable: true } && control.TakesDrag(way)
        );

    /// <summary>A moving list stops under the finger, also when a button in it is pressed.</summary>
    internal void StopScrolling()
    {
        foreach (var view in elements.OfType<ScrollView>())
            view.OnPointerDown();
    }

    /// <summary>The finger no longer holds the lists: they may move again.</summary>
    internal void ReleaseScrolling()
    {
        foreach (var view in elements.OfType<ScrollView>())
            view.OnPointerUp();
    }

    /// <summary>
    /// Lets all elements go, though the pointer is still down. The gesture goes on to take its moves, which lead
    /// nowhere.
    /// </summary>
    internal void Cancel()
    {
        CancelPress();
        CancelDrag();
        ReleaseScrolling();
        elements = [];
    }

    internal void CancelPress()
    {
        if (Pressed is { IsActiveAndEnabled: true } pressed)
            pressed.RunGuarded(pressed.OnCancel, nameof(Control.OnCancel));
        Pressed = null;
    }

    private void CancelDrag()
    {
        if (Dragged is { IsActiveAndEnabled: true } dragged)
            dragged.RunGuarded(dragged.OnCancel, nameof(Control.OnCancel));
        Dragged = null;
    }
}
