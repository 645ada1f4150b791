using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Fingers and the mouse on the content: it stands still under them until one drags it, or a bar beside it.
/// </summary>
public partial class ScrollView
{
    // The most that a beginning drag leaves out, as a share of the window's shorter side.
    private const float MostSkipped = 0.03f;

    private readonly DragSpeed dragSpeed = new();

    /// <summary>The pointer that drags; others that come meanwhile are not followed.</summary>
    private int? draggingPointer;

    /// <summary>How many pointers are down on it.</summary>
    private int pointersDown;

    /// <summary>The step of the last press on it.</summary>
    private long pressStep;

    /// <summary>The step in which it was last shown.</summary>
    private long shownStep;

    /// <summary>Where the dragging pointer took hold, in the units of the content's parent.</summary>
    private Vector2 grip;

    /// <summary>Where the content was when the pointer took hold.</summary>
    private Vector2 contentStart;

    /// <summary>
    /// How far the content moves while the pointer moves by one: the other way, and farther, where it holds a bar.
    /// </summary>
    private Vector2 contentWayPerPointer;

    /// <summary>
    /// How close to the right or lower edge of the view a drag takes hold of the bar there instead of the content.
    /// </summary>
    public float BarReach { get; set; }

    private bool HoldsBar => contentWayPerPointer != Vector2.One;

    protected internal override bool TakesPress => false;

    protected internal override bool TakesDrag(Vector2 way)
    {
        if (Content == null)
            return false;
        if (Horizontal && Vertical)
            return true;
        return MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical;
    }

    protected override void OnEnable() => shownStep = Clock.Frame;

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

    /// <summary>From now on the content follows this pointer.</summary>
    private void TakeHold(Touch touch)
    {
        draggingPointer = touch.Pointer;
        Halt();
        grip = PlaceOn(Content!.Parent!, touch);
        contentStart = Content.AnchoredPosition;
        dragSpeed.Begin(contentStart, Clock.Frame - 1);
        contentWayPerPointer = Vector2.One;
        if (FindPlace() is not { } place)
            return;
        // Caught beyond its edges, it is where a longer way would have taken it.
        var wayBack = AlongFreeAxes(place.WayBack);
        contentStart += wayBack - ScrollMotion.PullFor(wayBack, place.View.Size);
    }

    /// <summary>
    /// Whoever drags beside the right or lower edge moves the bar there: the content then goes the other way, and
    /// farther.
    /// </summary>
    private void TryHoldBar(Vector2 from)
    {
        if (FindPlace() is not var (view, content, _))
            return;
        if (content.Size.Y > view.Size.Y && from.X > view.Max.X - BarReach)
            contentWayPerPointer = new Vector2(0, -content.Size.Y / view.Size.Y);
        else if (Horizontal && content.Size.X > view.Size.X && from.Y < view.Min.Y + BarReach)
            contentWayPerPointer = new Vector2(-content.Size.X / view.Size.X, 0);
        // The bar stays under the pointer.
        if (HoldsBar)
            grip = from;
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
        if (FindPlace() is not { } place)
            return;
        var wayBack = AlongFreeAxes(place.WayBack);
        if (wayBack != Vector2.Zero)
            MoveContent(Elastic ? wayBack - ScrollMotion.StretchFor(wayBack, place.View.Size) : wayBack);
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

        if (HoldsBar)
            Halt();
    }
}
