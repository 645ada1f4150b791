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

    /// <summary>The distances that the template gives.</summary>
    private Vector2 offsetMax,
        offsetMin;

    /// <summary>In an upright window the distances only grow if the window was very high when the game began.</summary>
    private float uprightGrowth;

    protected override void OnCreate()
    {
        var rect = Object.GetOrAddRect();
        var screen = ScreenShape.Instance;
        uprightGrowth = screen.IsExtraTall ? screen.HeightByWidth / BaseRatio : 1;
        (offsetMax, offsetMin) = (rect.OffsetMax, rect.OffsetMin);
    }

    public override void OnOrientationChanged(Orientation orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        // In a wide window the element itself is drawn larger, too. In an upright one only its distances may grow.
        Object.LocalScale = new Vector3(IsLandscape ? WidthByHeight : 1);
        var growth = IsLandscape ? WidthByHeight : uprightGrowth;
        var rect = Object.GetOrAddRect();
        rect.OffsetMax = offsetMax * growth;
        rect.OffsetMin = offsetMin * growth;
    }
}
