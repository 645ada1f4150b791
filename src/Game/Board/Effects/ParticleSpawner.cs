using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way to the pool of the board's effects: trails, splashes and the flying copies of candies.</summary>
public static class ParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("ParticleSpawn");

    /// <summary>Where effects belong that were put under another parent and are done.</summary>
    public static SceneObject PartiplePoolRoot => ParticlePool.Object;
}

/// <summary>The pool of the ghosts and their trails.</summary>
public static class GhostParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("GhostParticleSpawn");
}
