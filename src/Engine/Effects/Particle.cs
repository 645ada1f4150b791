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
    private readonly ParticleView view;
    private readonly IReadOnlyList<Emitter> emitters;
    private readonly float age;
    private readonly float emitFor;
    private readonly Vector2 units;
    private Emitter emitter = null!;
    private int emitterIndex = -1;
    private int seed;
    private int index;
    private int end;

    // The particle of the parent whose own particles are walked.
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
        if (emitters.Count > 0) units = view.Units();
    }

    public readonly Particle Current => current;

    public readonly ParticleEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        while (true)
        {
            while (index < end)
                if (Make(index++)) return true;
            if (emitterIndex >= 0 && emitter.Parent is not null && NextParent()) continue;
            do
                if (++emitterIndex >= emitters.Count) return false;
            while (view.IsExtinguished && !emitters[emitterIndex].IsInWorldSpace);
            Open();
        }
    }

    private void Open()
    {
        emitter = emitters[emitterIndex];
        seed = view.Seed + emitterIndex * 7919;
        index = end = 0;
        if (emitter.Parent is not { } parent)
        {
            (index, end) = emitter.Alive(age, emitFor);
            return;
        }

        for (var i = 0; i < emitterIndex; i++)
            if (ReferenceEquals(emitters[i], parent)) parentSeed = view.Seed + i * 7919;
        // Particles of the parent that are gone may have left some behind.
        var (_, last) = parent.Alive(age, emitFor);
        parentEnd = last;
        parentIndex = parent.Rate > 0 ? Math.Max(0, parent.Alive(age - emitter.End, emitFor).From - 1) : 0;
    }

    private bool NextParent()
    {
        var parent = emitter.Parent!;
        while (parentIndex < parentEnd)
        {
            var number = parentIndex++;
            parentBirth = parent.BirthOf(number);
            parentLife = parent.LifeOf(parentSeed, number);
            var since = age - parentBirth;
            if (since < 0) continue;
            seed = parentSeed + emitterIndex * 104_729 + number * 1299;
            (index, end) = emitter.AtParentsEnd
                ? emitter.Alive(since - parentLife, float.MaxValue)
                : emitter.Alive(since, parentLife);
            if (index < end) return true;
        }

        return false;
    }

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
            if (parent.World) shift = view.ShiftSince(parentBirth);
        }
        else if (emitter.World) shift = view.ShiftSince(birth);

        var since = age - birth;
        var life = emitter.LifeOf(seed, number);
        if (since < 0 || since >= life) return false;
        current.Position = shift + (origin + emitter.PlaceOf(seed, number, since, life, out var velocity)) * units;
        emitter.Paint(seed, number, since, life, velocity, ref current);
        current.Scale *= units;
        return current.Color.A > 0.004f;
    }
}
