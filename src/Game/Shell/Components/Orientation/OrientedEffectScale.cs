using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes an effect larger in a wide window.</summary>
public sealed class OrientedEffectScale : OrientationAdapter
{
    private const float Wide = 0.55f,
        Upright = 0.35f;

    public override void OnOrientationChanged(int orientation) =>
        Object.LocalScale = new Vector3(orientation == OrientationDetector.LandscapeLeft ? Wide / Upright : 1);
}
