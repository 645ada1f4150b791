using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets a grid fill from another corner and in another direction in a wide window.</summary>
public sealed class OrientedGrid : OrientationAdapter
{
    public Alignment LandscapeGridAlignment,
        PortraitGridAlignment;
    public GridLimit LandscapeConstraints,
        PortraitConstraints;
    public Corner LandscapeStartCorner = Corner.LowerRight,
        PortraitStartCorner = Corner.LowerLeft;

    protected override void OnCreate()
    {
        if (Object.Get<GridLayout>() == null)
            Destroy(this);
    }

    /// <summary>Not at once, but with the first frame.</summary>
    protected override void OnShown() { }

    protected override void OnStart() => OnOrientationChanged(Current);

    public override void OnOrientationChanged(int orientation)
    {
        var grid = Object.Require<GridLayout>();
        if (Choose(orientation, PortraitGridAlignment, LandscapeGridAlignment) is not { } align)
            return;
        grid.Align = align;
        grid.Limit = Choose(orientation, PortraitConstraints, LandscapeConstraints)!.Value;
        grid.StartCorner = Choose(orientation, PortraitStartCorner, LandscapeStartCorner)!.Value;
    }
}
