namespace Pelloria.Game;

/// <summary>An order in the level editor: a goal that asks for a number of one thing.</summary>
public sealed class OrderSettings : Option
{
    /// <summary>A count that stands for all things of the kind that the level has.</summary>
    private const string Everything = "0";

    /// <summary>How many things the player has to collect, or <see cref="Everything"/>.</summary>
    public string Count = Everything;

    /// <summary>Only orders of sweets have one. It is kept as the file has it.</summary>
    public string Percentage = EditorLevel.NotSet;

    internal bool RequiresAll => Count == Everything;

    /// <summary>Whether designers can type a number for this order.</summary>
    /// <param name="id">Which order it is (<see cref="OrderId"/>).</param>
    internal static bool CanTypeNumber(int id)
    {
        // Levels may have a number for this order. It is kept, but not shown.
        var isNumberHidden = id == OrderId.Mine;
        return !isNumberHidden && !AlwaysRequiresAll(id);
    }

    /// <summary>
    /// For these things the editor always saves <see cref="Everything"/>, and the game counts them on the board. It
    /// would also read a number.
    /// </summary>
    private static bool AlwaysRequiresAll(int id) => Order.All[id].CountPlaced is not null && !IsNumberOptional(id);

    /// <summary>Mines and good bugs are counted on the board only if the level has no number for them.</summary>
    private static bool IsNumberOptional(int id) => id is OrderId.Mine or OrderId.GoodBug;

    /// <summary>Before a save: fills in the count that was left open.</summary>
    /// <param name="id">Which order this is (<see cref="OrderId"/>).</param>
    internal void Complete(int id, LevelSupply supply)
    {
        if (AlwaysRequiresAll(id))
            Count = Everything;
        else if (TypedText.IsUnset(Count))
            Count = IsNumberOptional(id) ? Everything : DefaultCount(supply.CountForOrder(id));
    }

    /// <summary>What a goal asks for if the designer has not chosen a number.</summary>
    internal const int UsualCount = 10;

    /// <summary>The <see cref="UsualCount"/>, or fewer if the level has fewer.</summary>
    /// <param name="supply">How many the level has; 0 also for what never runs out.</param>
    internal static string DefaultCount(int supply) =>
        TypedText.Text(supply > 0 ? Math.Min(supply, UsualCount) : UsualCount);
}
