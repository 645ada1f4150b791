using Pelloria.Engine;

namespace Pelloria.Game;

// Rows, columns and grids that arrange their parts in another way in a wide window. The scene "Components" shows them
// at work.

/// <summary>Gives a row or a column one set of distances in an upright window and another in a wide one.</summary>
public sealed class OrientedLayoutGroup : OrientationAdapter
{
    private const float Delay = 0.1f;

    /// <summary>Its object has a column, not a row.</summary>
    public bool IsVertical;
    public Padding PortraitPadding,
        LandscapePadding;
    public float PortraitSpacing,
        LandscapeSpacing;
    public Alignment PortraitAlignment,
        LandscapeAlignment;

    protected override void OnShown() => CallLater(nameof(Apply), Delay);

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        LineLayout? line = IsVertical ? Object.Get<VerticalLayout>() : Object.Get<HorizontalLayout>();
        if (line == null)
            return;
        line.Padding = IsLandscape ? LandscapePadding : PortraitPadding;
        line.Spacing = IsLandscape ? LandscapeSpacing : PortraitSpacing;
        line.Align = IsLandscape ? LandscapeAlignment : PortraitAlignment;
    }
}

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

/// <summary>Gives a grid one number of columns or rows in an upright window and another in a wide one.</summary>
public sealed class OrientedGridConstraint : OrientationAdapter
{
    public int LandscapeConstraint = 1,
        PortraitConstraint = 1;

    /// <summary>Seconds after the window's change: other parts of the screen move first.</summary>
    public float Delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply() => Object.Require<GridLayout>().Count = IsLandscape ? LandscapeConstraint : PortraitConstraint;

    protected override void OnShown() => Apply();
}
