namespace Pelloria.Game;

/// <summary>An order in the level editor: a goal that asks for a number of one thing.</summary>
public sealed class OrderSettings : Option
{
    private const string Everything = "0";

    /// <summary>Orders that ask for a number of their kind, or for everything.</summary>
    private static readonly int[] MayAskForEverything = [OrderId.Mine, OrderId.GoodBug];

    /// <summary>How many, or <see cref="Everything"/> of its kind.</summary>
    public string Count = Everything;

    /// <summary>Stored beside the orders of sweets, and not read by the game.</summary>
    public string Percentage = EditorLevel.NotSet;

    internal bool AsksForEverything => Count == Everything;

    /// <summary>
    /// Whether designers can choose a number. Mines only have one in levels that were made elsewhere.
    /// </summary>
    internal static bool HasField(int id) => !AlwaysAsksForEverything(id) && id != OrderId.Mine;

    private static bool AlwaysAsksForEverything(int id) =>
        Order.All[id].Placed is not null && !MayAskForEverything.Contains(id);

    /// <summary>
    /// What an open goal asks for: no more than there is, or the usual number as long as there is none.
    /// </summary>
    internal static string OpenCount(int supply)
    {
        const int usual = 10;
        return TypedText.Text(supply > 0 ? Math.Min(supply, usual) : usual);
    }

    /// <summary>Before a save: fills in the count that was left open.</summary>
    /// <param name="id">Which order this is (<see cref="OrderId"/>).</param>
    internal void Complete(int id, LevelSupply supply)
    {
        if (AlwaysAsksForEverything(id))
            Count = Everything;
        else if (TypedText.IsOpen(Count))
            Count = MayAskForEverything.Contains(id) ? Everything : OpenCount(supply.CountForOrder(id));
    }
}
