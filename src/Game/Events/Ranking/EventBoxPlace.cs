using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts a box where there is room for it: above the board in an upright window, beside it in a wide one.
/// </summary>
public sealed class EventBoxPlace : Component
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
