using System.Numerics;

namespace Pelloria.Game;

/// <summary>Puts an element in one place in an upright window and in another in a wide one.</summary>
public sealed class OrientedAnchoredPosition : OrientationAdapter
{
    public Vector2 PortraitAnchoredPosition,
        LandscapeAnchoredPosition;

    protected override void OnCreate()
    {
        if (Object.Rect is null)
            Destroy(this);
    }

    public override void OnOrientationChanged(Orientation orientation)
    {
        if (Object.Rect is not null)
            Object.AnchoredPosition = Choose(orientation, PortraitAnchoredPosition, LandscapeAnchoredPosition);
    }
}
