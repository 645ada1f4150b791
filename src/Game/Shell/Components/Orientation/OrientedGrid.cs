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

    /// <summary>The grid is filled with the first frame, not as soon as it is shown.</summary>
    protected override void OnShown() { }

    protected override void OnStart() => OnOrientationChanged(Current);

    public override void OnOrientationChanged(Orientation orientation)
    {
        var grid = Object.Require<GridLayout>();
        switch (orientation)
        {
            case Orientation.Portrait:
                grid.Align = PortraitGridAlignment;
                grid.Limit = PortraitConstraints;
                grid.StartCorner = PortraitStartCorner;
                break;
            case Orientation.Landscape:
                grid.Align = LandscapeGridAlignment;
                grid.Limit = LandscapeConstraints;
                grid.StartCorner = LandscapeStartCorner;
                break;
        }
    }
}
