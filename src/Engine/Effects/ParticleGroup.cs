using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// The particles of one emitter, or only those that sit on one particle of its parent: the smoke behind one spark.
/// Finds out where each of them is, and how it looks.
/// </summary>
/// <param name="Spark">The particle of the parent; null for an emitter without a parent.</param>
internal readonly record struct ParticleGroup(ParticleView View, Emitter Emitter, ParentParticle? Spark)
{
    // They keep the random values of emitters, and of the smoke behind different sparks, apart. Other numbers would
    // change how effects look.
    private const int EmitterSeeds = 7919;
    private const int ChildEmitterSeeds = 104_729;
    private const int SparkSeeds = 1299;

    /// <summary>Particles with less opacity cannot be seen on a screen with 256 steps of it.</summary>
    private const float MinAlpha = 0.004f;

    /// <summary>The smoke behind one spark.</summary>
    /// <param name="smoke">An emitter with a parent.</param>
    /// <param name="spark">The number of the spark in the parent.</param>
    internal static ParticleGroup Behind(ParticleView view, Emitter smoke, int spark)
    {
        var sparks = smoke.Parent!;
        var traits = new ParticleTraits(SeedOf(view, sparks), spark);
        return new ParticleGroup(view, smoke, new ParentParticle(sparks, traits));
    }

    /// <summary>
    /// Which particles may be alive: <c>From</c> is the number of the first, <c>To</c> one more than that of the last.
    /// </summary>
    /// <param name="age">Seconds since the start of the effect.</param>
    /// <param name="emitFor">
    /// Seconds from the start until the effect was stopped. Sparks that are out by then still make their smoke.
    /// </param>
    internal (int From, int To) FindAlive(float age, float emitFor)
    {
        if (Spark is not { } spark)
            return Emitter.FindAlive(age, emitFor);
        return Emitter.AtParentsEnd
            ? Emitter.FindAlive(age - spark.Birth - spark.Life, emitFor: float.MaxValue)
            : Emitter.FindAlive(age - spark.Birth, emitFor: spark.Life);
    }

    /// <summary>Finds out what the particle with this number is now.</summary>
    /// <param name="units">How many units of the view are one board unit.</param>
    /// <returns>Whether it can be seen.</returns>
    internal bool TryShow(int number, float age, Vector2 units, out Particle particle)
    {
        particle = default;
        var traits = new ParticleTraits(Seed, number);
        var origin = OriginOf(number);
        var sinceBirth = age - origin.Birth;
        var life = Emitter.LifeOf(traits);
        if (sinceBirth < 0 || sinceBirth >= life)
            return false;
        var place = origin.Place + ParticleFlight.PositionOf(Emitter, traits, sinceBirth, life, out var velocity);
        particle.Position = origin.Shift + place * units;
        ParticleLook.Paint(Emitter, traits, sinceBirth, life, velocity, ref particle);
        particle.Scale *= units;
        return particle.Color.A > MinAlpha;
    }

    /// <summary>All random values of the group follow from it.</summary>
    private int Seed
    {
        get
        {
            if (Spark is not { } spark)
                return SeedOf(View, Emitter);
            return spark.Traits.Seed + Emitter.Index * ChildEmitterSeeds + spark.Traits.Number * SparkSeeds;
        }
    }

    private static int SeedOf(ParticleView view, Emitter emitter) => view.Seed + emitter.Index * EmitterSeeds;

    /// <summary>Where and when a particle comes out.</summary>
    /// <param name="Birth">The age of the effect by then.</param>
    /// <param name="Place">In board units: the place of the spark, if it comes out there.</param>
    /// <param name="Shift">
    /// In units of the view: where the effect was by then, seen from where it is now. 0 unless particles stay behind.
    /// </param>
    private readonly record struct Origin(float Birth, Vector2 Place, Vector2 Shift);

    private Origin OriginOf(int number)
    {
        // After the start of the effect, or after the birth or end of the spark.
        var delay = Emitter.BirthOf(number);
        if (Spark is not { } spark)
            return new Origin(Birth: delay, Vector2.Zero, ShiftSince(delay));

        // A spark flies from where the effect was when the spark came out, and so does its smoke.
        var shift = ShiftSince(spark.Birth);
        return Emitter.AtParentsEnd
            ? new Origin(spark.End + delay, spark.PositionAt(spark.Life), shift)
            : new Origin(spark.Birth + delay, spark.PositionAt(delay), shift);
    }

    private Vector2 ShiftSince(float age) => Emitter.StaysBehind ? View.ShiftSince(age) : Vector2.Zero;
}
