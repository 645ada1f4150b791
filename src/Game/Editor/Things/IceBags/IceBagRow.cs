using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A row of fields in the window for ice bags: how many bags there are, and what each of them collects. A level has
/// this as two texts, such as "2" and "5@8". They are stored only after a change, so that a look at the window leaves
/// the level as it is.
/// </summary>
internal sealed class IceBagRow
{
    /// <summary>Stands between the bags in the texts of a level: "5@8".</summary>
    internal const char Separator = '@';

    /// <summary>How many bags there are. May be no number, as long as somebody types.</summary>
    private string bagCount;

    /// <summary>
    /// What each bag collects: "5", "8". If the count gets smaller, the last entries stay here, in case it grows again.
    /// </summary>
    private readonly List<string> needs;

    /// <summary>
    /// The texts at first, or after the last change. <see cref="TakeChange"/> compares them with the fields.
    /// </summary>
    private (string BagCount, string Needs) stored;

    /// <param name="needs">As the level has them: "5@8". A new level has "0".</param>
    internal IceBagRow(string bagCount, string needs)
    {
        this.bagCount = bagCount;
        this.needs = needs == "0" ? [""] : [.. needs.Split(Separator)];
        stored = (bagCount, NeedsOfAllBags);
    }

    /// <summary>"5@8"; "5@" if the second of two bags has nothing yet.</summary>
    private string NeedsOfAllBags
    {
        get
        {
            var bags = Math.Max(bagCount.ToIntOrDefault(0), 0);
            return string.Join(Separator, Enumerable.Range(0, bags).Select(bag => needs.ElementAtOrDefault(bag) ?? ""));
        }
    }

    internal void Draw(float y)
    {
        const float firstBag = 50,
            step = 47;
        Field(20, y, ref bagCount, width: 25, maxLength: 1);
        if (!int.TryParse(bagCount, out var bags))
            return;

        // Each bag needs an entry for its field.
        while (needs.Count < bags)
            needs.Add("");
        for (var i = 0; i < bags; i++)
            EntryField(firstBag + step * i, y, needs, i, width: step - 3, maxLength: 50);
    }

    /// <returns>The two texts for the level; null if nothing has changed since the last call.</returns>
    internal (string BagCount, string Needs)? TakeChange()
    {
        var now = (bagCount, NeedsOfAllBags);
        if (now == stored)
            return null;
        stored = now;
        return now;
    }
}
