namespace Pelloria.Game;

/// <summary>
/// What designers have typed in a row of the window for ice bags: how many bags there are, and what each of them
/// collects. A level has this as two texts, such as "2" and "5@8". It gets them from <see cref="StoreChanges"/>.
/// </summary>
internal sealed class IceBagRow
{
    /// <summary>Stands between the bags in the texts of a level: "5@8".</summary>
    internal const char Separator = '@';

    /// <summary>How many bags there are. May be no number, as long as somebody types.</summary>
    internal string BagCount;

    private readonly Action<string, string> store;

    /// <summary>
    /// The two texts that the level has now. They are stored only after a change, so that a look at this window leaves
    /// the level as it is.
    /// </summary>
    private (string BagCount, string Needs) stored;

    /// <param name="needs">As the level has them: "5@8". A new level has "0".</param>
    /// <param name="store">Gets the new count and the new needs.</param>
    internal IceBagRow(string bagCount, string needs, Action<string, string> store)
    {
        BagCount = bagCount;
        Needs = needs == "0" ? [""] : [.. needs.Split(Separator)];
        this.store = store;
        stored = (BagCount, NeedsOfAllBags);
    }

    /// <summary>
    /// What each bag collects: "5", "8". If the count gets smaller, the last entries stay here, in case it grows again.
    /// </summary>
    internal List<string> Needs { get; }

    /// <summary>"5@8"; "5@" if the second of two bags has nothing yet.</summary>
    private string NeedsOfAllBags
    {
        get
        {
            var bags = Math.Max(BagCount.ToIntOrDefault(0), 0);
            return string.Join(Separator, Enumerable.Range(0, bags).Select(bag => Needs.ElementAtOrDefault(bag)));
        }
    }

    internal void StoreChanges()
    {
        var now = (BagCount, NeedsOfAllBags);
        if (now == stored)
            return;
        stored = now;
        store(BagCount, NeedsOfAllBags);
    }
}
