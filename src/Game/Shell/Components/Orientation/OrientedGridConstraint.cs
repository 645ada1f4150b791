using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives a grid one number of columns or rows in an upright window and another in a wide one.</summary>
public sealed class OrientedGridConstraint : OrientationAdapter
{
    public int LandscapeConstraint = 1,
        PortraitConstraint = 1;

    /// <summary>Seconds after the window's change: other parts of the screen move first.</summary>
    public float Delay = 0.5f;

    public override void OnOrientationChanged(Orientation orientation) => CallLater(nameof(Apply), Delay);

    public void Apply() => Object.Require<GridLayout>().Count = IsLandscape ? LandscapeConstraint : PortraitConstraint;

    protected override void OnShown() => Apply();
}
