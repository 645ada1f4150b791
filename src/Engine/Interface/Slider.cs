using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A value set by a handle that moves along the element's rectangle. A change made in code is told too.
/// </summary>
public class Slider : Control
{
    private float value;

    /// <summary>How far beside its middle the handle is held, as a share of the way.</summary>
    private float grip;

    /// <summary>Its least value is 0.</summary>
    public float Max { get; set; } = 1;

    public bool WholeNumbers { get; set; }

    /// <summary>A child that follows the value; its anchors are set.</summary>
    public SceneObject? Handle { get; set; }

    /// <summary>A child that reaches from the beginning to the value; its anchors are set.</summary>
    public SceneObject? Bar { get; set; }

    /// <summary>Methods to call on a change; they may take the value or the slider.</summary>
    public List<MethodBinding> Change { get; set; } = [];

    public event Action<Slider>? Changed;

    public float Value
    {
        get => value;
        set
        {
            var next = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, 0, Math.Max(0, Max));
            if (next == this.value)
                return;
            this.value = next;
            ShowValue();
            if (!ReportsChanges)
                return;
            Listeners.Call(Changed, this);
            MethodBinding.CallAll(Change, from: this, next, this);
        }
    }

    private float Share => Max > 0 ? Math.Clamp(value / Max, 0, 1) : 0;

    protected override void OnCreate() => ShowValue();

    protected internal override bool TakesDrag(Vector2 way) => MathF.Abs(way.X) >= MathF.Abs(way.Y);

    protected internal override void OnPress(Touch touch)
    {
        var besideHandle = ShareAt(touch) - Share;
        var isOnHandle = MathF.Abs(besideHandle) <= HalfHandle;
        grip = isOnHandle ? besideHandle : 0;
        // A press beside the handle calls it there.
        if (!isOnHandle)
            Follow(touch);
    }

    /// <summary>Half the width of the handle, as a share of the way.</summary>
    private float HalfHandle
    {
        get
        {
            if (Handle == null || Handle.Rect is not { } handle || Object.Rect is not { } way)
                return 0;
            return handle.Size.X / way.Size.X / 2;
        }
    }

    protected internal override void OnMove(Touch touch) => Follow(touch);

    private void Follow(Touch touch) => Value = Max * Math.Clamp(ShareAt(touch) - grip, 0, 1);

    private float ShareAt(Touch touch)
    {
        if (Object.Rect is not { } rect)
            return Share;
        return (PositionOn(Object, touch).X - rect.Min.X) / MathF.Max(rect.Size.X, 1e-3f);
    }

    private void ShowValue()
    {
        var place = new Vector2(Share, 0.5f);
        if (Handle != null && Handle.Rect is { } handle)
        {
            handle.AnchorMin = place;
            handle.AnchorMax = place;
        }

        if (Bar == null || Bar.Rect is not { } bar)
            return;
        bar.AnchorMin = Vector2.Zero;
        bar.AnchorMax = new Vector2(Share, 1);
        bar.OffsetMin = Vector2.Zero;
        bar.OffsetMax = Vector2.Zero;
    }
}
