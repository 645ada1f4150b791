using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way to the pool of the board's effects: trails, splashes and the flying copies of candies.</summary>
public static class ParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("ParticleSpawn");

    /// <summary>Where effects belong that were put under another parent and are done.</summary>
    public static SceneObject PartiplePoolRoot => ParticlePool.Object;

    /// <summary>Higher than anything that a window draws over itself.</summary>
    private const short OverWindow = 1000;

    /// <summary>Before a part of a window. Elsewhere effects lie below all windows.</summary>
    public static void SpawnBefore(SceneObject part, string effect)
    {
        if (ParticlePool.Spawn(effect, position: part.Position with { Z = -5 }) is not { } shown) return;
        var group = shown.GetOrAdd<SortingGroup>();
        group.SortingOrder = OverWindow;
        for (var above = part; above != null; above = above.Parent)
        {
            if (above.Get<SortingGroup>() is not { Plane: > 0 } window) continue;
            group.Plane = window.Plane;
            return;
        }
    }
}

/// <summary>The pool of the ghosts and their trails.</summary>
public static class GhostParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("GhostParticleSpawn");
}
