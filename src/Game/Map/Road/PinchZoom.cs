using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player see more of the road, with two fingers or with the wheel and the control key. The buttons around it
/// stay as they are.
/// </summary>
public sealed class PinchZoom : Component
{
    /// <summary>Change of <see cref="Size"/> for one notch of the wheel.</summary>
    private const float WheelStep = 0.25f;

    /// <summary>Seconds until two fingers count, once the map is shown.</summary>
    private const float MultiTouchDelay = 2.5f;

    /// <summary>Change of <see cref="Size"/> for each pixel that the fingers come nearer to each other.</summary>
    public float ZoomSpeed = 0.05f;

    /// <summary>Smallest and largest <see cref="Size"/>: the usual view, and the widest.</summary>
    public float MinZoomSize = 3,
        MaxZoomSize = 5;

    /// <summary>Half of the height that is seen: the larger it is, the farther away the road.</summary>
    public float Size { get; private set; }

    /// <summary>Where the two fingers were in the last frame; null while there are not two.</summary>
    private (Vector2 First, Vector2 Second)? fingersBefore;

    /// <summary>
    /// The road's view, which is switched off during a pinch: it would follow one of the fingers. Null otherwise.
    /// </summary>
    private ScrollView? heldRoad;

    protected override void OnEnable()
    {
        Touches.Zoomed += OnWheel;
        SetSize(MinZoomSize);
        CallLater(nameof(EnableMultiTouch), MultiTouchDelay);
    }

    protected override void OnDisable()
    {
        Touches.Zoomed -= OnWheel;
        CancelCalls(nameof(EnableMultiTouch));
        EndPinch();
    }

    /// <summary>Each level switches multi-touch off when it ends.</summary>
    public void EnableMultiTouch() => Stage.Current.Service<InputService>().MultiTouch = true;

    private static bool IsMapOnTop =>
        ScreenStack.HasInstance && ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    private void OnWheel(float notches)
    {
        if (IsMapOnTop && InputController.IsInputEnabled)
            SetSize(Size - notches * WheelStep);
    }

    protected override void OnFrame()
    {
        if (Touches.Held is not [var first, var second] || !IsMapOnTop)
        {
            EndPinch();
            return;
        }

        if (fingersBefore is { } last)
            Pinch(Vector2.Distance(last.First, last.Second), Vector2.Distance(first.Position, second.Position));
        else
            HoldRoad();
        fingersBefore = (first.Position, second.Position);
    }

    private void HoldRoad()
    {
        if (Object.Parent is not { } map || map.Get<ScrollView>() is not { Enabled: true } road)
            return;
        heldRoad = road;
        road.Enabled = false;
        road.StopScrolling();
    }

    private void EndPinch()
    {
        fingersBefore = null;
        if (heldRoad != null)
            heldRoad.Enabled = true;
        heldRoad = null;
    }

    /// <summary>Fingers that move apart come nearer to the ground.</summary>
    public void Pinch(float distanceBefore, float distanceNow) =>
        SetSize(Size + (distanceBefore - distanceNow) * ZoomSpeed);

    private void SetSize(float wanted)
    {
        Size = Math.Clamp(wanted, MinZoomSize, MaxZoomSize);
        Object.Require<RoadScale>().SetZoom(Size / MinZoomSize);
    }
}
