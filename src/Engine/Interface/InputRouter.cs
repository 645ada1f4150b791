using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Routes presses, drags and the mouse wheel to the interface elements that they are for.
/// </summary>
internal sealed class InputRouter(Stage stage)
{
    // Fingers tremble: a press counts as a drag after this share of the window's shorter side, and in small windows
    // after so many pixels.
    private const float DragStart = 0.015f;
    private const float MinDragPixels = 10;

    private readonly List<Gesture> gestures = [];

    internal SceneObject? LastPressed { get; private set; }

    /// <summary>A press on a text field leads the keyboard there, and one elsewhere ends the typing.</summary>
    internal TextFocus Typing { get; } = new();

    /// <summary>The list that hangs open; the next press beside it only closes it.</summary>
    internal DropDown? OpenDropDown { get; set; }

    /// <returns>Whether the interface takes the press, so that the game does not hear of it.</returns>
    internal bool Press(Touch touch)
    {
        var hit = ElementQuery.Find(stage, touch.Position);
        if (OpenDropDown != null && !OpenDropDown.Contains(hit))
        {
            OpenDropDown.Close();
            // No element takes part in this press, but the game must not hear of its moves and its end either.
            gestures.Add(new Gesture(touch.Pointer, chain: []));
            return true;
        }

        var chain = ChainFrom(hit);
        // Nobody aims at what comes by under the finger: the press only stops the list.
        var isListRunning = Array.Exists(chain, control => control is ScrollView { IsRunning: true });
        var pressed = isListRunning ? null : FindPressTarget(chain);
        Typing.Set(pressed as InputField);
        if (chain.Length == 0)
            return false;

        var gesture = new Gesture(touch.Pointer, chain) { Pressed = pressed };
        gestures.Add(gesture);
        LastPressed = chain[0].Object;
        gesture.StopScrolling();
        if (pressed is { Interactable: true })
            pressed.Notify(pressed.OnPress, touch);
        return true;
    }

    internal bool Move(Touch touch)
    {
        if (Find(touch.Pointer) is not { } gesture)
            return false;
        if (touch.IsCancelled)
            return true;
        if (gesture.Pressed is { IsActiveAndEnabled: true, Interactable: true } pressed)
            pressed.Notify(pressed.OnMove, touch);
        if (gesture.Dragged is null)
            TryStartDrag(gesture, touch);
        if (gesture.Dragged is { IsActiveAndEnabled: true } dragged)
            dragged.Notify(dragged.OnDrag, touch);
        return true;
    }

    private void TryStartDrag(Gesture gesture, Touch touch)
    {
        var way = touch.Position - touch.Start;
        var shorterSide = Math.Min(stage.View.Pixels.X, stage.View.Pixels.Y);
        if (way.Length() < Math.Max(DragStart * shorterSide, MinDragPixels))
            return;
        // If no element follows drags in this direction, one that follows drags at right angles to it takes this one.
        var atRightAngles = new Vector2(way.Y, way.X);
        var follower = gesture.FindDragTarget(way) ?? gesture.FindDragTarget(atRightAngles);
        if (follower is null)
            return;
        if (!ReferenceEquals(follower, gesture.Pressed))
            gesture.CancelPress();
        gesture.Dragged = follower;
        follower.Notify(follower.OnDragStart, touch);
    }

    internal bool Release(Touch touch)
    {
        if (Find(touch.Pointer) is not { } gesture)
            return false;
        gestures.Remove(gesture);
        gesture.ReleaseScrolling();
        if (touch.IsCancelled)
            gesture.CancelPress();
        if (gesture.Dragged is { IsActiveAndEnabled: true } dragged)
            dragged.Notify(dragged.OnDragEnd, touch);
        if (gesture.Pressed is { IsActiveAndEnabled: true, Interactable: true } pressed)
            pressed.NotifyOfRelease(touch);
        return true;
    }

    /// <summary>The elements let go; what is still down does nothing until it is released.</summary>
    internal void CancelAll()
    {
        foreach (var gesture in gestures.ToArray())
            gesture.Cancel();

        Typing.Set(null);
        if (OpenDropDown != null)
            OpenDropDown.Close();
    }

    /// <summary>
    /// The mouse wheel moves the list under the pointer, also one below the buttons that hang over it.
    /// </summary>
    internal void Wheel(Vector2 pixel, float notches)
    {
        if (!TryScroll(ElementQuery.Find(stage, pixel), notches))
            TryScroll(ElementQuery.Find(stage, pixel, throughButtons: true), notches);
    }

    private static bool TryScroll(SceneObject? hit, float notches) =>
        Array.Exists(ChainFrom(hit), control =>
            control is ScrollView { Interactable: true } view && view.Wheel(notches)
        );

    /// <returns>Whether the back key closed a list or ended the typing, and did nothing else.</returns>
    internal bool TryHandleBackKey()
    {
        if (OpenDropDown == null)
            return Typing.TryLeave();
        OpenDropDown.Close();
        return true;
    }

    private Gesture? Find(int pointer) => gestures.Find(gesture => gesture.Pointer == pointer);

    /// <summary>Who would take a press there.</summary>
    internal static Control? FindPressTarget(Stage stage, Vector2 pixel) =>
        FindPressTarget(ChainFrom(ElementQuery.Find(stage, pixel)));

    private static Control? FindPressTarget(Control[] chain) => Array.Find(chain, control => control.TakesPress);

    /// <summary>The elements that may take a press on an object: its own, and those of the objects above it.</summary>
    private static Control[] ChainFrom(SceneObject? hit)
    {
        List<Control> chain = [];
        for (var on = hit; on is not null; on = on.Parent)
            foreach (var component in on.ComponentList)
                if (component is Control { IsActiveAndEnabled: true } control)
                    chain.Add(control);
        return [.. chain];
    }
}
