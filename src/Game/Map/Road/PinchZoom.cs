using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two fingers, or the wheel with the control key, show more of the road. The buttons around it stay as they are.</summary>
public sealed class PinchZoom : Component
{
    private const float WheelStep = 0.25f, MultiTouchDelay = 2.5f;

    /// <summary>Change for a pixel between the fingers.</summary>
    public float ZoomSpeed = 0.05f;

    /// <summary>Half of the height that is seen, from the usual view to the widest.</summary>
    public float MinZoomSize = 3, MaxZoomSize = 5;

    public float Size { get; private set; } = 3;

    private (Vector2 First, Vector2 Second)? before;

    /// <summary>The road, while it waits for the end of a pinch: it would follow one of the fingers.</summary>
    private ScrollView? waiting;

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

    /// <summary>Each level leaves multi-touch off.</summary>
    public void EnableMultiTouch() => Stage.Current.Service<InputService>().MultiTouch = true;

    private static bool IsMapOnTop => ScreenStack.HasInstance && ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    private void OnWheel(float notches)
    {
        if (IsMapOnTop && InputController.IsInputEnabled) SetSize(Size - notches * WheelStep);
    }

    protected override void OnFrame()
    {
        if (Touches.Held is not [var first, var second] || !IsMapOnTop)
        {
            EndPinch();
            return;
        }

        if (before is null) HoldRoad();
        if (before is { } last) Pinch(Vector2.Distance(last.First, last.Second), Vector2.Distance(first.Position, second.Position));
        before = (first.Position, second.Position);
    }

    private void HoldRoad()
    {
        if (Object.Parent is not { } map || map.Get<ScrollView>() is not { Enabled: true } road) return;
        waiting = road;
        road.Enabled = false;
        road.Halt();
    }

    private void EndPinch()
    {
        before = null;
        if (waiting != null) waiting.Enabled = true;
        waiting = null;
    }

    /// <summary>Fingers that move apart come nearer to the ground.</summary>
    public void Pinch(float distanceBefore, float distanceNow) => SetSize(Size + (distanceBefore - distanceNow) * ZoomSpeed);

    private void SetSize(float wanted)
    {
        Size = Math.Clamp(wanted, MinZoomSize, MaxZoomSize);
        Object.Require<RoadScale>().ShowMore(Size / MinZoomSize);
    }
}
