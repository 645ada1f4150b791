namespace Pelloria.Engine;

/// <summary>
/// When the particles of an <see cref="Emitter"/> come out, and which of them are alive. They are numbered in the order
/// in which they come out: with a burst of 5 and then 10 a second, the burst has 0 to 4, and 5 to 14 come out in the
/// first second.
/// </summary>
internal static class EmitterTiming
{
    /// <summary>
    /// Seconds until the last particle is gone, from the start of the effect; infinite if ever new ones come out. On a
    /// parent's particle: how long after its end one can still be seen, at most.
    /// </summary>
    internal static float Duration(this Emitter emitter)
    {
        if (emitter.Rate <= 0)
            return emitter.Start + emitter.Life.Largest;
        // On a parent's particle, they come out until that one ends.
        var isEndless = emitter.Lasts < 0 && emitter.Parent is null;
        return isEndless ? float.PositiveInfinity : emitter.Start + Math.Max(emitter.Lasts, 0) + emitter.Life.Largest;
    }

    /// <summary>
    /// How long after the start of the effect, or after the birth or end of the parent's particle, a particle comes
    /// out.
    /// </summary>
    internal static float BirthOf(this Emitter emitter, int number)
    {
        var isOfBurst = number < emitter.Burst;
        return emitter.Start + (isOfBurst ? 0 : (number - emitter.Burst) / emitter.Rate);
    }

    internal static float LifeOf(this Emitter emitter, ParticleTraits traits) =>
        emitter.Life.At(traits.GetRandom(Trait.Life));

    /// <summary>
    /// Which particles may be alive at an age: <c>From</c> is the number of the first, <c>To</c> one more than that of
    /// the last. Some may be gone already: each has a life of its own.
    /// </summary>
    /// <param name="age">Of the effect, or since the birth or end of the parent's particle.</param>
    /// <param name="emitFor">Nothing comes out after so many seconds, however long the rate lasts.</param>
    internal static (int From, int To) FindAlive(this Emitter emitter, float age, float emitFor)
    {
        var sinceStart = age - emitter.Start;
        if (sinceStart < 0)
            return (0, 0);

        var end = emitter.Burst + CountMadeByRate(emitter, sinceStart, emitFor);
        var longestLife = emitter.Life.Largest;
        var isBurstAlive = emitter.Burst > 0 && sinceStart <= longestLife;
        if (isBurstAlive)
            return (0, end);
        // Rounded down: one that has just gone may be among them.
        var goneOfRate = Math.Max(0, (int)((sinceStart - longestLife) * emitter.Rate));
        return (emitter.Burst + goneOfRate, end);
    }

    /// <summary>How many particles have come out after the burst.</summary>
    private static int CountMadeByRate(Emitter emitter, float sinceStart, float emitFor)
    {
        if (emitter.Rate <= 0)
            return 0;
        var rateHolds = Math.Min(emitter.Lasts < 0 ? float.MaxValue : emitter.Lasts, emitFor);
        var emittingTime = Math.Min(sinceStart, rateHolds);
        // The first one comes out at once.
        return emittingTime < 0 ? 0 : (int)(emittingTime * emitter.Rate) + 1;
    }
}
