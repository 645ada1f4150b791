using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where on the board the player finds what an order asks for. Rockets strike there, and a hint points there when few
/// moves are left.
/// </summary>
public sealed partial record Order
{
    /// <summary>The kind of objects that rockets strike for it.</summary>
    public int? RocketTargetKind { get; init; }

    /// <summary>The codes of cells that they strike for it.</summary>
    public Func<int, bool>? IsRocketTargetCode { get; init; }

    /// <summary>The objects of several cells that they strike for it.</summary>
    public Func<Board, IEnumerable<List<Cell>>>? FindRocketTargetShapes { get; init; }

    /// <summary>The kind of objects at which a hint points when few moves are left.</summary>
    public int? HintTargetKind { get; init; }

    /// <summary>The same for what has no such kind, such as a cover, or a thing that lies on several cells.</summary>
    public Func<Board, SceneObject?>? FindHintTarget { get; init; }
}
