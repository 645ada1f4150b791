using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where on the board the player finds what an order asks for. Rockets strike there, and a hint points there when few
/// moves are left.
/// </summary>
public sealed partial record Order
{
    /// <summary>The kind of objects that rockets strike for it.</summary>
    public int? RocketsSeek { get; init; }

    /// <summary>The codes of cells that they strike for it.</summary>
    public Func<int, bool>? RocketsSeekCells { get; init; }

    /// <summary>The objects of several cells that they strike for it.</summary>
    public Func<Board, IEnumerable<List<Cell>>>? RocketsSeekShapes { get; init; }

    /// <summary>The kind of objects at which a hint points when few moves are left.</summary>
    public int? HintsSeek { get; init; }

    /// <summary>The same for what is no object.</summary>
    public Func<Board, SceneObject?>? HintsFind { get; init; }
}
