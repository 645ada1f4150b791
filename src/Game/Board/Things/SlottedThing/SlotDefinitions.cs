namespace Pelloria.Game;

/// <summary>
/// What a level says of the slots of all cakes, or of all bombs with slots (see <see cref="SlottedThing"/>).
/// </summary>
/// <param name="Colours">A list for each cake or bomb, with a colour for each of its slots.</param>
/// <param name="Counts">How many sweets the slots take, in the same order.</param>
internal sealed record SlotDefinitions(List<List<int>> Colours, List<List<int>> Counts)
{
    /// <param name="prefix">Levels begin the names of both lists with this.</param>
    internal static SlotDefinitions Read(LevelDocument document, string prefix) =>
        new(document.GetIntGroups(prefix + "Id"), document.GetIntGroups(prefix + "Count"));

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal IEnumerable<int> DistinctColours => Colours.SelectMany(colours => colours).Distinct();

    /// <param name="thing">The place of the cake or bomb in the level.</param>
    /// <returns>Null if the level lacks some of its colours or counts. Counts without a colour are left out.</returns>
    internal List<WantedSweets>? SlotsOf(int thing)
    {
        if (thing >= Colours.Count || thing >= Counts.Count || Counts[thing].Count < Colours[thing].Count)
            return null;
        return [.. Colours[thing].Zip(Counts[thing], (colour, count) => new WantedSweets(colour, count))];
    }
}
