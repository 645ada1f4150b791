using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Fingers and the mouse on the content: it stands still under them until one drags it, or a bar beside it.
/// </summary>
public partial class ScrollView
{
    /// <summary>The most that a beginning drag leaves out, as a share of the window's shorter side.</summary>
    private const float MostSkipped = 0.03f;

    private readonly DragSpeed dragSpeed = new();

    /// <summary>None while nobody drags.</summary>
    private DragGrip? grip;

    /// <summary>How many pointers are down on it.</summary>
    private int pointersDown;

    /// <summary>The step of the last press on it.</summary>
    private long pressStep;

    /// <summary>The step in which it was last shown.</summary>
    private long shownStep;

    /// <summary>
    /// How close to the right or lower edge of the view a drag takes hold of the bar there instead of the content.
    /// </summary>
    public float BarReach { get; set; }

    private bool IsDragged => grip is not null;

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
        if (IsDragged || Content == null || Content.Parent is not { } frame)
            return;
        var wasHiddenSincePress = pressStep < shownStep;
        if (wasHiddenSincePress)
        {
            // What the finger did before that doesn't count.
            TakeHold(touch);
            return;
        }

        var hold = TakeHold(touch with { Position = touch.Start + SkippedWay(touch) });
        var pressPlace = PlaceOn(frame, touch with { Position = touch.Start });

        // The finger's speed counts from the press on, or from the end of its rest.
        var hasRested = Clock.Frame - pressStep > DragSpeed.RestSteps;
        var speedFrom = hasRested ? PlaceOn(frame, touch with { Position = touch.Previous }) : pressPlace;
        dragSpeed.Begin(
            Content.AnchoredPosition - AlongFreeAxes(hold.PointerStart - speedFrom),
            hasRested ? Clock.Frame - 1 : pressStep
        );
        if (BarReach > 0)
            grip = HoldBarAt(pressPlace, hold);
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
    private DragGrip TakeHold(Touch touch)
    {
        Halt();
        var contentPlace = Content!.AnchoredPosition;
        dragSpeed.Begin(contentPlace, Clock.Frame - 1);
        var pointerPlace = PlaceOn(Content.Parent!, touch);
        var hold = new DragGrip(touch.Pointer, pointerPlace, contentPlace + FindHiddenPull(), Vector2.One);
        grip = hold;
        return hold;
    }

    /// <summary>
    /// Content that is caught beyond its edges has given way only a little. To be held there, it has to count as pulled
    /// by the longer way that a finger would have needed.
    /// </summary>
    private Vector2 FindHiddenPull()
    {
        if (FindPlace() is not { } place)
            return Vector2.Zero;
        var wayBack = AlongFreeAxes(place.WayBack);
        return wayBack - ScrollMotion.PullFor(wayBack, place.View.Size);
    }

    /// <summary>
    /// Whoever drags beside the right or lower edge moves the bar there, which stays under the pointer.
    /// </summary>
    /// <param name="content">How the pointer holds the content, if it is not beside an edge.</param>
    private DragGrip HoldBarAt(Vector2 pressPlace, DragGrip content)
    {
        if (FindPlace() is not var (view, sheet, _))
            return content;
        var isAtRightEdge = pressPlace.X > view.Max.X - BarReach;
        if (isAtRightEdge && sheet.Size.Y > view.Size.Y)
            return content with
            {
                PointerStart = pressPlace,
                WayPerPointer = new Vector2(0, -sheet.Size.Y / view.Size.Y),
            };

        var isAtLowerEdge = pressPlace.Y < view.Min.Y + BarReach;
        if (isAtLowerEdge && Horizontal && sheet.Size.X > view.Size.X)
            return content with
            {
                PointerStart = pressPlace,
                WayPerPointer = new Vector2(-sheet.Size.X / view.Size.X, 0),
            };
        return content;
    }

    protected internal override void OnDrag(Touch touch)
    {
        if (Content == null || Content.Parent is not { } frame)
            return;
        // Whoever dragged it has let go, or it was off for a while.
        var hold = grip ?? TakeHold(touch);
        if (touch.Pointer != hold.Pointer)
            return;
        var pointerWay = AlongFreeAxes(PlaceOn(frame, touch) - hold.PointerStart);
        var target = hold.ContentStart + pointerWay * hold.WayPerPointer;
        MoveContent(target - Content.AnchoredPosition);
        if (FindPlace() is not { } place)
            return;
        var wayBack = AlongFreeAxes(place.WayBack);
        if (wayBack != Vector2.Zero)
            MoveContent(Elastic ? wayBack - ScrollMotion.StretchFor(wayBack, place.View.Size) : wayBack);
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
        // A finger is often lifted one step after it has moved last.
        if (Content != null)
        {
            var place = Content.AnchoredPosition;
            var hasMoved = place != dragSpeed.LastPlace;
            Velocity = dragSpeed.Follow(place, hasMoved ? Clock.Frame : Clock.Frame - 1);
        }

        if (hold.HoldsBar)
            Halt();
    }
}
