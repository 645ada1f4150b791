namespace Pelloria.Game;

/// <summary>
/// Writes and reads the orders of a level in its document. Each order is a goal that asks for a number of one thing.
/// </summary>
internal static class OrderDocument
{
    /// <summary>The element with all orders, and the three lists in it.</summary>
    private const string Table = "Orders",
        Ids = "No",
        Counts = "Counts",
        Percentages = "Prob";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (!level.HasOrders)
            return;
        var chosen = Option.ChosenIndices(level.Orders);
        // The player sees them in this sequence: those of the file stay where they were, new ones come last.
        List<int> ids = [.. level.OrdersOfFile.Intersect(chosen), .. chosen.Except(level.OrdersOfFile)];
        var table = document.AddTable(
            Table,
            LevelDocumentBuilder.ListElement(Ids, ids.Select(TypedText.Text)),
            LevelDocumentBuilder.ListElement(Counts, ids.Select(id => level.Orders[id].Count))
        );
        var sweets = ids.FindAll(IsSweet);
        if (sweets.Count > 0)
            table.Add(LevelDocumentBuilder.ListElement(Percentages, sweets.Select(id => level.Orders[id].Percentage)));
        if (level.Orders[OrderId.CandyBag].IsOn)
            document.Add("CandybagEntryCol", level.CandyBagEntryColumns);
    }

    /// <summary>
    /// Only orders of sweets have percentages. They have the first ids, but may stand anywhere in a file.
    /// </summary>
    private static bool IsSweet(int id) => id < EditorLevel.MaxColours;

    /// <param name="table">What is in the element "Orders".</param>
    internal static void Read(LevelDocument table, EditorLevel level)
    {
        var counts = table.GetTexts(Counts);
        var percentagesOfSweets = new Queue<string>(table.GetTexts(Percentages, []));
        foreach (var (i, id) in table.GetInts(Ids).Index())
        {
            DocumentEntries.RequireKnownId(Table + "/" + Ids, id, level.Orders.Count);
            var order = level.Orders[id];
            order.IsOn = true;
            order.Count = DocumentEntries.Require(Table + "/" + Counts, counts, i);
            if (IsSweet(id) && percentagesOfSweets.TryDequeue(out var percentage))
                order.Percentage = percentage;
            level.OrdersOfFile.Add(id);
        }
    }
}
