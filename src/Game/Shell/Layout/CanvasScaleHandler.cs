using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses how a canvas fits the window. Its <c>Match</c> says what is always seen whole: 0 is the width for which its
/// screens are made, 1 the height, and in between it is a bit of both.
/// </summary>
public sealed class CanvasScaleHandler : Component
{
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
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        var isWindowUpright = Stage.Current.View.IsPortrait;
        var isTall = OrientationDetector.Instance.Tallness > 0;
        canvas.ReferenceSize = isWide && isWindowUpright ? size with { X = LeastWideWidth } : size;
        canvas.Match = (isWide, isWindowUpright) switch
        {
            (true, true) => 0,
            (true, false) => MathF.Max(isTall ? WideTallMatch : LandscapeScreenMatchRatio, LeastMatch(canvas)),
            (false, true) when isTall => 0,
            _ => PortraitScreenMatchRatio,
        };
    }

    /// <summary>The lowest match with which a wide window shows all that screens need.</summary>
    private static float LeastMatch(Canvas canvas)
    {
        var pixels = Stage.Current.View.Pixels;
        var (byWidth, byHeight) = (pixels.X / canvas.ReferenceSize.X, pixels.Y / canvas.ReferenceSize.Y);
        var needed = MathF.Min(pixels.Y / LeastWideHeight, pixels.X / LeastWideWidth);
        // The canvas is enlarged by byWidth^(1 - match) * byHeight^match. Solved for the match that gives just what is
        // needed:
        return byWidth <= byHeight ? 0 : MathF.Log(needed / byWidth) / MathF.Log(byHeight / byWidth);
    }
}
