using Pelloria.Engine;

namespace Pelloria.Game;

// Rows, columns and grids that fill in another way in a wide window.

/// <summary>A row or a column with other distances in a wide window.</summary>
public sealed class LayoutGroupHandler : OrientationAdapter
{
    private const float Delay = 0.1f;

    public bool isVerticleLayout;
    public Padding Padding_P, Padding_L;
    public float Spacing_P, Spacing_L;
    public Alignment ChildAlignMent_P, ChildAlignMent_L;

    protected override void OnShown() => CallLater(nameof(OnOrientationChange), Delay);

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(OnOrientationChange), Delay);

    public void OnOrientationChange()
    {
        LineLayout? line = isVerticleLayout ? Object.Get<VerticalLayout>() : Object.Get<HorizontalLayout>();
        if (line == null) return;
        line.Padding = IsLandscape ? Padding_L : Padding_P;
        line.Spacing = IsLandscape ? Spacing_L : Spacing_P;
        line.Align = IsLandscape ? ChildAlignMent_L : ChildAlignMent_P;
    }
}

/// <summary>A grid that fills in another way in a wide window.</summary>
public sealed class GridLayoutHandler : OrientationAdapter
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
public sealed class UIPopup_Constraints : OrientationAdapter
{
    public int LandscapeConstraint = 1, PortraitConstraint = 1;
    public float delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(ChangSize), delay);

    public void ChangSize() => Object.Require<GridLayout>().Count = IsLandscape ? LandscapeConstraint : PortraitConstraint;

    protected override void OnShown() => ChangSize();
}
