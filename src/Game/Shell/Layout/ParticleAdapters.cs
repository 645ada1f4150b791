using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The mark of the current level with two effects below it.</summary>
public sealed class CurrLevelParticleManage : OrientationAdapter
{
    protected override void OnShown()
    {
    }

    public override void OnOrientationChanged(int orientation)
    {
        var (own, sparks, ring) = orientation == OrientationDetector.LandscapeLeft ? (2.5f / 0.9f, 1.5f, 1 / 0.6f) : (1, 1, 1);
        Object.LocalScale = new Vector3(own);
        if (Object.Children is not [var first, var second, ..]) return;
        // They have its scale already.
        first.LocalScale = new Vector3(sparks / own);
        second.LocalScale = new Vector3(ring / own);
    }
}
