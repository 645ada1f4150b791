using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The orders of the level, in its own order. A finished one leaves the list.</summary>
public sealed class OpenOrders : BoardPart, ISerializedAsLists
{
    private List<OpenOrder> orders = [];

    public IReadOnlyList<OpenOrder> All => orders;

    internal OpenOrder? Find(int id) => orders.Find(order => order.Id == id);

    /// <summary>
    /// Asked for each cleared sweet, and so written without a lambda, which would cost memory each time.
    /// </summary>
    internal bool Has(int id)
    {
        foreach (var order in orders)
            if (order.Id == id)
                return true;
        return false;
    }

    internal void Add(int id, int wanted) => orders.Add(new OpenOrder(id, wanted));

    internal void Remove(OpenOrder order) => orders.Remove(order);

    // ---- From the level ----

    internal void Read(LevelDocument level)
    {
        var element = level.GetElement("Orders");
        var ids = element.GetInts("No");
        if (ids.Exists(id => Order.Find(id) is null))
            throw new LevelException("Orders/No", "has one that this version of the game does not know");

        var counts = element.GetInts("Counts");
        if (counts.Count < ids.Count)
            throw new LevelException("Orders/Counts", "has fewer entries than Orders/No");
        orders = [.. ids.Zip(counts, (id, count) => new OpenOrder(id, count))];
    }

    /// <summary>
    /// An order of 0 asks for everything of its kind that the level places. What cannot be counted there would be won
    /// at once.
    /// </summary>
    internal void CountPlaced(LevelContents contents)
    {
        foreach (var order in orders.Where(order => order.Wanted == 0))
        {
            if (order.Definition.CountPlaced is not { } placed)
                throw new LevelException("Orders/Counts", $"order {FormatNumber(order.Id)} has to say how many");
            order.Wanted = placed(contents);
        }
    }

    // ---- For written boards and dumps of levels ----

    /// <summary>A list of ids makes the orders anew, so it is written before the list with their counts.</summary>
    IEnumerable<SerializedList> ISerializedAsLists.WrittenLists =>
        [
            new("orderIds", orders.Select(order => FormatNumber(order.Id)), MakeOrders),
            new("orderCounts", orders.Select(order => FormatNumber(order.Wanted)), SetWanted),
        ];

    private void MakeOrders(string[] ids) => orders = [.. ids.Select(id => new OpenOrder(ParseNumber(id), wanted: 1))];

    private void SetWanted(string[] counts)
    {
        foreach (var (order, count) in orders.Zip(counts))
            order.Wanted = ParseNumber(count);
    }

    private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
