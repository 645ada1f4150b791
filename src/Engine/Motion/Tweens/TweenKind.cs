namespace Pelloria.Engine;

/// <summary>What a <see cref="PreparedTween"/> does with its object.</summary>
public enum TweenKind
{
    Move,
    LocalMove,
    AnchorMove,
    Scale,
    Turn,
    Size,

    /// <summary>The opacity of the object's group, or else of its picture or text.</summary>
    Fade,
    Color,
    Fill,
    PunchPosition,
    PunchScale,
    PunchTurn,
    ShakePosition,
}
