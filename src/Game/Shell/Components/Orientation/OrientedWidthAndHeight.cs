using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives an element one size in an upright window and another in a wide one: with its first frame, and at once when the
/// window changes.
/// </summary>
public sealed class OrientedWidthAndHeight : OrientationAdapter
{
    public Vector2 LandscapeSize,
        PortraitSize;

    public override void OnOrientationChanged(Orientation orientation) =>
        Object.GetOrAddRect().SizeDelta = orientation == Orientation.Landscape ? LandscapeSize : PortraitSize;

    /// <summary>Nothing yet: the size is set with the first frame.</summary>
    protected override void OnShown() { }

    protected override void OnStart() => OnOrientationChanged(Current);
}
