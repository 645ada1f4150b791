using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Chooses what a canvas always shows whole: its height, or on tall windows its width.</summary>
public sealed class CanvasScaleHandler : Component
{
    private const float WideTallMatch = 0.75f;

    // Wide screens need this size: windows longer than any phone would show less of its height, nearly square ones of its width.
    private const float LeastWideHeight = 800, LeastWideWidth = 1130;

    public float PortraitScreenMatchRatio = 1;
    public float LandscapeScreenMatchRatio = 0.7f;

    private Vector2 size;

    protected override void OnCreate()
    {
        if (Object.Get<Canvas>() is { } canvas) size = canvas.ReferenceSize;
        else Destroy(this);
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

    /// <summary>Until a lesson, a move or a won level is over, screens keep their form though the window has been turned.</summary>
    public void OnOrientationChanged(int orientation)
    {
        if (orientation is not (OrientationDetector.Portrait or OrientationDetector.LandscapeLeft)) return;
        var canvas = Object.Require<Canvas>();
        var (isWide, isWindowUpright) = (orientation == OrientationDetector.LandscapeLeft, Stage.Current.View.IsPortrait);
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

    /// <summary>The match from which a wide window shows the least size.</summary>
    private static float LeastMatch(Canvas canvas)
    {
        var pixels = Stage.Current.View.Pixels;
        var (byWidth, byHeight) = (pixels.X / canvas.ReferenceSize.X, pixels.Y / canvas.ReferenceSize.Y);
        var needed = MathF.Min(pixels.Y / LeastWideHeight, pixels.X / LeastWideWidth);
        return byWidth <= byHeight ? 0 : MathF.Log(needed / byWidth) / MathF.Log(byHeight / byWidth);
    }
}
