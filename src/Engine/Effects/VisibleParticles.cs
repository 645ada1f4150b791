using System.Numerics;
using System.Runtime.InteropServices;

namespace Pelloria.Engine;

/// <summary>
/// Gathers the particles of an effect that can be seen now, emitter by emitter. An emitter may sit on the particles of
/// another one, its parent, as smoke does on sparks. Then the smoke of one spark comes after that of another.
/// </summary>
internal sealed class VisibleParticles
{
    /// <summary>One list for all effects: new ones in each frame would have to be made and collected.</summary>
    private readonly List<Particle> found = new(capacity: 256);

    /// <param name="emitters">Those of the effect.</param>
    /// <param name="age">Seconds since the start of the effect.</param>
    /// <param name="emitFor">Seconds from the start until the effect was stopped.</param>
    /// <returns>Good until the next effect is asked for.</returns>
    internal ReadOnlySpan<Particle> Gather(ParticleView view, List<Emitter> emitters, float age, float emitFor)
    {
        found.Clear();
        var units = view.Units();
        foreach (var emitter in emitters)
        {
            var canBeSeen = !view.IsExtinguished || emitter.StaysBehind;
            if (!canBeSeen)
                continue;
            if (emitter.Parent is not { } sparks)
            {
                Add(new ParticleGroup(view, emitter, Spark: null), age, emitFor, units);
                continue;
            }

            var endOfSparks = sparks.FindAlive(age, emitFor).To;
            for (var spark = FirstWithSmoke(sparks, emitter, age, emitFor); spark < endOfSparks; spark++)
                Add(ParticleGroup.Behind(view, smoke: emitter, spark), age, emitFor, units);
        }

        return CollectionsMarshal.AsSpan(found);
    }

    private void Add(in ParticleGroup group, float age, float emitFor, Vector2 units)
    {
        var (from, to) = group.FindAlive(age, emitFor);
        for (var number = from; number < to; number++)
            if (group.TryShow(number, age, units, out var particle))
                found.Add(particle);
    }

    /// <summary>
    /// The number of the first spark that may have smoke. Smoke can be seen for at most
    /// <see cref="EmitterTiming.Duration"/> after the end of its spark: so it is the first spark that was alive that
    /// long ago. One more than needed does no harm.
    /// </summary>
    private static int FirstWithSmoke(Emitter sparks, Emitter smoke, float age, float emitFor)
    {
        // A burst alone has few sparks: all of them are looked at.
        if (sparks.Rate <= 0)
            return 0;
        var firstAlive = sparks.FindAlive(age - smoke.Duration(), emitFor).From;
        return Math.Max(0, firstAlive - 1);
    }
}
