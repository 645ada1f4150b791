using System.Numerics;

namespace Pelloria.Engine;

/// <summary>The values that a tween goes through, from its start to its end.</summary>
internal abstract class TweenValues
{
    protected Vector4 Start { get; set; }

    protected Vector4 End { get; set; }

    internal abstract TweenChannel Channel { get; }

    /// <summary>From the start to the end, in units or degrees.</summary>
    internal virtual float Distance => Vector4.Distance(Start, End);

    /// <summary>
    /// Whether it is known where the tween starts and ends. Else <see cref="FindEnds"/> finds it out.
    /// </summary>
    internal virtual bool AreEndsKnown => true;

    /// <summary>Called when the tween begins for the first time.</summary>
    internal virtual void FindEnds() { }

    internal void WriteStart() => Write(Start);

    /// <param name="share">Of the way, 0 to 1 and sometimes beyond.</param>
    internal virtual void WriteAt(float share) =>
        // Ends exactly on the value that was asked for.
        Write(share == 1 ? End : Start + (End - Start) * share);

    protected abstract void Write(Vector4 value);
}
