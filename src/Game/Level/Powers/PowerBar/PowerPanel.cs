using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Slides the bar of powers in and out, and makes a column of it in a wide window.</summary>
public sealed class PowerPanel : Component
{
    internal const float SlideTime = 0.3f;

    /// <summary>How far the hidden bar is from its place.</summary>
    private const float HiddenOffset = 400;

    public GridLayout? Buttons;

    private bool isShown;

    /// <summary>
    /// Where the bar is while it is hidden: beyond the lower edge of an upright window, or the right edge of a wide
    /// one.
    /// </summary>
    private static Vector2 HiddenPlace =>
        OrientationDetector.IsLandscape ? new Vector2(HiddenOffset, 0) : new Vector2(0, -HiddenOffset);

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void Slide(bool shown)
    {
        if (isShown == shown)
            return;
        isShown = shown;
        Tween.Stop(Object);
        Object.DoAnchorPos(shown ? Vector2.Zero : HiddenPlace, SlideTime).SetEase(shown ? Ease.OutBack : Ease.InBack);
    }

    private void OnOrientationChanged(Orientation orientation)
    {
        // At once, like everything else in a window that has been turned.
        Tween.Stop(Object);
        Object.AnchoredPosition = isShown ? Vector2.Zero : HiddenPlace;
        if (Buttons != null)
            Buttons.Limit = OrientationDetector.IsLandscape ? GridLimit.Columns : GridLimit.Rows;
    }
}
