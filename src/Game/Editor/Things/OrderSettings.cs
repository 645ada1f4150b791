namespace Pelloria.Game;

/// <summary>An order in the level editor: a goal that asks for a number of one thing.</summary>
public sealed class OrderSettings : Option
{
    /// <summary>A count that stands for all things of the kind that the level has.</summary>
    private const string Everything = "0";

    /// <summary>How many things the player has to collect, or <see cref="Everything"/>.</summary>
    public string Count = Everything;

    /// <summary>Stored beside the orders of sweets, and not read by the game.</summary>
    public string Percentage = EditorLevel.NotSet;

    internal bool AsksForEverything => Count == Everything;

    /// <summary>What an order asks for if the level says no number.</summary>
    private enum Usual
    {
        /// <summary>Some of the things; see <see cref="UsualCount"/>.</summary>
        Some,

        /// <summary>All things that the level has. It may still say a number.</summary>
        Everything,

        /// <summary>All things that the level has placed: the game itself counts them, and reads no number.</summary>
        AlwaysEverything,
    }

    private static Usual UsualOf(int id)
    {
        if (id is OrderId.Mine or OrderId.GoodBug)
            return Usual.Everything;
        return Order.All[id].Placed is not null ? Usual.AlwaysEverything : Usual.Some;
    }

    /// <summary>
    /// Whether designers can type a number for this order. That of mines only comes from levels that were made
    /// elsewhere.
    /// </summary>
    internal static bool CanBeCounted(int id) => UsualOf(id) != Usual.AlwaysEverything && id != OrderId.Mine;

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
        var usual = UsualOf(id);
        var hasCount = !TypedText.IsUnset(Count);
        if (hasCount && usual != Usual.AlwaysEverything)
            return;
        Count = usual == Usual.Some ? UsualCount(supply.CountForOrder(id)) : Everything;
    }
}
