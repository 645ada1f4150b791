using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// How a finger or the mouse moves the content: it stands still under them until one of them drags it. A drag that
/// begins at the right or lower edge moves a bar there instead (see <see cref="BarReach"/>).
/// </summary>
public partial class ScrollView
{
    /// <summary>The most that a beginning drag leaves out, as a share of the window's shorter side.</summary>
    private const float MostSkipped = 0.03f;

    /// <summary>None while nobody drags.</summary>
    private DragGrip? grip;
    private readonly DragSpeed dragSpeed = new();

    /// <summary>How many fingers or mouse buttons are down on the view.</summary>
    private int pointersDown;

    /// <summary>The step of the last press on the view; none if it was hidden and shown again since.</summary>
    private long? pressStep;

    /// <summary>
    /// How close to the right or lower edge of the view a drag takes hold of the bar there instead of the content.
    /// </summary>
    public float BarReach { get; set; }

    private bool IsDragged => grip is not null;

    private bool CanBeDragged => Content != null && Content.Parent is not null;

    protected internal override bool TakesPress => false;

    protected internal override bool TakesDrag(Vector2 way)
    {
        if (Content == null)
            return false;
        if (Horizontal && Vertical)
            return true;
        return MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical;
    }

    protected override void OnEnable() => pressStep = null;

    /// <summary>A pointer has gone down on the view or on something in it, such as a button.</summary>
    internal void OnPointerDown()
    {
        Halt();
        pointersDown++;
        pressStep = Clock.Frame;
    }

    internal void OnPointerUp() => pointersDown--;

    // ---- The drag ----

    protected internal override void OnDragStart(Touch touch)
    {
        if (IsDragged || !CanBeDragged)
            return;
        if (pressStep is { } step)
            FollowSincePress(touch, step);
        else
            FollowFromNow(touch);
    }

    protected internal override void OnDrag(Touch touch)
    {
        if (!CanBeDragged)
            return;
        // Without a grip, another finger has dragged the content and let go, or the view was hidden for a while.
        var hold = grip ?? FollowFromNow(touch);
        if (touch.Pointer != hold.Pointer)
            return;
        var pointerWay = AlongFreeAxes(PlaceOf(touch) - hold.PointerStart);
        PullTo(hold.ContentStart + pointerWay * hold.WayPerPointer);
    }

    protected internal override void OnDragEnd(Touch touch)
    {
        if (touch.Pointer == grip?.Pointer)
            EndDrag();
    }

    protected internal override void OnCancel() => EndDrag();

    protected override void OnDisable() => EndDrag();

    private void EndDrag()
    {
        if (grip is not { } hold)
            return;
        grip = null;
        if (hold.HoldsBar)
            Halt();
        else if (Content != null)
            Velocity = dragSpeed.FindLast(Content.AnchoredPosition, Clock.Frame);
    }

    // ---- Its beginning ----

    /// <summary>The content follows a pointer, whatever that did before.</summary>
    private DragGrip FollowFromNow(Touch touch)
    {
        Halt();
        dragSpeed.Begin(Content!.AnchoredPosition, Clock.Frame - 1);
        var hold = new DragGrip(touch.Pointer, PlaceOf(touch), FindPulledPlace(), WayPerPointer: Vector2.One);
        grip = hold;
        return hold;
    }

    /// <summary>The content, or a bar, follows a pointer that has moved a little since its press.</summary>
    private void FollowSincePress(Touch touch, long pressedIn)
    {
        Halt();
        var start = PlaceOf(touch with { Position = touch.Start + SkippedWay(touch) });
        BeginSpeed(touch, pressedIn, start);

        var pressPlace = PlaceOf(touch with { Position = touch.Start });
        var hold = new DragGrip(touch.Pointer, start, FindPulledPlace(), WayPerPointer: Vector2.One);
        // A bar stays under the pointer: no part of the way is left out.
        grip = FindBarWay(pressPlace) is { } barWay
            ? hold with
            {
                PointerStart = pressPlace,
                WayPerPointer = barWay,
            }
            : hold;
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
    /// The finger has moved without the content so far. Its speed counts all the same, from the press on or from the
    /// end of its rest: as if the content had come along since then.
    /// </summary>
    /// <param name="dragStart">Where the finger was when the content began to follow it.</param>
    private void BeginSpeed(Touch touch, long pressedIn, Vector2 dragStart)
    {
        var hasRested = Clock.Frame - pressedIn > DragSpeed.RestSteps;
        var (position, step) = hasRested ? (touch.Previous, Clock.Frame - 1) : (touch.Start, pressedIn);
        var wayWithoutContent = AlongFreeAxes(dragStart - PlaceOf(touch with { Position = position }));
        dragSpeed.Begin(Content!.AnchoredPosition - wayWithoutContent, step);
    }

    /// <summary>
    /// How far the content moves while the bar at this place is moved by 1: the other way, and farther, as the content
    /// is longer than the view.
    /// </summary>
    /// <returns>None if there is no bar at this place.</returns>
    private Vector2? FindBarWay(Vector2 place)
    {
        if (BarReach <= 0 || FindPlace() is not var (view, content, _))
            return null;
        var isAtRightEdge = place.X > view.Max.X - BarReach;
        if (isAtRightEdge && content.Size.Y > view.Size.Y)
            return new Vector2(0, -content.Size.Y / view.Size.Y);
        var isAtLowerEdge = place.Y < view.Min.Y + BarReach;
        if (isAtLowerEdge && Horizontal && content.Size.X > view.Size.X)
            return new Vector2(-content.Size.X / view.Size.X, 0);
        return null;
    }

    // ---- Beyond its edges the content follows less far than it is pulled ----

    /// <summary>Pulls the content to a place.</summary>
    private void PullTo(Vector2 target)
    {
        MoveContent(target - Content!.AnchoredPosition);
        if (FindPlace() is not { } place)
            return;
        var wayBack = AlongFreeAxes(place.WayBack);
        if (wayBack != Vector2.Zero)
            MoveContent(Elastic ? wayBack - ScrollMotion.StretchFor(wayBack, place.View.Size) : wayBack);
    }

    /// <summary>The place to which the content has to be pulled to stay where it is.</summary>
    private Vector2 FindPulledPlace()
    {
        var present = Content!.AnchoredPosition;
        if (FindPlace() is not { } place)
            return present;
        var wayBack = AlongFreeAxes(place.WayBack);
        return present + (wayBack - ScrollMotion.PullFor(wayBack, place.View.Size));
    }

    /// <summary>Where a pointer is, in the units of the content's place.</summary>
    private Vector2 PlaceOf(Touch touch) => PlaceOn(Content!.Parent!, touch);
}
