using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Walks over the particles of an effect that can be seen now, emitter by emitter. An emitter may sit on the particles
/// of another one, its parent, as smoke does on sparks. Then its particles are walked for one spark after another.
/// Allocates nothing, as it is used in every frame.
/// </summary>
public struct ParticleEnumerator
{
    // They keep the random values of emitters, and of the particles on another one's particles, apart. Others would
    // change how effects look.
    private const int EmitterSeeds = 7919;
    private const int ChildEmitterSeeds = 104_729;
    private const int ParentParticleSeeds = 1299;

    /// <summary>Particles with less opacity cannot be seen on a screen with 256 steps of it.</summary>
    private const float LeastAlpha = 0.004f;

    private readonly ParticleView view;
    private readonly IReadOnlyList<Emitter> emitters;

    /// <summary>Seconds since the start of the effect.</summary>
    private readonly float age;

    /// <summary>Seconds from the start until the effect was stopped.</summary>
    private readonly float emitFor;
    private readonly Vector2 units;

    /// <summary>-1 before the first one.</summary>
    private int emitterIndex = -1;

    /// <summary>The parent's particles that are still to come; none for an emitter without a parent.</summary>
    private NumbersLeft parentsLeft;

    /// <summary>The one whose own particles are walked now; null for an emitter without a parent.</summary>
    private ParentParticle? parentParticle;

    /// <summary>The emitter's particles that are still to come, on the present parent particle if it has one.</summary>
    private NumbersLeft particlesLeft;
    private Particle current;

    internal ParticleEnumerator(ParticleView view, IReadOnlyList<Emitter> emitters, float age, float emitFor)
    {
        this.view = view;
        this.emitters = emitters;
        this.age = age;
        this.emitFor = emitFor;
        if (emitters.Count > 0)
            units = view.Units();
    }

    /// <summary>The numbers of particles that have not been looked at yet.</summary>
    /// <param name="range">The next one, and the one after the last.</param>
    private struct NumbersLeft((int From, int To) range)
    {
        private int next = range.From;
        private readonly int end = range.To;

        internal readonly bool IsEmpty => next >= end;

        internal int Take() => next++;
    }

    public readonly Particle Current => current;

    private readonly Emitter Emitter => emitters[emitterIndex];

    public readonly ParticleEnumerator GetEnumerator() => this;

    // ---- Which particle comes next ----

    public bool MoveNext()
    {
        do
        {
            while (!particlesLeft.IsEmpty)
                if (TryShow(particlesLeft.Take()))
                    return true;
        } while (GoToNextParentParticle() || GoToNextEmitter());

        return false;
    }

    /// <returns>Whether there is one that has particles of its own.</returns>
    private bool GoToNextParentParticle()
    {
        while (!parentsLeft.IsEmpty)
        {
            var parent = Emitter.Parent!;
            var on = new ParentParticle(parent, new ParticleTraits(SeedOf(parent), parentsLeft.Take()));
            parentParticle = on;
            particlesLeft = new NumbersLeft(ParticlesOn(on));
            if (!particlesLeft.IsEmpty)
                return true;
        }

        return false;
    }

    /// <summary>The numbers of the emitter's particles that a particle of the parent may have now.</summary>
    private readonly (int From, int To) ParticlesOn(in ParentParticle on)
    {
        var sinceBirth = age - on.Birth;
        return Emitter.AtParentsEnd
            ? Emitter.Alive(sinceBirth - on.Life, emitFor: float.MaxValue)
            : Emitter.Alive(sinceBirth, emitFor: on.Life);
    }

    private bool GoToNextEmitter()
    {
        for (emitterIndex++; emitterIndex < emitters.Count; emitterIndex++)
        {
            if (view.IsExtinguished && !Emitter.StaysBehind)
                continue;
            parentParticle = null;
            if (Emitter.Parent is { } parent)
                parentsLeft = new NumbersLeft((FirstWithParticles(parent), parent.Alive(age, emitFor).To));
            else
                particlesLeft = new NumbersLeft(Emitter.Alive(age, emitFor));
            return true;
        }

        return false;
    }

    /// <summary>
    /// The first particle of the parent that may have any of its own. A spark that is gone may have left smoke behind,
    /// which lives until the emitter's end: so it is the first one that was alive that long ago. One more than needed
    /// does no harm.
    /// </summary>
    private readonly int FirstWithParticles(Emitter parent)
    {
        // A burst alone has few particles: all of them are looked at.
        if (parent.Rate <= 0)
            return 0;
        var firstAlive = parent.Alive(age - Emitter.End, emitFor).From;
        return Math.Max(0, firstAlive - 1);
    }

    // ---- How it looks ----

    /// <returns>Whether this particle can be seen now; it is the current one then.</returns>
    private bool TryShow(int number)
    {
        var emitter = Emitter;
        var traits = new ParticleTraits(Seed, number);
        var origin = OriginOf(number);
        var since = age - origin.Birth;
        var life = emitter.LifeOf(traits);
        if (since < 0 || since >= life)
            return false;
        var place = origin.Place + ParticleFlight.PlaceOf(emitter, traits, since, life, out var velocity);
        current.Position = origin.Shift + place * units;
        ParticleLook.Paint(emitter, traits, since, life, velocity, ref current);
        current.Scale *= units;
        return current.Color.A > LeastAlpha;
    }

    /// <summary>That of the random values of the particles that are walked now.</summary>
    private readonly int Seed =>
        parentParticle is { Traits: var parent }
            ? parent.Seed + emitterIndex * ChildEmitterSeeds + parent.Number * ParentParticleSeeds
            : SeedOf(Emitter);

    private readonly int SeedOf(Emitter emitter) => view.Seed + emitter.Index * EmitterSeeds;

    /// <summary>Where a particle comes out.</summary>
    /// <param name="Birth">The age of the effect by then.</param>
    /// <param name="Place">In units of effects: the place of the parent's particle, if it comes out there.</param>
    /// <param name="Shift">How far the effect has moved on since, for particles that stay behind.</param>
    private readonly record struct Origin(float Birth, Vector2 Place, Vector2 Shift);

    private readonly Origin OriginOf(int number)
    {
        var birth = Emitter.BirthOf(number);
        if (parentParticle is not { } on)
            return new Origin(birth, Vector2.Zero, ShiftSince(birth));
        return Emitter.AtParentsEnd
            ? new Origin(birth + on.End, on.PlaceAt(on.Life), ShiftSince(on.Birth))
            : new Origin(birth + on.Birth, on.PlaceAt(birth), ShiftSince(on.Birth));
    }

    private readonly Vector2 ShiftSince(float birth) => Emitter.StaysBehind ? view.ShiftSince(birth) : Vector2.Zero;
}
