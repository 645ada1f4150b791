using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes an effect larger in a wide window.</summary>
public sealed class OrientedEffectScale : OrientationAdapter
{
    /// <summary>How much larger: the effect's scale in a wide window by that in an upright one.</summary>
    private const float WideGrowth = 0.55f / 0.35f;

    public override void OnOrientationChanged(Orientation orientation) =>
        Object.LocalScale = new Vector3(orientation == Orientation.Landscape ? WideGrowth : 1);
}
