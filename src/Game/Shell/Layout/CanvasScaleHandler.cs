using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses how large a canvas shows its screens, so that all they need is seen in a window of any shape.
/// </summary>
public sealed class CanvasScaleHandler : Component
{
    /// <summary>Values of a canvas's <c>Match</c>: what is always seen whole.</summary>
    private const float MatchWidth = 0,
        MatchHeight = 1;

    /// <summary>
    /// Wide screens match a bit of both, the height more than the width: even more in a window that is longer than
    /// usual.
    /// </summary>
    private const float WideMatch = 0.7f,
        LongWideMatch = 0.75f;

    /// <summary>What wide screens need.</summary>
    private const float LeastWideHeight = 800,
        LeastWideWidth = 1130;

    /// <summary>The size for which the canvas was made.</summary>
    private Vector2 designSize;

    private static bool IsWindowLong => DeviceScreen.Tallness != Tallness.Normal;

    private static Vector2 Pixels => Stage.Current.View.Pixels;

    protected override void OnCreate()
    {
        if (Object.Get<Canvas>() is { } canvas)
            designSize = canvas.ReferenceSize;
        else
            Destroy(this);
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += Fit;
        Fit();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= Fit;
    }

    /// <summary>As a scene opens, the layout may be decided only after this canvas has been shown.</summary>
    protected override void OnStart() => Fit();

    private void OnOrientationChanged(Orientation orientation) => Fit();

    /// <summary>
    /// Usually the screens are upright in an upright window, and wide in a wide one. While their layout is locked, as
    /// in a lesson, the player may give the window another shape.
    /// </summary>
    private void Fit()
    {
        var areScreensWide = OrientationDetector.IsLandscape;
        var isWindowWide = !Stage.Current.View.IsPortrait;
        if (areScreensWide && isWindowWide)
            // This size has the window's own shape, so it fits by width and height alike.
            SetCanvas(Pixels / ScaleOfWideScreens(), MatchWidth);
        else if (areScreensWide)
            SetCanvas(designSize with { X = LeastWideWidth }, MatchWidth);
        else
            SetCanvas(designSize, !isWindowWide && IsWindowLong ? MatchWidth : MatchHeight);
    }

    private void SetCanvas(Vector2 referenceSize, float match)
    {
        var canvas = Object.Require<Canvas>();
        canvas.ReferenceSize = referenceSize;
        canvas.Match = match;
    }

    /// <summary>How many pixels a unit of the screens takes in a wide window.</summary>
    private float ScaleOfWideScreens()
    {
        var (byWidth, byHeight) = (Pixels.X / designSize.X, Pixels.Y / designSize.Y);
        // Between both scales: a match of 0 would take that by width alone, a match of 1 that by height.
        var match = IsWindowLong ? LongWideMatch : WideMatch;
        var scale = MathF.Pow(byWidth, 1 - match) * MathF.Pow(byHeight, match);
        // At a larger scale, less than the least width or height would fit into the window.
        var largestScale = MathF.Min(Pixels.X / LeastWideWidth, Pixels.Y / LeastWideHeight);
        return MathF.Min(scale, largestScale);
    }
}
