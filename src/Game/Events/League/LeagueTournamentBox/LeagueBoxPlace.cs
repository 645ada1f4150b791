using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts a box beside the board where there is room for it: each way to hold the device has its own place.
/// </summary>
public sealed class LeagueBoxPlace : Component
{
    /// <summary>The place while the device is held upright.</summary>
    public Vector2 Upright = new(-20, -204);

    /// <summary>The place while the device lies on its side.</summary>
    public Vector2 Wide = new(-10, -8);

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        Apply(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    private void Apply(Orientation orientation) =>
        Object.AnchoredPosition = orientation == Orientation.Landscape ? Wide : Upright;
}
