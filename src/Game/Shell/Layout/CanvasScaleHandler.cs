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
    public float LandScapeScreenMatchRatio = 0.7f;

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
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= Fit;
    }

    protected override void OnStart() => Fit();

    /// <summary>A window can become longer without being turned.</summary>
    private void Fit() => OnOrientationChanged(OrientationDetector.instance.currentOrientation);

    public void OnOrientationChanged(int orientation)
    {
        var canvas = Object.Require<Canvas>();
        var isTall = OrientationDetector.instance.isExtraTallResolutionDetected > 0;
        // Until a move or a won level is over, screens stay wide though the window has become upright.
        var isSqueezed = orientation == OrientationDetector.LandscapeLeft && Stage.Current.View.IsPortrait;
        canvas.ReferenceSize = isSqueezed ? size with { X = LeastWideWidth } : size;
        if (isSqueezed) canvas.Match = 0;
        else if (orientation == OrientationDetector.Portrait) canvas.Match = isTall ? 0 : PortraitScreenMatchRatio;
        else if (orientation == OrientationDetector.LandscapeLeft) canvas.Match = MathF.Max(isTall ? WideTallMatch : LandScapeScreenMatchRatio, LeastMatch(canvas));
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
