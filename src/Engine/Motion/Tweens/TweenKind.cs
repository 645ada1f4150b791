namespace Pelloria.Engine;

/// <summary>What a <see cref="PreparedTween"/> does with its object.</summary>
public enum TweenKind
{
    LocalMove,
    AnchorMove,
    Scale,
    Turn,

    /// <summary>The opacity of the object's group, or else of its picture or text.</summary>
    Fade,
    PunchScale,
    PunchTurn,
}
