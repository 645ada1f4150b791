using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A picture in an advertising clip, and all that it does in the course of the clip. Times are seconds from the clip's
/// beginning.
/// </summary>
public sealed class ClipActor(float from, string look, Vector2 size, Vector2 place)
{
    /// <summary>Before this second it is not shown.</summary>
    public float From { get; } = from;

    public Vector2 Measure { get; } = size;

    public List<(float At, string Picture)> Looks { get; } = [(from, look)];

    public ClipTrack Place { get; } = new(place);

    /// <summary>Degrees, in X.</summary>
    public ClipTrack Turn { get; } = new(Vector2.Zero);

    /// <summary>1 is the size of <see cref="Measure"/>.</summary>
    public ClipTrack Size { get; } = new(Vector2.One);

    /// <summary>From 0 to 1, in X.</summary>
    public ClipTrack Alpha { get; } = new(Vector2.One);

    /// <summary>Jumps that end where they began. They are added to whatever else moves the picture.</summary>
    public List<(float At, float Length, float Height)> Hops { get; } = [];

    /// <summary>Swings to and fro that become smaller and end. They are added to <see cref="Turn"/>.</summary>
    public List<(float At, float Length, float Degrees)> Wobbles { get; } = [];

    public string LookAt(float time) => Looks.FindLast(look => look.At <= time).Picture ?? Looks[0].Picture;

    public Vector2 PlaceAt(float time) => Place.At(time) + new Vector2(0, Sum(Hops, time, Hop));

    public float AngleAt(float time) => Turn.At(time).X + Sum(Wobbles, time, Wobble);

    /// <summary>Up and down again: 0 at the beginning and at the end, 1 half-way.</summary>
    private static float Hop(float share) => 4 * share * (1 - share);

    /// <summary>Three swings to both sides, each smaller than the one before.</summary>
    private static float Wobble(float share) => MathF.Sin(share * MathF.Tau * 3) * (1 - share);

    /// <summary>Adds up all moves that are going on at this moment.</summary>
    /// <param name="shape">Turns the share of a move's time that has passed, from 0 to 1, into a factor for its
    /// amount.</param>
    private static float Sum(List<(float At, float Length, float Amount)> moves, float time, Func<float, float> shape)
    {
        var sum = 0f;
        foreach (var (at, length, amount) in moves)
            if (time > at && time < at + length)
                sum += amount * shape((time - at) / length);
        return sum;
    }
}

/// <summary>
/// A value of a <see cref="ClipActor"/>, such as its place, that moves from one goal to the next. It can be asked for
/// any moment.
/// </summary>
public sealed class ClipTrack(Vector2 start)
{
    private readonly List<(float At, float Length, Ease Ease, Vector2 From, Vector2 To)> steps = [];

    /// <summary>Adds a movement. It must not begin before the one that was added last.</summary>
    public void Set(float at, float length, Ease ease, Vector2 goal) => steps.Add((at, length, ease, At(at), goal));

    public Vector2 At(float time)
    {
        var index = steps.FindLastIndex(step => step.At <= time);
        if (index < 0)
            return start;
        var (at, length, ease, from, to) = steps[index];
        return length <= 0 ? to : Vector2.Lerp(from, to, Eases.At(ease, (time - at) / length));
    }
}
