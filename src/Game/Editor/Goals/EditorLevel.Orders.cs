namespace Pelloria.Game;

/// <summary>The orders of a level in the level editor: goals that ask for a number of one thing.</summary>
public sealed partial class EditorLevel
{
    public bool HasOrders;

    /// <summary>By their ids (<see cref="OrderId"/>).</summary>
    public readonly List<OrderSettings> Orders = ListOf<OrderSettings>(Order.All.Count);

    /// <summary>
    /// Ids of the orders that the file has, in its order: so the player sees them. New ones come behind them.
    /// </summary>
    public readonly List<int> OrdersOfFile = [];

    internal void CompleteOrders(LevelSupply supply)
    {
        // The designer has switched orders on, but chosen none: then it is the first one.
        if (!Orders.Exists(order => order.IsOn))
            Orders[0].IsOn = true;
        foreach (var id in Option.ChosenIndices(Orders))
            Orders[id].Complete(id, supply);
    }
}
