namespace Pelloria.Game;

/// <summary>An order in the level editor: a goal that asks for a number of one thing.</summary>
public sealed class OrderSettings : Option
{
    /// <summary>A count that stands for all things of the kind that the level has.</summary>
    private const string Everything = "0";

    /// <summary>Orders that ask for everything, unless the level says a number.</summary>
    private static readonly int[] EverythingUnlessCounted = [OrderId.Mine, OrderId.GoodBug];

    /// <summary>How many things the player has to collect, or <see cref="Everything"/>.</summary>
    public string Count = Everything;

    /// <summary>Stored beside the orders of sweets, and not read by the game.</summary>
    public string Percentage = EditorLevel.NotSet;

    internal bool AsksForEverything => Count == Everything;

    /// <summary>
    /// Whether designers can type a number for this order. That of mines only comes from levels that were made
    /// elsewhere.
    /// </summary>
    internal static bool CanBeCounted(int id) => !IsAlwaysForEverything(id) && id != OrderId.Mine;

    /// <summary>The game itself counts what the level has placed for such an order.</summary>
    private static bool IsAlwaysForEverything(int id) =>
        Order.All[id].Placed is not null && !EverythingUnlessCounted.Contains(id);

    /// <summary>
    /// What a goal asks for if the designer has not chosen a number: ten things, or fewer if the level has fewer.
    /// </summary>
    /// <param name="supply">How many the level has; 0 also for what never runs out.</param>
    internal static string UsualCount(int supply)
    {
        const int usual = 10;
        return TypedText.Text(supply > 0 ? Math.Min(supply, usual) : usual);
    }

    /// <summary>Before a save: fills in the count that was left open.</summary>
    /// <param name="id">Which order this is (<see cref="OrderId"/>).</param>
    internal void Complete(int id, LevelSupply supply)
    {
        var isUnset = TypedText.IsUnset(Count);
        if (IsAlwaysForEverything(id) || (isUnset && EverythingUnlessCounted.Contains(id)))
            Count = Everything;
        else if (isUnset)
            Count = UsualCount(supply.CountForOrder(id));
    }
}
