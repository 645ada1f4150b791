namespace Pelloria.Engine;

/// <summary>An element that is clicked. While the finger is down on it, it looks a little smaller and darker.</summary>
public abstract class Pressable : Control
{
    private const float PressedSize = 0.94f;
    private const float PressedBrightness = 0.88f;

    /// <summary>
    /// Off for elements that show their press in a way of their own, and for backgrounds that close what lies on them
    /// when they are clicked. <see cref="ElementQuery"/> tells buttons from such backgrounds by it: the mouse wheel
    /// reaches a list behind a button.
    /// </summary>
    public bool PressedLook { get; set; } = true;

    /// <summary>
    /// How far it sinks instead, with all that stands on it; its pressed picture has to be less high by as much, so
    /// that the foot stays in place.
    /// </summary>
    public float PressedDepth { get; set; }

    public bool IsPressed { get; private set; }

    /// <summary>The press began here and goes on, also while the finger is beside it.</summary>
    private bool isHeld;

    protected internal abstract void OnClick();

    protected virtual void OnPressedChanged() { }

    protected internal override void OnPress(Touch touch)
    {
        isHeld = true;
        SetPressed(true);
    }

    protected internal override void OnMove(Touch touch)
    {
        if (isHeld)
            SetPressed(IsNear(touch.Position));
    }

    protected internal override void OnRelease(Touch touch, bool inside)
    {
        if (!isHeld)
            return;
        EndPress();
        if (inside)
            OnClick();
    }

    protected internal override void OnCancel() => EndPress();

    protected override void OnDisable() => EndPress();

    private void EndPress()
    {
        isHeld = false;
        SetPressed(false);
    }

    private void SetPressed(bool pressed)
    {
        if (IsPressed == pressed)
            return;
        IsPressed = pressed;
        if (!pressed)
            Object.SetPressedLook(size: 1, brightness: 1, depth: 0);
        else if (PressedDepth > 0)
            Object.SetPressedLook(size: 1, brightness: 1, PressedDepth);
        else if (PressedLook)
            Object.SetPressedLook(PressedSize, PressedBrightness, depth: 0);
        OnPressedChanged();
    }
}
