using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Some systems report a finger a second time, as a mouse press. Two real pointers are never that close in place and
/// time.
/// </summary>
internal sealed class PressEcho
{
    /// <summary>In pixels.</summary>
    private const float MaxDistance = 2;
    private const double MaxDelay = 0.1;

    /// <summary>The last press that counted.</summary>
    private int lastPointer;
    private Vector2 lastPlace;
    private double lastTime = double.NegativeInfinity;

    /// <summary>Whether a press is the last one once more.</summary>
    /// <param name="time">Real time.</param>
    internal bool IsEcho(int pointer, Vector2 place, double time) =>
        pointer != lastPointer && time - lastTime < MaxDelay && Vector2.Distance(place, lastPlace) <= MaxDistance;

    internal void RecordPress(int pointer, Vector2 place, double time) =>
        (lastPointer, lastPlace, lastTime) = (pointer, place, time);
}
