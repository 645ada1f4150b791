namespace Pelloria.Engine;

/// <summary>
/// What differs by chance from particle to particle. Other numbers would change the look of every effect.
/// </summary>
internal enum Trait
{
    Life = 0,

    /// <summary>Where it comes out of a circle: how far from the middle, and in which direction.</summary>
    Distance = 1,
    Bearing = 2,

    /// <summary>Where it comes out of a box.</summary>
    Across = 3,
    Upward = 4,

    /// <summary>In which direction it flies off.</summary>
    Heading = 5,
    Speed = 6,
    Size = 7,

    /// <summary>Where in its first tumble it begins.</summary>
    Tumble = 8,
    Color = 9,
    Sprite = 11,
    Angle = 12,
    Spin = 13,
}

/// <summary>
/// The random values of one particle. They are the same whenever they are asked for, so nothing has to remember them.
/// </summary>
/// <param name="Seed">That of the effect and emitter.</param>
/// <param name="Number">That of the particle in its emitter.</param>
internal readonly record struct ParticleTraits(int Seed, int Number)
{
    /// <summary>Room for the numbers of <see cref="Trait"/>: so many random values belong to each particle.</summary>
    private const int TraitsEach = 16;

    /// <summary>From 0 to 1.</summary>
    internal float GetRandom(Trait trait) => StableRandom.Value(Seed, Number * TraitsEach + (int)trait);

    internal T Pick<T>(T[] choices, Trait trait) =>
        choices.Length == 1
            ? choices[0]
            : choices[Math.Min((int)(GetRandom(trait) * choices.Length), choices.Length - 1)];
}
