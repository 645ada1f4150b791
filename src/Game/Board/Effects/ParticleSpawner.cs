using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives access to the pool of effects that the whole game uses: trails, splashes and the flying copies of sweets.
/// </summary>
public static class ParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("ParticleSpawn");

    /// <summary>Where effects belong that were put under another parent and are done.</summary>
    public static SceneObject ParticlePoolRoot => ParticlePool.Object;

    /// <summary>Higher than anything that a window draws over itself.</summary>
    private const int OverWindow = 1000;

    /// <summary>Shows a burst around a part of a window. The part stays in front of it.</summary>
    public static void SpawnBehind(SceneObject part, string effect, float size)
    {
        part.GetOrAdd<SortingGroup>().SortingOrder = OverWindow + 1;
        SpawnBefore(part, effect, size);
    }

    /// <summary>
    /// Shows an effect in front of a part of a window. It is gone with the window. Elsewhere effects lie below all
    /// windows.
    /// </summary>
    public static void SpawnBefore(SceneObject part, string effect, float size = 1)
    {
        if (ParticlePool.Spawn(effect, part.Parent, part.Position with { Z = -5 }) is not { } shown)
            return;
        shown.LocalScale = new Vector3(size);
        shown.GetOrAdd<SortingGroup>().SortingOrder = OverWindow;
    }
}

/// <summary>The pool of the ghosts and their trails.</summary>
public static class GhostParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("GhostParticleSpawn");
}
