using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

public delegate ref int BoardCounter(Board board);

public delegate ref TextView? BoardText(Board board);

/// <summary>One thing that a level can order. Its row stands with the thing.</summary>
/// <param name="Icon">On the screen; empty where it depends on the level.</param>
/// <param name="Counter">What counts it.</param>
/// <param name="Text">The text on the screen that says how many are left.</param>
public sealed record Order(int Id, string Icon, BoardCounter Counter, BoardText Text)
{
    /// <summary>All orders; the order id is the place in the list.</summary>
    public static IReadOnlyList<Order> All => Board.Tables.Orders;

    /// <summary>What it counts on the board: the form that its row names, else all of its thing. None if these never run out.</summary>
    public IReadOnlyList<Form> Forms { get; init; } = [];

    /// <summary>The first id of the form that it asks for: a level that has it in a single colour shows that colour.</summary>
    public int? Asks { get; init; }

    /// <summary>Its icon in a colour, where that is more than the picture of the thing.</summary>
    public string? ColouredIcon { get; init; }

    /// <summary>Another icon for some levels.</summary>
    public Func<LevelContents, string?>? IconIn { get; init; }

    public Vector2 IconSize { get; init; } = new(65, 65);

    /// <summary>How far its icon hangs below its place.</summary>
    public float IconDrop { get; init; }

    /// <summary>How far the tick of its finished row hangs below its place.</summary>
    public float TickDrop { get; init; } = 25;

    /// <summary>Its icon stands right already when the tick comes.</summary>
    public bool KeepsIconPlace { get; init; }

    /// <summary>How many the level holds, for an order that asks for all of them.</summary>
    public Func<LevelContents, int>? Placed { get; init; }

    /// <summary>With none left on the board, the level's rule that lets one in from the top; below 0 if it has none.</summary>
    public Func<Board, int>? Refill { get; init; }

    /// <summary>What the start of a level says of it, by its id. Those without share one.</summary>
    public string? Sentence { get; init; }

    /// <summary>The kind of objects that rockets strike for it.</summary>
    public int? RocketsSeek { get; init; }

    /// <summary>The codes of cells that they strike for it.</summary>
    public Func<int, bool>? RocketsSeekCells { get; init; }

    /// <summary>The objects of several cells that they strike for it.</summary>
    public Func<Board, List<List<Cell>>>? RocketsSeekShapes { get; init; }

    /// <summary>The kind of objects at which a hint points when few moves are left.</summary>
    public int? HintsSeek { get; init; }

    /// <summary>The same for what is no object.</summary>
    public Func<Board, SceneObject?>? HintsFind { get; init; }

    /// <summary>None for an id that no level may use.</summary>
    public static Order? Find(int id) => id >= 0 && id < All.Count ? All[id] : null;
}
