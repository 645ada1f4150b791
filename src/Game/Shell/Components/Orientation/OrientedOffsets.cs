using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the distances of a stretched element from the edges of its parent. In a wide window both the element and these
/// distances grow with the window's width.
/// </summary>
public sealed class OrientedOffsets : OrientationAdapter
{
    /// <summary>Height by width of the upright window for which templates are drawn.</summary>
    private const float BaseRatio = 1.775f;

    /// <summary>Seconds after the window's change.</summary>
    public float Delay;

    private Vector2 portraitOffsetMax,
        portraitOffsetMin,
        landscapeOffsetMax,
        landscapeOffsetMin;

    protected override void OnCreate()
    {
        var rect = Object.AddRect();
        var screen = ScreenShape.Instance;
        var portraitGrowth = screen.IsExtraTall ? screen.AspectRatio / BaseRatio : 1;
        portraitOffsetMax = rect.OffsetMax * portraitGrowth;
        portraitOffsetMin = rect.OffsetMin * portraitGrowth;
        landscapeOffsetMax = rect.OffsetMax;
        landscapeOffsetMin = rect.OffsetMin;
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        var rect = Object.AddRect();
        if (!IsLandscape)
        {
            Object.LocalScale = Vector3.One;
            (rect.OffsetMax, rect.OffsetMin) = (portraitOffsetMax, portraitOffsetMin);
            return;
        }

        var scale = WidthByHeight;
        Object.LocalScale = new Vector3(scale);
        (rect.OffsetMax, rect.OffsetMin) = (landscapeOffsetMax * scale, landscapeOffsetMin * scale);
    }
}
