namespace Pelloria.Engine;

/// <summary>An element that is clicked. While pressed it looks a little smaller and darker.</summary>
public abstract class Pressable : Control
{
    private const float PressedSize = 0.94f;
    private const float PressedShade = 0.88f;

    /// <summary>Off for elements that show their press in a way of their own.</summary>
    public bool PressedLook { get; set; } = true;

    public bool IsPressed { get; private set; }

    protected internal abstract void OnClick();

    protected virtual void OnPressedChanged()
    {
    }

    protected internal override void OnPress(Touch touch) => SetPressed(true);

    protected internal override void OnRelease(Touch touch, bool inside)
    {
        if (!IsPressed) return;
        SetPressed(false);
        if (inside) OnClick();
    }

    protected internal override void OnCancel() => SetPressed(false);

    protected override void OnDisable() => SetPressed(false);

    private void SetPressed(bool pressed)
    {
        if (IsPressed == pressed) return;
        IsPressed = pressed;
        if (PressedLook || !pressed) Object.SetPressedLook(pressed ? PressedSize : 1, pressed ? PressedShade : 1);
        OnPressedChanged();
    }
}
