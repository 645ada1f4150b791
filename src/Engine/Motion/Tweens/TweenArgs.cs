using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Named parameters of a tween; see <see cref="Tween"/>. What is left out keeps its value. The methods named here are
/// called on every component of their target object that has them (without a target: of the moved object).
/// </summary>
public sealed record TweenArgs
{
    // ---- Where it leads: each kind of tween reads its own, and leaves the others alone ----

    public Vector3? Position { get; init; }

    public Vector3? Scale { get; init; }

    /// <summary>Single parts of the position, scale or angles, whichever the tween changes.</summary>
    public float? X { get; init; }

    public float? Y { get; init; }

    /// <summary>For a turn: degrees about the axis that points at the player.</summary>
    public float? Angle { get; init; }

    /// <summary>For a movement instead of a position: points to pass on a smooth way from the present place.</summary>
    public IReadOnlyList<Vector3>? Path { get; init; }

    /// <summary>For <see cref="Tween.ValueTo"/> alone: the number at the start, and that at the end.</summary>
    public float From { get; init; }

    public float To { get; init; } = 1;

    /// <summary>
    /// The value that is asked for: a whole one, single parts of it, or a whole one with some parts replaced.
    /// </summary>
    /// <param name="whole"><see cref="Position"/>, <see cref="Scale"/>, or none if there are only single parts.</param>
    /// <returns>The value, and on which axes it counts.</returns>
    internal (Vector3 Value, TweenAxes Axes) FindValue(Vector3? whole)
    {
        var value = whole ?? Vector3.Zero;
        var axes = whole is null ? TweenAxes.None : TweenAxes.All;
        if (X is { } x)
        {
            value.X = x;
            axes |= TweenAxes.X;
        }

        if (Y is { } y)
        {
            value.Y = y;
            axes |= TweenAxes.Y;
        }

        if (Angle is { } z)
        {
            value.Z = z;
            axes |= TweenAxes.Z;
        }

        return (value, axes);
    }

    // ---- How it runs ----

    /// <summary>Seconds; 1 when neither time nor speed is given.</summary>
    public float? Time { get; init; }

    /// <summary>Units (or degrees) a second.</summary>
    public float? Speed { get; init; }

    public float Delay { get; init; }

    public Ease Ease { get; init; } = Ease.OutExpo;

    public bool IsLocal { get; init; }

    public bool IgnoreTimeScale { get; init; }

    // ---- Methods to call, by their names: the log tells of one that nobody has ----

    /// <summary>Called in every step; a value tween passes its value.</summary>
    public string? OnUpdate { get; init; }

    public string? OnComplete { get; init; }

    public SceneObject? OnCompleteTarget { get; init; }

    public object? OnCompleteArgument { get; init; }
}
