using System.Numerics;

namespace Pelloria.Game;

/// <summary>Place of an element.</summary>
public sealed class OrientedAnchoredPosition : OrientationAdapter
{
    public Vector2 PortraitAnchoredPosition, LandscapeAnchoredPosition;

    protected override void OnCreate()
    {
        if (Object.Rect is null) Destroy(this);
    }

    public override void OnOrientationChanged(int orientation)
    {
        if (Object.Rect is not null && Choose(orientation, PortraitAnchoredPosition, LandscapeAnchoredPosition) is { } place)
            Object.AnchoredPosition = place;
    }
}
