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

    // Within a tenth of a second the content covers most of the distance that the wheel asks for.
    private const float WheelGlide = 20;

    // Whoever presses a list that runs faster wants to stop it.
    private const float RunningSpeed = 200;

    // The most that a beginning drag leaves out, as a share of the window's shorter side.
    private const float MostSkipped = 0.03f;

    /// <summary>The pointer that drags; others that come meanwhile are not followed.</summary>
    private int? draggingPointer;

    /// <summary>How many pointers are down on it. It stands still under them until one drags it.</summary>
    private int pointersDown;

    /// <summary>The step of the last press on it.</summary>
    private long pressStep;

    /// <summary>The step in which it was last shown.</summary>
    private long shownStep;

    /// <summary>Where the dragging pointer took hold, in the units of the content's parent.</summary>
    private Vector2 grip;

    /// <summary>Where the content was when the pointer took hold.</summary>
    private Vector2 contentStart;

    /// <summary>The position that listeners were told last.</summary>
    private Vector2 lastNormalized;

    private readonly DragSpeed dragSpeed = new();

    /// <summary>Way for the wheel that is still to come.</summary>
    private Vector2 wheelWay;

    /// <summary>
    /// How far the content moves while the pointer moves by one: the other way, and farther, where it holds a bar.
    /// </summary>
    private Vector2 contentWayPerPointer;

    public SceneObject? Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Off: the content stops dead at its edges.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Way for one notch of the mouse wheel, as a share of the usual one.</summary>
    public float Sensitivity { get; set; } = 1;

    /// <summary>How much farther than its lower edge the content may be moved into the view.</summary>
    public float RoomBelow { get; set; }

    /// <summary>
    /// How close to the right or lower edge of the view a drag takes hold of the bar there instead of the content.
    /// </summary>
    public float BarReach { get; set; }

    /// <summary>Units of the view in a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>
    /// Methods to call when the content has moved; they may take the normalised position or the view.
    /// </summary>
    public List<MethodBinding> Change { get; set; } = [];

    public event Action<Vector2>? Changed;

    /// <summary>
    /// 0,0 shows the lower left end of the content, 1,1 the upper right one; outside these bounds while it is pulled
    /// out.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (!Measure(out var view, out var content))
                return new Vector2(0, 1);
            var hidden = content.Size - view.Size;
            var before = view.Min - content.Min;
            return new Vector2(hidden.X > 0 ? before.X / hidden.X : 0, hidden.Y > 0 ? before.Y / hidden.Y : 1);
        }
        set
        {
            if (!Measure(out var view, out var content))
                return;
            var hidden = Vector2.Max(content.Size - view.Size, Vector2.Zero);
            MoveContent(view.Min - value * hidden - content.Min);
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

    protected override void OnEnable() => shownStep = Clock.Frame;

    protected override void OnStart() => lastNormalized = NormalizedPosition;

    protected internal override bool TakesPress => false;

    protected internal override bool TakesDrag(Vector2 way) =>
        Content != null && (Horizontal && Vertical || (MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical));

    internal bool IsRunning => Velocity.Length() > RunningSpeed;

    /// <summary>Stops it where it is.</summary>
    public void Halt() => Velocity = wheelWay = Vector2.Zero;

    /// <summary>A pointer has gone down on the content or on something in it.</summary>
    internal void Hold()
    {
        Halt();
        pointersDown++;
        pressStep = Clock.Frame;
    }

    /// <summary>A pointer that held it has gone up.</summary>
    internal void LetGo() => pointersDown--;

    protected internal override void OnDragStart(Touch touch)
    {
        if (draggingPointer is not null || Content == null || Content.Parent is not { } frame)
            return;
        // It has been shown again since the press: what the finger did before that doesn't count.
        if (pressStep < shownStep)
        {
            TakeHold(touch);
            return;
        }

        TakeHold(touch with { Position = touch.Start + SkippedWay(touch) });

        // The finger's speed counts from the press on, or from the end of its rest.
        var hasRested = Clock.Frame - pressStep > DragSpeed.RestSteps;
        var pressPlace = PlaceOn(frame, touch with { Position = touch.Start });
        var speedFrom = hasRested ? PlaceOn(frame, touch with { Position = touch.Previous }) : pressPlace;
        dragSpeed.Begin(
            Content.AnchoredPosition - AlongFreeAxes(grip - speedFrom),
            hasRested ? Clock.Frame - 1 : pressStep
        );
        if (BarReach > 0)
            TryHoldBar(pressPlace);
    }

    /// <summary>
    /// The part of a beginning drag that does not move the content. A slow machine hears late of a quick finger: what
    /// is beyond this part still counts.
    /// </summary>
    private static Vector2 SkippedWay(Touch touch)
    {
        var way = touch.Position - touch.Start;
        var window = Stage.Current.View.Pixels;
        var mostSkipped = MostSkipped * Math.Min(window.X, window.Y);
        return way * Math.Min(mostSkipped / way.Length(), 1);
    }

    /// <summary>
    /// Whoever drags beside the right or lower edge moves the bar there: the content then goes the other way, and
    /// farther.
    /// </summary>
    private void TryHoldBar(Vector2 from)
    {
        if (!Measure(out var view, out var content))
            return;
        if (content.Size.Y > view.Size.Y && from.X > view.Max.X - BarReach)
            contentWayPerPointer = new Vector2(0, -content.Size.Y / view.Size.Y);
        else if (Horizontal && content.Size.X > view.Size.X && from.Y < view.Min.Y + BarReach)
            contentWayPerPointer = new Vector2(-content.Size.X / view.Size.X, 0);
        // The bar stays under the pointer.
        if (contentWayPerPointer != Vector2.One)
            grip = from;
    }

    /// <summary>From now on the content follows this pointer.</summary>
    private void TakeHold(Touch touch)
    {
        draggingPointer = touch.Pointer;
        Halt();
        grip = PlaceOn(Content!.Parent!, touch);
        contentStart = Content.AnchoredPosition;
        dragSpeed.Begin(contentStart, Clock.Frame - 1);
        contentWayPerPointer = Vector2.One;
        if (!Measure(out var view, out var content))
            return;
        // Caught beyond its edges, it is where a longer way would have taken it.
        var wayBack = WayBack(view, content);
        contentStart += wayBack - ScrollMotion.PullFor(wayBack, view.Size);
    }

    protected internal override void OnDrag(Touch touch)
    {
        // Whoever dragged it has let go, or it was off for a while.
        if (draggingPointer is null && Content != null && Content.Parent != null)
            TakeHold(touch);
        if (touch.Pointer != draggingPointer || Content == null || Content.Parent is not { } frame)
            return;
        var target = contentStart + AlongFreeAxes(PlaceOn(frame, touch) - grip) * contentWayPerPointer;
        MoveContent(target - Content.AnchoredPosition);
        if (!Measure(out var view, out var content))
            return;
        var wayBack = WayBack(view, content);
        if (wayBack != Vector2.Zero)
            MoveContent(Elastic ? wayBack - ScrollMotion.StretchFor(wayBack, view.Size) : wayBack);
    }

    protected internal override void OnDragEnd(Touch touch)
    {
        if (touch.Pointer == draggingPointer)
            EndDrag();
    }

    protected internal override void OnCancel() => EndDrag();

    protected override void OnDisable() => EndDrag();

    private void EndDrag()
    {
        if (draggingPointer is null)
            return;
        draggingPointer = null;
        // A finger is often lifted one step after it has moved last.
        if (Content != null)
        {
            var place = Content.AnchoredPosition;
            var hasMoved = place != dragSpeed.LastPlace;
            Velocity = dragSpeed.Follow(place, hasMoved ? Clock.Frame : Clock.Frame - 1);
        }

        if (contentWayPerPointer != Vector2.One)
            Halt();
    }

    /// <returns>Whether the wheel belongs to this view.</returns>
    internal bool Wheel(float notches)
    {
        if (Content == null)
            return false;
        // It stays under the finger.
        if (draggingPointer is not null || pointersDown > 0)
            return true;
        var way = Vertical ? new Vector2(0, -notches) : new Vector2(notches, 0);
        Velocity = Vector2.Zero;
        wheelWay += AlongFreeAxes(way) * WheelStep * Sensitivity;
        if (Measure(out var view, out var content))
            wheelWay += WayBack(view, content with { Min = content.Min + wheelWay });
        return true;
    }

    private void Glide(float time)
    {
        var way = wheelWay.Length() < 0.1f ? wheelWay : wheelWay * (1 - MathF.Exp(-WheelGlide * time));
        wheelWay -= way;
        MoveContent(way);
    }

    protected internal override void OnFrame()
    {
        if (Content == null || !Measure(out var view, out var content))
            return;
        // Lists also move while the game's time stands still.
        var time = Clock.RealStep;
        if (draggingPointer is not null)
            Velocity = dragSpeed.Follow(Content.AnchoredPosition, Clock.Frame);
        else if (pointersDown > 0)
            Halt();
        else if (wheelWay != Vector2.Zero)
            Glide(time);
        else
            Run(WayBack(view, content), time);
        TellPosition();
    }

    private void Run(Vector2 wayBack, float time)
    {
        var (x, speedX) = ScrollMotion.Run(wayBack.X, Velocity.X, time, Elastic);
        var (y, speedY) = ScrollMotion.Run(wayBack.Y, Velocity.Y, time, Elastic);
        Velocity = AlongFreeAxes(new Vector2(speedX, speedY));
        MoveContent(AlongFreeAxes(new Vector2(x, y)));
    }

    private void TellPosition()
    {
        var normalized = NormalizedPosition;
        if (normalized == lastNormalized)
            return;
        lastNormalized = normalized;
        Listeners.Call(Changed, normalized);
        MethodBinding.CallAll(Change, this, normalized, this);
    }

    /// <summary>The part of a way along the axes on which the content may move.</summary>
    private Vector2 AlongFreeAxes(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    private void MoveContent(Vector2 way)
    {
        if (way != Vector2.Zero)
            Content!.AnchoredPosition += way;
    }

    private readonly record struct Box(Vector2 Min, Vector2 Size)
    {
        internal Vector2 Max => Min + Size;
    }

    /// <summary>View and content in the units of the view.</summary>
    private bool Measure(out Box view, out Box content)
    {
        view = content = default;
        if (Content == null || Content.Rect is not { } inner || Content.Parent is not { Rect: { } outer })
            return false;
        view = new Box(outer.Min, outer.Size);
        var scale = new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
        var room = new Vector2(0, RoomBelow);
        content = new Box(
            new Vector2(Content.LocalPosition.X, Content.LocalPosition.Y) + inner.Min * scale - room,
            inner.Size * scale + room
        );
        return true;
    }

    /// <summary>The way back within the edges. A content smaller than the view rests where its pivot puts it.</summary>
    private Vector2 WayBack(Box view, Box content)
    {
        var pivot = Content!.Rect!.Pivot;
        return AlongFreeAxes(
            new Vector2(
                WayBackAlongAxis(view.Min.X, view.Size.X, content.Min.X, content.Size.X, pivot.X),
                WayBackAlongAxis(view.Min.Y, view.Size.Y, content.Min.Y, content.Size.Y, pivot.Y)
            )
        );
    }

    /// <summary>The same along one axis.</summary>
    private static float WayBackAlongAxis(float view, float viewSize, float content, float size, float pivot)
    {
        var room = viewSize - size;
        var target = room >= 0 ? view + room * pivot : Math.Clamp(content, view + room, view);
        var way = target - content;
        return MathF.Abs(way) < 1e-3f ? 0 : way;
    }
}
