using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Walks over the living particles of a view, emitter by emitter; allocates nothing. An emitter may sit on the
/// particles of another one, its parent, as smoke does on sparks. Then its particles are walked for one spark after
/// another.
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

    /// <summary>The emitter whose particles are walked, and its place in the list; -1 before the first.</summary>
    private Emitter emitter = null!;
    private int emitterIndex = -1;
    private int seed;

    /// <summary>The number of the particle that comes next, and that after the last one.</summary>
    private int next;
    private int end;

    /// <summary>The same for the particles of the parent, if the emitter has one.</summary>
    private int nextParent;
    private int endOfParents;
    private int parentSeed;

    /// <summary>The parent's particle whose own particles are walked.</summary>
    private ParentParticle parentParticle;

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

    private readonly record struct ParentParticle(int Number, float Birth, float Life);

    public readonly Particle Current => current;

    public readonly ParticleEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        do
        {
            while (next < end)
                if (TryMake(next++))
                    return true;
        } while (GoToNextParent() || GoToNextEmitter());

        return false;
    }

    private bool GoToNextEmitter()
    {
        while (++emitterIndex < emitters.Count)
        {
            emitter = emitters[emitterIndex];
            if (view.IsExtinguished && !emitter.IsInWorldSpace)
                continue;
            if (emitter.Parent is null)
                BeginEmitter();
            else
                BeginParents(emitter.Parent);
            return true;
        }

        return false;
    }

    private void BeginEmitter()
    {
        seed = SeedOf(emitterIndex);
        (next, end) = emitter.Alive(age, emitFor);
    }

    /// <summary>Finds out which particles of the parent may have particles of this emitter on them.</summary>
    private void BeginParents(Emitter parent)
    {
        for (var i = 0; i < emitterIndex; i++)
            if (ReferenceEquals(emitters[i], parent))
                parentSeed = SeedOf(i);
        endOfParents = parent.Alive(age, emitFor).To;
        nextParent = FirstParentWithParticles(parent);
    }

    /// <summary>
    /// A spark that is gone may have left smoke behind, which lives until the emitter's end. So the first spark that
    /// counts is the first one that was alive that long ago; one more than needed does no harm.
    /// </summary>
    private readonly int FirstParentWithParticles(Emitter parent)
    {
        // A burst alone has few particles: all of them are looked at.
        if (parent.Rate <= 0)
            return 0;
        var firstAlive = parent.Alive(age - emitter.End, emitFor).From;
        return Math.Max(0, firstAlive - 1);
    }

    private readonly int SeedOf(int index) => view.Seed + index * EmitterSeeds;

    /// <summary>Goes on to the next particle of the parent that has particles of its own.</summary>
    private bool GoToNextParent()
    {
        if (emitterIndex < 0 || emitterIndex >= emitters.Count || emitter.Parent is not { } parent)
            return false;
        while (nextParent < endOfParents)
        {
            var number = nextParent++;
            var birth = parent.BirthOf(number);
            var life = parent.LifeOf(new ParticleTraits(parentSeed, number));
            parentParticle = new ParentParticle(number, birth, life);
            var since = age - birth;
            if (since < 0)
                continue;
            seed = parentSeed + emitterIndex * ChildEmitterSeeds + number * ParentParticleSeeds;
            (next, end) = emitter.AtParentsEnd
                ? emitter.Alive(since - life, float.MaxValue)
                : emitter.Alive(since, emitFor: life);
            if (next < end)
                return true;
        }

        return false;
    }

    /// <returns>Whether this particle can be seen now; it is the current one then.</returns>
    private bool TryMake(int number)
    {
        var (birth, origin, shift) = emitter.Parent is { } parent
            ? FindOriginOn(parent, emitter.BirthOf(number))
            : FindOrigin(emitter.BirthOf(number));
        var traits = new ParticleTraits(seed, number);
        var since = age - birth;
        var life = emitter.LifeOf(traits);
        if (since < 0 || since >= life)
            return false;
        current.Position = shift + (origin + emitter.PlaceOf(traits, since, life, out var velocity)) * units;
        emitter.Paint(traits, since, life, velocity, ref current);
        current.Scale *= units;
        return current.Color.A > LeastAlpha;
    }

    /// <summary>Where a particle comes out.</summary>
    /// <param name="Birth">The age of the effect by then.</param>
    /// <param name="Place">In units of effects: the place of the parent's particle, if it comes out there.</param>
    /// <param name="Shift">How far the effect has moved on since, for particles that stay behind.</param>
    private readonly record struct Origin(float Birth, Vector2 Place, Vector2 Shift);

    private readonly Origin FindOrigin(float birth) =>
        new(birth, Vector2.Zero, emitter.World ? view.ShiftSince(birth) : Vector2.Zero);

    /// <param name="birth">Counted from the birth of the parent's particle, or from its end.</param>
    private readonly Origin FindOriginOn(Emitter parent, float birth)
    {
        var (number, parentBirth, life) = parentParticle;
        var parentAge = emitter.AtParentsEnd ? life : Math.Min(birth, life);
        var place = parent.PlaceOf(new ParticleTraits(parentSeed, number), parentAge, life, out _);
        var birthInEffect = birth + (parentBirth + (emitter.AtParentsEnd ? life : 0));
        return new Origin(birthInEffect, place, parent.World ? view.ShiftSince(parentBirth) : Vector2.Zero);
    }
}
