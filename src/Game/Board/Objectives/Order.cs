using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where a thing keeps how many of an order the player has collected.</summary>
public delegate ref int BoardCounter(Board board);

/// <summary>Where a thing keeps the text on the screen that shows its number.</summary>
public delegate ref TextView? BoardText(Board board);

/// <summary>
/// Something that a level can ask the player to collect or make. Each class of a thing lists its own.
/// </summary>
/// <param name="Id">From <see cref="OrderId"/>.</param>
/// <param name="Icon">The picture on the screen; empty where it depends on the level.</param>
public sealed record Order(int Id, string Icon, BoardCounter Counter, BoardText Text)
{
    /// <param name="tally">Where the thing keeps what has been collected.</param>
    public Order(int id, string icon, Func<Board, OrderTally> tally)
        : this(id, icon, board => ref tally(board).Count, board => ref tally(board).Text) { }

    /// <summary>All that there are. The id of an order is its place in the list.</summary>
    public static IReadOnlyList<Order> All => Board.Tables.Orders;

    /// <summary>The forms of the thing that count for it. None if these never run out.</summary>
    public IReadOnlyList<ThingForm> Forms { get; init; } = [];

    /// <summary>
    /// The first id of the form that it asks for: a level that has it in a single colour shows that colour.
    /// </summary>
    public int? Asks { get; init; }

    /// <summary>Its icon in a colour, where that is more than the picture of the thing.</summary>
    public string? ColouredIcon { get; init; }

    /// <summary>Another icon for some levels.</summary>
    public Func<LevelContents, string?>? IconIn { get; init; }

    public Vector2 IconSize { get; init; } = new(65, 65);

    /// <summary>How far its icon hangs below the middle of its row.</summary>
    public float IconDrop { get; init; }

    /// <summary>How far the tick hangs below the icon, once the order is finished.</summary>
    public float TickDrop { get; init; } = 25;

    /// <summary>The icon need not make room for the tick.</summary>
    public bool KeepsIconPlace { get; init; }

    /// <summary>How many the level holds, for an order that asks for all of them.</summary>
    public Func<LevelContents, int>? Placed { get; init; }

    /// <summary>
    /// The level's rule that lets one in from the top when none is left on the board; null if some are left, or the
    /// level has no such rule.
    /// </summary>
    public Func<Board, FromTopRule?>? Refill { get; init; }

    /// <summary>The id of the sentence that explains it before a level. Those without one share a sentence.</summary>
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
