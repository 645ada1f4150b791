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
        Resize(Object, isWide ? 2.5f / 0.9f : 1);
        if (Object.Children is not [var sparks, var ring, ..]) return;
        Resize(sparks, isWide ? 1.5f : 1);
        Resize(ring, isWide ? 1 / 0.6f : 1);
    }

    // A scale would hold for the effects below it once more.
    private static void Resize(SceneObject part, float size)
    {
        if (part.Get<ParticleView>() is { } particles) particles.Size = size;
    }
}
