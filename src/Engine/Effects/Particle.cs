using System.Numerics;

namespace Pelloria.Engine;

/// <summary>One particle as it is to be drawn, in the local units of its view.</summary>
public struct Particle
{
    public string Sprite { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>Factors to the picture's natural size; negative ones mirror it.</summary>
    public Vector2 Scale { get; internal set; }

    public float Angle { get; internal set; }

    public Color Color { get; internal set; }

    /// <summary>Adds light instead of covering.</summary>
    public bool Glow { get; internal set; }
}

/// <summary>Walks over the living particles of a view; allocates nothing.</summary>
public struct ParticleEnumerator
{
    // They keep the random values of emitters, and of the particles on another one's particles, apart. Others would
    // change how effects look.
    private const int EmitterSeeds = 7919,
        ChildEmitterSeeds = 104_729,
        ParentParticleSeeds = 1299;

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

    /// <summary>The next particle, and the first number that is no longer alive.</summary>
    private int index;
    private int end;

    // For an emitter on the particles of another one, its parent: the next of these, the end of their numbers, and
    // birth and life of the one whose own particles are walked.
    private int parentSeed;
    private int parentIndex;
    private int parentEnd;
    private float parentBirth;
    private float parentLife;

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

    public readonly Particle Current => current;

    public readonly ParticleEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        while (true)
        {
            while (index < end)
                if (Make(index++))
                    return true;
            if (emitterIndex >= 0 && emitter.Parent is not null && NextParent())
                continue;
            do if (++emitterIndex >= emitters.Count)
                return false;
            while (view.IsExtinguished && !emitters[emitterIndex].IsInWorldSpace);
            Open();
        }
    }

    /// <summary>Begins with the particles of the emitter that comes next.</summary>
    private void Open()
    {
        emitter = emitters[emitterIndex];
        seed = view.Seed + emitterIndex * EmitterSeeds;
        index = end = 0;
        if (emitter.Parent is not { } parent)
        {
            (index, end) = emitter.Alive(age, emitFor);
            return;
        }

        for (var i = 0; i < emitterIndex; i++)
            if (ReferenceEquals(emitters[i], parent))
                parentSeed = view.Seed + i * EmitterSeeds;
        // Particles of the parent that are gone may have left some behind.
        var (_, last) = parent.Alive(age, emitFor);
        parentEnd = last;
        parentIndex = parent.Rate > 0 ? Math.Max(0, parent.Alive(age - emitter.End, emitFor).From - 1) : 0;
    }

    /// <summary>Goes on to the next particle of the parent that has particles of its own.</summary>
    private bool NextParent()
    {
        var parent = emitter.Parent!;
        while (parentIndex < parentEnd)
        {
            var number = parentIndex++;
            parentBirth = parent.BirthOf(number);
            parentLife = parent.LifeOf(parentSeed, number);
            var since = age - parentBirth;
            if (since < 0)
                continue;
            seed = parentSeed + emitterIndex * ChildEmitterSeeds + number * ParentParticleSeeds;
            (index, end) = emitter.AtParentsEnd
                ? emitter.Alive(since - parentLife, float.MaxValue)
                : emitter.Alive(since, parentLife);
            if (index < end)
                return true;
        }

        return false;
    }

    /// <returns>Whether this particle can be seen now; it is the current one then.</returns>
    private bool Make(int number)
    {
        var birth = emitter.BirthOf(number);
        var origin = Vector2.Zero;
        var shift = Vector2.Zero;
        if (emitter.Parent is { } parent)
        {
            var parentAge = emitter.AtParentsEnd ? parentLife : Math.Min(birth, parentLife);
            origin = parent.PlaceOf(parentSeed, parentIndex - 1, parentAge, parentLife, out _);
            birth += parentBirth + (emitter.AtParentsEnd ? parentLife : 0);
            if (parent.World)
                shift = view.ShiftSince(parentBirth);
        }
        else if (emitter.World)
            shift = view.ShiftSince(birth);

        var since = age - birth;
        var life = emitter.LifeOf(seed, number);
        if (since < 0 || since >= life)
            return false;
        current.Position = shift + (origin + emitter.PlaceOf(seed, number, since, life, out var velocity)) * units;
        emitter.Paint(seed, number, since, life, velocity, ref current);
        current.Scale *= units;
        return current.Color.A > 0.004f;
    }
}
