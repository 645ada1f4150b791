namespace Pelloria.Game;

/// <summary>
/// A row in the open window for ice bags. One field says how many bags there are, and then each bag has a field for
/// what it collects. Only <see cref="StoreChanges"/> brings this into the level.
/// </summary>
internal sealed class IceBagRow
{
    /// <summary>Stands between the bags in the texts of a level: "5@8".</summary>
    internal const char Between = '@';

    /// <summary>How many bags there are, as typed.</summary>
    internal string Count;

    private readonly Action<string, string> store;

    /// <summary>What the level has: whoever only looks at a row leaves the level as it is.</summary>
    private (string Count, string Values) stored;

    /// <param name="values">As the level has them. A new level has "0".</param>
    /// <param name="store">Gets the new count and the new values.</param>
    internal IceBagRow(string count, string values, Action<string, string> store)
    {
        Count = count;
        Values = values == "0" ? [""] : [.. values.Split(Between)];
        this.store = store;
        stored = (Count, ValuesOfBags);
    }

    /// <summary>
    /// What each bag collects. If there are fewer bags now, the last texts wait for them to come back.
    /// </summary>
    internal List<string> Values { get; }

    /// <summary>A bag without a value is empty: "5@".</summary>
    private string ValuesOfBags
    {
        get
        {
            var bags = Math.Max(Count.ToIntOrDefault(0), 0);
            return string.Join(Between, Enumerable.Range(0, bags).Select(bag => Values.ElementAtOrDefault(bag)));
        }
    }

    internal void StoreChanges()
    {
        var now = (Count, ValuesOfBags);
        if (now == stored)
            return;
        stored = now;
        store(Count, ValuesOfBags);
    }
}
