using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Named parameters of a tween; see <see cref="Tween"/>. What is left out keeps its value. The methods named here are
/// called on every component of their target object that has them (without a target: of the moved object).
/// </summary>
public sealed record TweenArgs
{
    public Vector3? Position { get; init; }

    public Vector3? Scale { get; init; }

    /// <summary>Single parts of the position, scale or angles.</summary>
    public float? X { get; init; }

    public float? Y { get; init; }

    public float? Z { get; init; }

    /// <summary>Degrees about the axis that points at the player; the same as <see cref="Z"/> of a turn.</summary>
    public float? Angle { get; init; }

    /// <summary>Points to pass on a smooth way that begins at the present place.</summary>
    public IReadOnlyList<Vector3>? Path { get; init; }

    /// <summary>Range of a plain value.</summary>
    public float From { get; init; }

    public float To { get; init; } = 1;

    /// <summary>Seconds; 1 when neither time nor speed is given.</summary>
    public float? Time { get; init; }

    /// <summary>Units (or degrees) a second.</summary>
    public float? Speed { get; init; }

    public float Delay { get; init; }

    public Ease Ease { get; init; } = Ease.OutExpo;

    /// <summary>Used instead of <see cref="Ease"/> when given.</summary>
    public Curve? Curve { get; init; }

    /// <summary>Any loop runs without end.</summary>
    public LoopKind Loop { get; init; }

    public bool IsLocal { get; init; }

    /// <summary>Turns through the whole difference instead of the shortest way.</summary>
    public bool WholeTurn { get; init; }

    public bool IgnoreTimeScale { get; init; }

    public string Name { get; init; } = "";

    public string? OnStart { get; init; }

    /// <summary>Called in every step; a value tween passes its value.</summary>
    public string? OnUpdate { get; init; }

    public string? OnComplete { get; init; }

    public SceneObject? OnCompleteTarget { get; init; }

    public object? OnCompleteArgument { get; init; }
}
