using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A particle that has particles of its own, as sparks leave smoke behind.</summary>
/// <param name="Birth">The age of the effect at which it came out.</param>
/// <param name="Life">How long it lives, in seconds.</param>
internal readonly record struct ParentParticle(Emitter Emitter, ParticleTraits Traits, float Birth, float Life)
{
    internal ParentParticle(Emitter emitter, ParticleTraits traits)
        : this(emitter, traits, emitter.BirthOf(traits.Number), emitter.LifeOf(traits)) { }

    internal float End => Birth + Life;

    /// <summary>Where it is at an age, in board units; once it is gone, where it ended.</summary>
    internal Vector2 PositionAt(float age) =>
        ParticleFlight.PositionOf(Emitter, Traits, Math.Min(age, Life), Life, velocity: out _);
}
