using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses how a canvas fits the window. Its <c>Match</c> says what is always seen whole: 0 is the width for which its
/// screens are made, 1 the height, and in between it is a bit of both.
/// </summary>
public sealed class CanvasScaleHandler : Component
{
    private const float MatchWidth = 0;

    /// <summary>Match of a wide window that is longer than usual.</summary>
    private const float WideTallMatch = 0.75f;

    /// <summary>
    /// What wide screens need. Very long windows would show less of the height, nearly square ones less of the width.
    /// </summary>
    private const float LeastWideHeight = 800,
        LeastWideWidth = 1130;

    public float PortraitScreenMatchRatio = 1;
    public float LandscapeScreenMatchRatio = 0.7f;

    /// <summary>The size for which the canvas was made.</summary>
    private Vector2 size;

    private static bool IsTall => DeviceScreen.Tallness != Tallness.Normal;

    protected override void OnCreate()
    {
        if (Object.Get<Canvas>() is { } canvas)
            size = canvas.ReferenceSize;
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

    /// <summary>A window can become longer without being turned.</summary>
    private void Fit() => OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);

    /// <param name="orientation">The layout of the screens. While it is locked, as in a lesson, the window itself may
    /// have another form.</param>
    public void OnOrientationChanged(int orientation)
    {
        if (orientation is not (OrientationDetector.Portrait or OrientationDetector.LandscapeLeft))
            return;
        var canvas = Object.Require<Canvas>();
        var isWindowUpright = Stage.Current.View.IsPortrait;
        if (orientation == OrientationDetector.Portrait)
            FitUprightScreens(canvas, isWindowUpright);
        else if (isWindowUpright)
            FitWideScreensIntoUprightWindow(canvas);
        else
            FitWideScreens(canvas);
    }

    private void FitUprightScreens(Canvas canvas, bool isWindowUpright)
    {
        canvas.ReferenceSize = size;
        canvas.Match = isWindowUpright && IsTall ? MatchWidth : PortraitScreenMatchRatio;
    }

    private void FitWideScreensIntoUprightWindow(Canvas canvas)
    {
        canvas.ReferenceSize = size with { X = LeastWideWidth };
        canvas.Match = MatchWidth;
    }

    private void FitWideScreens(Canvas canvas)
    {
        canvas.ReferenceSize = size;
        canvas.Match = MathF.Max(IsTall ? WideTallMatch : LandscapeScreenMatchRatio, LeastMatch(canvas));
    }

    /// <summary>The lowest match with which a wide window shows all that screens need.</summary>
    private static float LeastMatch(Canvas canvas)
    {
        var pixels = Stage.Current.View.Pixels;
        var scaleByWidth = pixels.X / canvas.ReferenceSize.X;
        var scaleByHeight = pixels.Y / canvas.ReferenceSize.Y;
        if (scaleByWidth <= scaleByHeight)
            return MatchWidth;

        // The canvas enlarges screens by scaleByWidth^(1 - match) * scaleByHeight^match. With the largest scale at
        // which all that they need is seen, this is solved for the match.
        var largestScale = MathF.Min(pixels.Y / LeastWideHeight, pixels.X / LeastWideWidth);
        return MathF.Log(largestScale / scaleByWidth) / MathF.Log(scaleByHeight / scaleByWidth);
    }
}
