using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Lets the content of a <see cref="ScrollView"/> follow the finger or the mouse that drags it. A drag that begins at
/// the right or lower edge moves a bar there instead (see <see cref="ScrollView.BarReach"/>).
/// <para>A drag begins when the finger has moved a little since its press: until then it may be a tap.</para>
/// </summary>
internal sealed class ContentDrag(ScrollView view)
{
    /// <summary>The most that a beginning drag leaves out, as a share of the window's shorter side.</summary>
    private const float MaxSkipped = 0.03f;

    /// <summary>None while nobody drags.</summary>
    private DragGrip? grip;
    private readonly DragSpeed speed = new();

    /// <summary>The step of the last press on the view; none if it was hidden and shown again since.</summary>
    private long? pressStep;

    internal bool IsActive => grip is not null;

    private SceneObject Content => view.Content!;

    /// <summary>The speed of the dragged content, in units a second.</summary>
    internal Vector2 MeasureSpeed() => speed.Follow(Content.AnchoredPosition, Clock.Frame);

    internal void OnPress() => pressStep = Clock.Frame;

    /// <summary>The view is shown again: what a finger did before doesn't count.</summary>
    internal void ClearPress() => pressStep = null;

    internal void Start(Touch touch)
    {
        if (IsActive)
            return;
        if (pressStep is { } step)
            FollowSincePress(touch, step);
        else
            FollowFromNow(touch);
    }

    internal void Follow(Touch touch)
    {
        // Without a grip, another finger has dragged the content and let go, or the view was hidden for a while.
        var hold = grip ?? FollowFromNow(touch);
        if (touch.Pointer != hold.Pointer)
            return;
        var pointerWay = view.LimitToScrollAxes(PlaceOf(touch) - hold.PointerStart);
        PullTo(hold.ContentStart + pointerWay * hold.DragRatio);
    }

    /// <param name="pointer">The one that has let go; null if the drag ends whoever drags.</param>
    internal void End(int? pointer = null)
    {
        if (grip is not { } hold || (pointer ?? hold.Pointer) != hold.Pointer)
            return;
        grip = null;
        if (hold.HoldsBar)
            view.StopScrolling();
        else if (view.Content != null)
            view.Velocity = speed.FollowToRelease(Content.AnchoredPosition, Clock.Frame);
    }

    // ---- The beginning ----

    /// <summary>The content follows a pointer, whatever that did before.</summary>
    private DragGrip FollowFromNow(Touch touch)
    {
        view.StopScrolling();
        speed.Start(Content.AnchoredPosition, Clock.Frame - 1);
        var hold = new DragGrip(touch.Pointer, PlaceOf(touch), FindPulledPlace(), DragRatio: Vector2.One);
        grip = hold;
        return hold;
    }

    /// <summary>The content, or a bar, follows a pointer that has moved a little since its press.</summary>
    private void FollowSincePress(Touch touch, long pressedIn)
    {
        view.StopScrolling();
        var start = PlaceOf(touch with { Position = touch.Start + SkippedWay(touch) });
        BeginSpeed(touch, pressedIn, start);

        var pressPlace = PlaceOf(touch with { Position = touch.Start });
        var barRatio = view.FindGeometry()?.BarDragRatioAt(pressPlace, view);
        grip = new DragGrip(
            touch.Pointer,
            // A bar stays under the pointer: no part of the way is left out.
            PointerStart: barRatio is null ? start : pressPlace,
            FindPulledPlace(),
            DragRatio: barRatio ?? Vector2.One
        );
    }

    /// <summary>
    /// The part of a beginning drag that does not move the content. A slow machine hears late of a quick finger: what
    /// is beyond this part still counts. In a window of 1000 pixels at most 30 are left out: if the finger is first
    /// seen 50 away from its press, the content moves by 20.
    /// </summary>
    private static Vector2 SkippedWay(Touch touch)
    {
        var way = touch.Position - touch.Start;
        var window = Stage.Current.View.Pixels;
        var mostSkipped = MaxSkipped * Math.Min(window.X, window.Y);
        return way * Math.Min(mostSkipped / way.Length(), 1);
    }

    /// <summary>
    /// The finger has moved without the content so far, and its speed counts all the same: as if the content had come
    /// along since the press, or since the finger last rested. If it has gone 30 units to the right since then, the
    /// content counts as having come from 30 units farther left.
    /// </summary>
    /// <param name="dragStart">Where the finger was when the content began to follow it.</param>
    private void BeginSpeed(Touch touch, long pressedIn, Vector2 dragStart)
    {
        var hasRested = Clock.Frame - pressedIn > DragSpeed.RestSteps;
        var (firstPosition, firstStep) = hasRested ? (touch.Previous, Clock.Frame - 1) : (touch.Start, pressedIn);
        var firstPlace = PlaceOf(touch with { Position = firstPosition });
        var wayWithoutContent = view.LimitToScrollAxes(dragStart - firstPlace);
        speed.Start(Content.AnchoredPosition - wayWithoutContent, firstStep);
    }

    // ---- Beyond its edges the content follows less far than it is pulled: a pull of 100 may stretch it by 50 ----

    /// <summary>Pulls the content to a place. If that lies beyond its edges, the content stops on the way.</summary>
    private void PullTo(Vector2 target)
    {
        view.MoveContent(target - Content.AnchoredPosition);
        if (view.FindGeometry() is not { } place)
            return;
        var pull = WayBeyondEdges(place);
        if (pull == Vector2.Zero)
            return;
        var stretch = view.Elastic ? ScrollMotion.StretchFor(pull, place.View.Size) : Vector2.Zero;
        view.MoveContent(stretch - pull);
    }

    /// <summary>
    /// The target with which <see cref="PullTo"/> leaves the content where it is. So it does not jump if somebody takes
    /// hold of it beyond its edges.
    /// </summary>
    private Vector2 FindPulledPlace()
    {
        var present = Content.AnchoredPosition;
        if (view.FindGeometry() is not { } place)
            return present;
        var stretch = WayBeyondEdges(place);
        return present + (ScrollMotion.PullFor(stretch, place.View.Size) - stretch);
    }

    /// <summary>How far the content lies beyond its edges, and in which direction; 0 within them.</summary>
    private Vector2 WayBeyondEdges(ScrollGeometry place) => -view.LimitToScrollAxes(place.OffsetToBounds);

    /// <summary>Where a pointer is, in the units of the content's place.</summary>
    private Vector2 PlaceOf(Touch touch) => Control.PositionOn(Content.Parent!, touch);
}
