using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Moves its content under the finger and lets it run out. Beyond its edges the content gives way less and less, and
/// springs back. What is seen of it is the rectangle of the content's parent; a <see cref="ClipArea"/> there cuts off
/// the rest.
/// </summary>
public class ScrollView : Control
{
    /// <summary>Units for one notch of the mouse wheel.</summary>
    private const float WheelStep = 60;

    /// <summary>Units a second. Whoever presses a list that runs faster wants to stop it.</summary>
    private const float RunningSpeed = 200;

    /// <summary>The position that listeners were told last.</summary>
    private Vector2 lastNormalized;

    private readonly ContentDrag drag;
    private readonly WheelGlide wheelGlide = new();

    /// <summary>
    /// How many fingers or mouse buttons are down on the view. Each <see cref="Gesture"/> that has counted itself here
    /// also takes itself off, even if the view has been hidden since.
    /// </summary>
    private int pointersDown;

    public ScrollView() => drag = new ContentDrag(this);

    public SceneObject? Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Off: the content stops dead at its edges.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Way for one notch of the mouse wheel, as a share of the usual one.</summary>
    public float Sensitivity { get; set; } = 1;

    /// <summary>How much farther than its lower edge the content may be moved into the view.</summary>
    public float BottomPadding { get; set; }

    /// <summary>
    /// How close to the right or lower edge of the view a drag takes hold of the bar there instead of the content.
    /// </summary>
    public float BarReach { get; set; }

    /// <summary>
    /// How fast the content is dragged or runs on, in units of the view in a second; 0 for the wheel.
    /// </summary>
    public Vector2 Velocity { get; set; }

    /// <summary>
    /// Methods to call when the content has moved; they may take the normalised position or the view.
    /// </summary>
    public List<MethodBinding> Change { get; set; } = [];

    /// <summary>The same for listeners in game code, with the normalised position.</summary>
    public event Action<Vector2>? Changed;

    /// <summary>
    /// 0,0 shows the lower left end of the content, 1,1 the upper right one; outside these bounds while it is pulled
    /// out.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get => FindGeometry()?.Normalized ?? new Vector2(0, 1);
        set
        {
            if (FindGeometry() is { } place)
                MoveContent(place.OffsetTo(value));
        }
    }

    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    protected override void OnStart() => lastNormalized = NormalizedPosition;

    protected override void OnEnable() => drag.ClearPress();

    protected override void OnDisable()
    {
        drag.End();
        // Or else the list would run on when it is shown again.
        StopScrolling();
    }

    // ---- Fingers, mouse and wheel ----

    protected internal override bool TakesPress => false;

    protected internal override bool TakesDrag(Vector2 way)
    {
        if (Content == null)
            return false;
        if (Horizontal && Vertical)
            return true;
        return MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical;
    }

    /// <summary>A pointer has gone down on the view or on something in it, such as a button.</summary>
    internal void OnPointerDown()
    {
        StopScrolling();
        pointersDown++;
        drag.OnPress();
    }

    internal void OnPointerUp() => pointersDown--;

    private bool CanBeDragged => Content != null && Content.Parent is not null;

    protected internal override void OnDragStart(Touch touch)
    {
        if (CanBeDragged)
            drag.Start(touch);
    }

    protected internal override void OnDrag(Touch touch)
    {
        if (CanBeDragged)
            drag.Follow(touch);
    }

    protected internal override void OnDragEnd(Touch touch) => drag.End(touch.Pointer);

    protected internal override void OnCancel() => drag.End();

    internal bool IsRunning => Velocity.Length() > RunningSpeed;

    /// <summary>Stops it where it is.</summary>
    public void StopScrolling()
    {
        Velocity = Vector2.Zero;
        wheelGlide.Stop();
    }

    /// <param name="notches">Above 0 the wheel shows what is above, or else what is on the left.</param>
    /// <returns>Whether the wheel belongs to this view.</returns>
    internal bool Wheel(float notches)
    {
        if (Content == null)
            return false;
        // The content stays under the finger.
        if (drag.IsActive || pointersDown > 0)
            return true;
        Velocity = Vector2.Zero;
        var way = Vertical ? new Vector2(0, -notches) : new Vector2(notches, 0);
        wheelGlide.Add(LimitToScrollAxes(way) * WheelStep * Sensitivity);
        KeepGlideInside();
        return true;
    }

    /// <summary>The wheel never leads beyond the edges: the part of the way that would do so is taken back.</summary>
    private void KeepGlideInside()
    {
        if (FindGeometry() is not { } place)
            return;
        var end = place.MovedBy(wheelGlide.Remaining);
        wheelGlide.Add(LimitToScrollAxes(end.OffsetToBounds));
    }

    // ---- Movement ----

    protected internal override void OnFrame()
    {
        if (Content == null || FindGeometry() is not { } place)
            return;
        // Lists also move while the game's time stands still.
        var time = Clock.RealStepTime;
        // One thing moves the content at a time: a finger, the wheel, or its own speed.
        if (drag.IsActive)
            Velocity = drag.MeasureSpeed();
        else if (pointersDown > 0)
            StopScrolling();
        else if (!wheelGlide.IsOver)
            MoveContent(wheelGlide.Advance(time));
        else
            Glide(LimitToScrollAxes(place.OffsetToBounds), time);
        RaiseChanged();
    }

    /// <summary>Nobody holds the content: it runs out, or springs back from beyond its edges.</summary>
    private void Glide(Vector2 wayBack, float time)
    {
        var (x, speedX) = ScrollMotion.Run(wayBack.X, Velocity.X, time, Elastic);
        var (y, speedY) = ScrollMotion.Run(wayBack.Y, Velocity.Y, time, Elastic);
        Velocity = LimitToScrollAxes(new Vector2(speedX, speedY));
        MoveContent(LimitToScrollAxes(new Vector2(x, y)));
    }

    private void RaiseChanged()
    {
        var normalized = NormalizedPosition;
        if (normalized == lastNormalized)
            return;
        lastNormalized = normalized;
        Listeners.Call(Changed, normalized);
        MethodBinding.CallAll(Change, this, normalized, this);
    }

    /// <summary>The part of a way along the axes on which the content may move.</summary>
    internal Vector2 LimitToScrollAxes(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    internal void MoveContent(Vector2 way)
    {
        if (way != Vector2.Zero)
            Content!.AnchoredPosition += way;
    }

    internal ScrollGeometry? FindGeometry() => ScrollGeometry.Find(Content, BottomPadding);
}
