/*
 * Keeps a square picture large enough to cover its parent. Showing it or turning the window
 * schedules OnOrientationChangeEvent, which sets anchors, size and place anew from the parent's
 * present size. OnStart separately sets how the canvas matches the window.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A square picture that covers its parent: upright it stands on its lower edge, wide in its middle.</summary>
public sealed class UIBackground : OrientationAdapter
{
    private const float EnableDelay = 0.25f, WideMatch = 0.7f, TallRatio = 1.9f;

    public Canvas? UICanvas;

    protected override void OnShown() => CallLater(nameof(OnOrientationChangeEvent), EnableDelay);

    protected override void OnStart()
    {
        if (UICanvas == null) return;
        // Upright, a window of 1080 by 2400 has a ratio of 2.22 and gets 0; one of 1080 by 1920
        // gets 1.
        UICanvas.Match = IsWide ? WideMatch : 1 / Stage.Current.View.Aspect > TallRatio ? 0 : 1;
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(OnOrientationChangeEvent), EnableDelay);

    public void OnScreenSizeChanged() => CallLater(nameof(OnOrientationChangeEvent), 0.1f);

    public void OnOrientationChangeEvent()
    {
        if (Object.Rect is not { } rect || Object.Parent is not { Rect: { } frame }) return;
        var hold = IsWide ? new Vector2(0.5f) : new Vector2(0.5f, 0);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (hold, hold, hold);
        // The side is the parent's longer one: in a wide parent of 1920 by 1080 the square stands
        // out by 420 above and below.
        rect.SetSize(new Vector2(IsWide ? frame.Size.X : frame.Size.Y));
        Object.AnchoredPosition3 = Vector3.Zero;
    }
}
