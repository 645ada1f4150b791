namespace Pelloria.Game;

/// <summary>
/// Reads from a level what enters from the top. The element "FromTop" has several lists, in which the entries at the
/// same place make one rule. There, "Counts" says how many things come, and "Counter" what each of them counts down
/// from.
/// </summary>
internal static class FromTopReader
{
    /// <summary>What <see cref="FromTopRules"/> keeps.</summary>
    internal sealed record Found(List<FromTopRule> Rules, List<FromTopCounts> Counts, List<FromTopCounts> SecondCounts);

    private const string Element = "FromTop";

    private const string Ids = Element + "/No";

    /// <summary>Stands for the counts that a level leaves out: things have their usual one.</summary>
    private const string NoCount = "0";

    /// <summary>
    /// A level may give counts only to the things that need one. These are their ids (<see cref="FromTopId"/>), from
    /// the first to the last of each range.
    /// </summary>
    internal static readonly (int First, int Last)[] Counted =
    [
        Only(FromTopId.Nothing),
        (FromTopId.StripeSide, FromTopId.StripeUp),
        Only(FromTopId.SeveralDoubleLicorices),
        (FromTopId.SeveralColourBombs, FromTopId.OvenClosed),
        Only(FromTopId.Flower),
        (FromTopId.PartyPack, LastColour(FromTopId.Counters)),
        (FromTopId.DoubleLicoriceByMatches, FromTopId.PretzelByMatches),
        (FromTopId.GiftBoxes, LastColour(FromTopId.GiftBoxes)),
        (FromTopId.RocketSquare, LastColour(FromTopId.RocketSquaresOfColour)),
    ];

    /// <summary>The same for the second list of counts.</summary>
    internal static readonly (int First, int Last)[] CountedTwice =
    [
        Only(FromTopId.Licorice),
        (FromTopId.HoneyJars, LastColour(FromTopId.HoneyJars)),
        Only(FromTopId.WaterDrop),
        (FromTopId.LicoriceByMatches, FromTopId.LastCandyBag),
        (FromTopId.GiftBoxes, LastColour(FromTopId.GiftBoxes)),
        (FromTopId.Keys, LastColour(FromTopId.Keys)),
        (FromTopId.ShelledLicorices, LastColour(FromTopId.ShelledLicorices)),
    ];

    private static (int First, int Last) Only(int id) => (id, id);

    /// <summary>Things with colours have seven ids, one after the other.</summary>
    private static int LastColour(int firstId) => firstId + 6;

    internal static bool HasCounts(LevelDocument level) => level.ElementOrNull(Element)?.Has("Counter") == true;

    /// <returns>Null if nothing enters from the top.</returns>
    internal static Found? Read(LevelDocument level)
    {
        if (level.ElementOrNull(Element) is not { } lists)
            return null;
        var ids = lists.Ints("No");
        var amounts = lists.Ints("Counts");
        var intervals = lists.Texts("Interval");
        LevelChecks.RequireOneEach(Ids, ids, amounts);
        LevelChecks.RequireOneEach(Ids, ids, intervals);

        var counts = ReadCounts(lists, "Counter", ids, Counted);
        if (lists.Has("Counter"))
            RaiseToLeast(counts);
        var secondCounts = ReadCounts(lists, "Counter2", ids, CountedTwice);

        var columns = lists.Texts("Column", [.. ids.Select(_ => FromTopRule.AnyColumn)]);
        LevelChecks.RequireOneEach(Ids, ids, columns);
        RequireNumbers("Column", columns);
        var rules = ids.Select(
            (id, place) =>
                new FromTopRule(id)
                {
                    Left = amounts[place],
                    Intervals = intervals[place],
                    Columns = columns[place],
                }
        );
        return new Found([.. rules], counts, secondCounts);
    }

    /// <summary>A 0 that the level itself writes as a count is a 1.</summary>
    private static void RaiseToLeast(List<FromTopCounts> written)
    {
        foreach (var count in written.Where(one => one.Values == NoCount))
            count.Values = "1";
    }

    /// <param name="countedIds">If the level has fewer counts than rules, they belong to the rules with these
    /// ids.</param>
    private static List<FromTopCounts> ReadCounts(
        LevelDocument lists,
        string name,
        List<int> ids,
        (int First, int Last)[] countedIds
    )
    {
        if (!lists.Has(name))
            return ids.ConvertAll(id => new FromTopCounts(id, NoCount));
        var written = lists.Texts(name);
        RequireNumbers(name, written);
        var owners =
            written.Count == ids.Count
                ? ids
                : ids.FindAll(id => Array.Exists(countedIds, range => id >= range.First && id <= range.Last));
        return [.. owners.Select((id, place) => new FromTopCounts(id, written.ElementAtOrDefault(place) ?? ""))];
    }

    /// <summary>Each entry may hold several numbers; those of ice bags have marks of their own between them.</summary>
    private static void RequireNumbers(string list, List<string> entries)
    {
        foreach (var number in entries.SelectMany(entry => entry.Split('/', '@', '-')).Where(text => text.Length > 0))
            LevelText.Int(Element + "/" + list, number);
    }
}
