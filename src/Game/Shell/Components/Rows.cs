using Pelloria.Engine;

namespace Pelloria.Game;

// Rows, columns and grids that fill in another way in a wide window.

/// <summary>A row or a column with other distances in a wide window.</summary>
public sealed class OrientedLayoutGroup : OrientationAdapter
{
    private const float Delay = 0.1f;

    public bool IsVertical;
    public Padding PortraitPadding, LandscapePadding;
    public float PortraitSpacing, LandscapeSpacing;
    public Alignment PortraitAlignment, LandscapeAlignment;

    protected override void OnShown() => CallLater(nameof(Apply), Delay);

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        LineLayout? line = IsVertical ? Object.Get<VerticalLayout>() : Object.Get<HorizontalLayout>();
        if (line == null) return;
        line.Padding = IsLandscape ? LandscapePadding : PortraitPadding;
        line.Spacing = IsLandscape ? LandscapeSpacing : PortraitSpacing;
        line.Align = IsLandscape ? LandscapeAlignment : PortraitAlignment;
    }
}

/// <summary>A grid that fills in another way in a wide window.</summary>
public sealed class OrientedGrid : OrientationAdapter
{
    public Alignment LandscapeGridAlignment, PortraitGridAlignment;
    public GridLimit LandscapeConstraints, PortraitConstraints;
    public Corner LandscapeStartCorner = Corner.LowerRight, PortraitStartCorner = Corner.LowerLeft;

    protected override void OnCreate()
    {
        if (Object.Get<GridLayout>() == null) Destroy(this);
    }

    protected override void OnShown()
    {
    }

    protected override void OnStart() => OnOrientationChanged(Current);

    public override void OnOrientationChanged(int orientation)
    {
        var grid = Object.Require<GridLayout>();
        if (Choose(orientation, PortraitGridAlignment, LandscapeGridAlignment) is not { } align) return;
        grid.Align = align;
        grid.Limit = Choose(orientation, PortraitConstraints, LandscapeConstraints)!.Value;
        grid.StartCorner = Choose(orientation, PortraitStartCorner, LandscapeStartCorner)!.Value;
    }
}

/// <summary>Columns or rows of a grid; follows a moment after a change.</summary>
public sealed class OrientedGridConstraint : OrientationAdapter
{
    public int LandscapeConstraint = 1, PortraitConstraint = 1;
    public float Delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply() => Object.Require<GridLayout>().Count = IsLandscape ? LandscapeConstraint : PortraitConstraint;

    protected override void OnShown() => Apply();
}
