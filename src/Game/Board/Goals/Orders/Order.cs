namespace Pelloria.Game;

/// <summary>
/// Something that a level can ask the player to collect or make. Each class of a thing lists its own. Order.Row.cs has
/// what is seen of it on the screen, Order.Targets.cs what rockets and hints look for.
/// </summary>
/// <param name="Id">From <see cref="OrderId"/>.</param>
/// <param name="Icon">The picture on the screen; empty where it depends on the level.</param>
/// <param name="TallyOn">What the player has collected for it on a board.</param>
public sealed partial record Order(int Id, string Icon, Func<Board, OrderTally> TallyOn)
{
    /// <summary>All that there are. The id of an order is its place in the list.</summary>
    public static IReadOnlyList<Order> All => ThingTables.Orders;

    /// <summary>The forms of the thing that count for it. None if these never run out.</summary>
    public IReadOnlyList<ThingForm> Forms { get; init; } = [];

    /// <summary>How many the level holds, for an order that asks for all of them.</summary>
    public Func<LevelContents, int>? CountPlaced { get; init; }

    /// <summary>
    /// Gives the level's rule that lets one in from the top when none is left on the board; null if some are left, or
    /// the level has no such rule. Only for things that would have to be waited for.
    /// </summary>
    public Func<Board, FromTopRule?>? FindRefillRule { get; init; }

    /// <summary>The id of the sentence that explains it before a level. Those without one share a sentence.</summary>
    public string? Sentence { get; init; }

    /// <summary>None for an id that no level may use.</summary>
    public static Order? Find(int id) => id >= 0 && id < All.Count ? All[id] : null;
}
