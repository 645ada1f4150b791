using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a square picture cover its parent. In an upright window it stands on the lower edge, in a wide one its upper
/// and lower ends are cut off alike.
/// </summary>
public sealed class UIBackground : OrientationAdapter
{
    private const float Delay = 0.25f,
        ResizeDelay = 0.1f;

    /// <summary>What a canvas shows whole: its width, its height, or in a wide window a bit of both.</summary>
    private const float MatchWidth = 0,
        MatchHeight = 1,
        WideMatch = 0.7f;

    /// <summary>Only for a screen with a canvas of its own, which is fitted once.</summary>
    public Canvas? UICanvas;

    protected override void OnShown() => CallLater(nameof(Apply), Delay);

    protected override void OnStart()
    {
        if (UICanvas != null)
            UICanvas.Match = IsLandscape ? WideMatch : UprightMatch;
    }

    private static float UprightMatch
    {
        get
        {
            var heightByWidth = 1 / Stage.Current.View.Aspect;
            var isExtraTall = heightByWidth > ScreenShape.ExtraTallRatio;
            return isExtraTall ? MatchWidth : MatchHeight;
        }
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void OnScreenSizeChanged() => CallLater(nameof(Apply), ResizeDelay);

    public void Apply()
    {
        if (Object.Rect is not { } rect || Object.Parent is not { Rect: { } frame })
            return;
        var hold = IsLandscape ? new Vector2(0.5f) : new Vector2(0.5f, 0);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (hold, hold, hold);
        rect.SetSize(new Vector2(IsLandscape ? frame.Size.X : frame.Size.Y));
        Object.AnchoredPosition3 = Vector3.Zero;
    }
}
