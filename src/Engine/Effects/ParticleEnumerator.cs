using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Walks over the particles of an effect that can be seen now, emitter by emitter. An emitter may sit on the particles
/// of another one, its parent, as smoke does on sparks. Then the smoke of one spark comes after that of another.
/// </summary>
/// <remarks>A struct, as each frame walks over many effects: classes would have to be made and collected.</remarks>
public struct ParticleEnumerator
{
    private readonly ParticleView view;
    private readonly IReadOnlyList<Emitter> emitters;

    /// <summary>Seconds since the start of the effect.</summary>
    private readonly float age;

    /// <summary>Seconds from the start until the effect was stopped.</summary>
    private readonly float emitFor;
    private readonly Vector2 units;

    /// <summary>-1 before the first one.</summary>
    private int emitterIndex = -1;

    /// <summary>Sparks whose smoke is still to come; none for an emitter without a parent.</summary>
    private NumbersLeft sparksLeft;

    /// <summary>What is walked over now: the particles of an emitter, or the smoke of one spark.</summary>
    private ParticleGroup group;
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

    /// <summary>Lets foreach walk over it.</summary>
    public readonly ParticleEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        do
        {
            while (!particlesLeft.IsEmpty)
                if (group.TryShow(particlesLeft.Take(), age, units, ref current))
                    return true;
        } while (TryBeginNextSpark() || TryGoToNextEmitter());

        return false;
    }

    private bool TryBeginNextSpark()
    {
        if (sparksLeft.IsEmpty)
            return false;
        Begin(ParticleGroup.Behind(view, emitters[emitterIndex], sparksLeft.Take()));
        return true;
    }

    /// <returns>False after the last one. Of any other there may be nothing to see: then the walk goes on.</returns>
    private bool TryGoToNextEmitter()
    {
        emitterIndex++;
        if (emitterIndex >= emitters.Count)
            return false;

        var emitter = emitters[emitterIndex];
        var canBeSeen = !view.IsExtinguished || emitter.StaysBehind;
        if (canBeSeen && emitter.Parent is { } parent)
            sparksLeft = new NumbersLeft((FirstWithSmoke(parent, emitter), parent.FindAlive(age, emitFor).To));
        else if (canBeSeen)
            Begin(new ParticleGroup(view, emitter, Spark: null));
        return true;
    }

    private void Begin(in ParticleGroup next)
    {
        group = next;
        particlesLeft = new NumbersLeft(next.FindAlive(age, emitFor));
    }

    /// <summary>
    /// The first spark that may have smoke. The smoke of one that is gone stays until the smoke's end: so it is the
    /// first spark that was alive that long ago. One more than needed does no harm.
    /// </summary>
    private readonly int FirstWithSmoke(Emitter sparks, Emitter smoke)
    {
        // A burst alone has few sparks: all of them are looked at.
        if (sparks.Rate <= 0)
            return 0;
        var firstAlive = sparks.FindAlive(age - smoke.Duration(), emitFor).From;
        return Math.Max(0, firstAlive - 1);
    }
}
