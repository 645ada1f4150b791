using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A value of a <see cref="ClipActor"/>, such as its position, that moves from one goal to the next. Its value can be
/// read for any time.
/// </summary>
public sealed class ClipTrack(Vector2 start)
{
    private readonly List<(float Start, float Length, Ease Ease, Vector2 From, Vector2 To)> steps = [];

    /// <summary>Adds a movement. It must not begin before the one that was added last.</summary>
    public void MoveTo(Vector2 goal, float time, float length, Ease ease) =>
        steps.Add((time, length, ease, At(time), goal));

    public Vector2 At(float time)
    {
        var index = steps.FindLastIndex(step => step.Start <= time);
        if (index < 0)
            return start;
        var step = steps[index];
        if (step.Length <= 0)
            return step.To;
        var progress = (time - step.Start) / step.Length;
        return Vector2.Lerp(step.From, step.To, Eases.At(step.Ease, progress));
    }
}
