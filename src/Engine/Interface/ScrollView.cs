using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Moves its content under the finger and lets it run out. Beyond its edges the content gives way less and less, and
/// springs back. What is seen of it is the rectangle of the content's parent; a <see cref="ClipArea"/> there cuts off
/// the rest.
/// </summary>
public class ScrollView : Control
{
    // How fast the content springs back, and how far it can be pulled out, as a share of the view.
    private const float Spring = 14;
    private const float Give = 0.55f;

    // Part of the speed that is left after a second of running out.
    private const float SpeedLeft = 0.135f;

    private const float StillSpeed = 5;
    private const float WheelStep = 60;

    // Within a tenth of a second the content covers most of the distance that the wheel asks for.
    private const float WheelGlide = 20;

    // Whoever presses a list that runs faster wants to stop it.
    private const float RunningSpeed = 200;

    // Over how many steps a finger's speed is measured. A short way may have taken fewer; one that was told of at once
    // took longer.
    private const int SpeedSteps = 5;
    private const int LeastSteps = 3;

    // A finger that has not moved for so long begins anew.
    private const int RestSteps = 10;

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

    /// <summary>Where the drag has had the content lately, and since which step.</summary>
    private readonly List<(Vector2 Place, long Frame)> trail = [];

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

    internal void Hold()
    {
        Halt();
        pointersDown++;
        pressStep = Clock.Frame;
    }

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

        // A slow machine hears late of a quick finger: what it has missed still moves the content.
        var way = touch.Position - touch.Start;
        var mostSkipped = MostSkipped * Math.Min(Stage.Current.View.Pixels.X, Stage.Current.View.Pixels.Y);
        var skipped = way * Math.Min(mostSkipped / way.Length(), 1);
        TakeHold(touch with { Position = touch.Start + skipped });

        // The finger's speed counts from the press on, or from the end of its rest.
        var pressPlace = PlaceOn(frame, touch with { Position = touch.Start });
        var hasRested = Clock.Frame - pressStep > RestSteps;
        var speedFrom = hasRested ? PlaceOn(frame, touch with { Position = touch.Previous }) : pressPlace;
        trail[0] = (trail[0].Place - AlongFreeAxes(grip - speedFrom), hasRested ? Clock.Frame - 1 : pressStep);
        if (BarReach > 0)
            TryHoldBar(pressPlace);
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
        trail.Clear();
        trail.Add((contentStart, Clock.Frame - 1));
        contentWayPerPointer = Vector2.One;
        if (!Measure(out var view, out var content))
            return;
        // Caught beyond its edges, it is where a longer way would have taken it.
        var over = Overscroll(view, content);
        contentStart += over - new Vector2(PulledWay(over.X, view.Size.X), PulledWay(over.Y, view.Size.Y));
    }

    protected internal override void OnDrag(Touch touch)
    {
        // Whoever dragged it has let go, or it was off for a while.
        if (draggingPointer is null && Content != null && Content.Parent != null)
            TakeHold(touch);
        if (touch.Pointer != draggingPointer || Content == null || Content.Parent is not { } frame)
            return;
        MoveContent(
            contentStart + AlongFreeAxes(PlaceOn(frame, touch) - grip) * contentWayPerPointer - Content.AnchoredPosition
        );
        if (!Measure(out var view, out var content))
            return;
        var over = Overscroll(view, content);
        if (over == Vector2.Zero)
            return;
        MoveContent(
            Elastic ? over - new Vector2(RubberBand(over.X, view.Size.X), RubberBand(over.Y, view.Size.Y)) : over
        );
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
            FollowSpeed(Content.AnchoredPosition == trail[^1].Place ? Clock.Frame - 1 : Clock.Frame);
        if (contentWayPerPointer != Vector2.One)
            Halt();
    }

    /// <summary>
    /// Slow machines tell of a finger's way only once in several steps: then it is measured from one such step to
    /// another.
    /// </summary>
    private void FollowSpeed(long frame)
    {
        var place = Content!.AnchoredPosition;
        if (place != trail[^1].Place)
        {
            if (frame - trail[^1].Frame > RestSteps)
            {
                trail.RemoveRange(0, trail.Count - 1);
                trail[0] = (trail[0].Place, frame - 1);
            }

            trail.Add((place, frame));
        }

        while (trail.Count > 1 && trail[1].Frame <= frame - SpeedSteps)
            trail.RemoveAt(0);
        var least = trail.Count > 2 ? LeastSteps : SpeedSteps;
        Velocity = (place - trail[0].Place) / (Math.Max(frame - trail[0].Frame, least) * Clock.FrameTime);
    }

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
            wheelWay += Overscroll(view, content with { Min = content.Min + wheelWay });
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
            FollowSpeed(Clock.Frame);
        else if (pointersDown > 0)
            Halt();
        else if (wheelWay != Vector2.Zero)
            Glide(time);
        else
        {
            var over = Overscroll(view, content);
            var (x, speedX) = Run(over.X, Velocity.X, time);
            var (y, speedY) = Run(over.Y, Velocity.Y, time);
            Velocity = AlongFreeAxes(new Vector2(speedX, speedY));
            MoveContent(AlongFreeAxes(new Vector2(x, y)));
        }

        var normalized = NormalizedPosition;
        if (normalized == lastNormalized)
            return;
        lastNormalized = normalized;
        Listeners.Call(Changed, normalized);
        MethodBinding.CallAll(Change, this, normalized, this);
    }

    /// <summary>Way and new speed of a free content along one axis.</summary>
    /// <param name="over">The way back to the nearest edge; 0 within the edges.</param>
    private (float Way, float Speed) Run(float over, float speed, float time)
    {
        if (over == 0)
        {
            speed *= MathF.Pow(SpeedLeft, time);
            return MathF.Abs(speed) < StillSpeed ? (0, 0) : (speed * time, speed);
        }

        if (!Elastic)
            return (over, 0);
        // A spring that comes to rest without swinging.
        var push = (speed - Spring * over) * time;
        var fade = MathF.Exp(-Spring * time);
        var rest = (-over + push) * fade;
        speed = (speed - Spring * push) * fade;
        return MathF.Abs(rest) < 0.1f && MathF.Abs(speed) < StillSpeed * 2 ? (over, 0) : (rest + over, speed);
    }

    /// <summary>How far something pulled out by a way really goes.</summary>
    private static float RubberBand(float way, float view) =>
        view <= 0 ? 0 : MathF.Sign(way) * (1 - 1 / (MathF.Abs(way) * Give / view + 1)) * view;

    /// <summary>The other way round: how far it was pulled.</summary>
    private static float PulledWay(float way, float view)
    {
        if (view <= 0)
            return 0;
        var share = Math.Min(MathF.Abs(way) / view, 0.99f);
        return MathF.Sign(way) * share / (1 - share) * view / Give;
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
    private Vector2 Overscroll(Box view, Box content)
    {
        var pivot = Content!.Rect!.Pivot;
        return AlongFreeAxes(
            new Vector2(
                WayBack(view.Min.X, view.Size.X, content.Min.X, content.Size.X, pivot.X),
                WayBack(view.Min.Y, view.Size.Y, content.Min.Y, content.Size.Y, pivot.Y)
            )
        );
    }

    /// <summary>The same along one axis.</summary>
    private static float WayBack(float view, float viewSize, float content, float size, float pivot)
    {
        var room = viewSize - size;
        var target = room >= 0 ? view + room * pivot : Math.Clamp(content, view + room, view);
        var way = target - content;
        return MathF.Abs(way) < 1e-3f ? 0 : way;
    }
}
