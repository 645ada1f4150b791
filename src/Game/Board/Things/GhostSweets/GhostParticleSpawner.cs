using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives access to the pool of the flying ghosts and their trails.</summary>
public static class GhostParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("GhostParticleSpawn");
}
