using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives an element one size in an upright window and another in a wide one.</summary>
public sealed class OrientedSize : OrientationAdapter
{
    public Vector2 LandscapeSize,
        PortraitSize;

    /// <summary>Seconds after the window's change: other parts of the screen move first.</summary>
    public float Delay = 0.5f;

    public override void OnOrientationChanged(Orientation orientation) => CallLater(nameof(Apply), Delay);

    public void Apply() =>
        Object.GetOrAddRect().SizeDelta = Current == Orientation.Portrait ? PortraitSize : LandscapeSize;

    protected override void OnShown() => Apply();
}
