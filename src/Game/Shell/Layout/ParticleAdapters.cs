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
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Object.LocalScale = new Vector3(isWide ? 2.5f / 0.9f : 1);
        if (Object.Children is not [var sparks, var ring, ..]) return;
        sparks.LocalScale = new Vector3(isWide ? 1.5f : 1);
        ring.LocalScale = new Vector3(isWide ? 1 / 0.6f : 1);
    }
}
