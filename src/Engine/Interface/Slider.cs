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

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    public bool WholeNumbers { get; set; }

    public bool Vertical { get; set; }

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
            var next = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Math.Max(Min, Max));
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

    private float Share => Max > Min ? Math.Clamp((value - Min) / (Max - Min), 0, 1) : 0;

    protected override void OnCreate() => ShowValue();

    protected internal override bool TakesDrag(Vector2 way)
    {
        var isUpright = MathF.Abs(way.Y) > MathF.Abs(way.X);
        return isUpright == Vertical;
    }

    protected internal override void OnPress(Touch touch)
    {
        var besideHandle = ShareAt(touch) - Share;
        var isOnHandle = MathF.Abs(besideHandle) <= HalfHandle;
        grip = isOnHandle ? besideHandle : 0;
        // A press beside the handle calls it there.
        if (!isOnHandle)
            Follow(touch);
    }

    /// <summary>Half the size of the handle, as a share of the way.</summary>
    private float HalfHandle
    {
        get
        {
            if (Handle == null || Handle.Rect is not { } handle || Object.Rect is not { } way)
                return 0;
            var share = handle.Size / way.Size / 2;
            return Vertical ? share.Y : share.X;
        }
    }

    protected internal override void OnMove(Touch touch) => Follow(touch);

    private void Follow(Touch touch) => Value = Min + (Max - Min) * Math.Clamp(ShareAt(touch) - grip, 0, 1);

    private float ShareAt(Touch touch)
    {
        if (Object.Rect is not { } rect)
            return Share;
        var share = (PositionOn(Object, touch) - rect.Min) / Vector2.Max(rect.Size, new Vector2(1e-3f));
        return Vertical ? share.Y : share.X;
    }

    private void ShowValue()
    {
        var place = Vertical ? new Vector2(0.5f, Share) : new Vector2(Share, 0.5f);
        if (Handle != null && Handle.Rect is { } handle)
        {
            handle.AnchorMin = place;
            handle.AnchorMax = place;
        }

        if (Bar == null || Bar.Rect is not { } bar)
            return;
        bar.AnchorMin = Vector2.Zero;
        bar.AnchorMax = Vertical ? new Vector2(1, Share) : new Vector2(Share, 1);
        bar.OffsetMin = Vector2.Zero;
        bar.OffsetMax = Vector2.Zero;
    }
}
