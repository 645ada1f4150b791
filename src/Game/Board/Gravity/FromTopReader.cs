namespace Pelloria.Game;

/// <summary>
/// Reads from a level what enters from the top. The element "FromTop" has a list for each setting, and the entries at
/// the same place of all lists make one rule.
/// </summary>
internal static class FromTopReader
{
    /// <summary>
    /// What <see cref="FromTopRules"/> keeps. The counts have their own ids, as not all rules have one.
    /// </summary>
    internal sealed record Found(List<FromTopRule> Rules, List<FromTopCounts> Counts, List<FromTopCounts> SecondCounts);

    private const string Element = "FromTop";

    // ---- Its lists ----

    /// <summary>What comes: see <see cref="FromTopId"/>.</summary>
    private const string Ids = "No";

    /// <summary>How many come in the whole level.</summary>
    private const string Totals = "Counts";

    private const string Intervals = "Interval",
        Columns = "Column";

    /// <summary>What each thing counts down from, or how many come at once.</summary>
    private const string Counts = "Counter",
        SecondCounts = "Counter2";

    /// <summary>The count of a thing that has its usual one.</summary>
    private const string UsualCount = "0";

    internal static bool HasCounts(LevelDocument level) => level.ElementOrNull(Element)?.Has(Counts) == true;

    /// <returns>Null if nothing enters from the top.</returns>
    internal static Found? Read(LevelDocument level)
    {
        if (level.ElementOrNull(Element) is not { } lists)
            return null;
        var ids = lists.Ints(Ids);
        var rules = ReadRules(lists, ids);
        var counts = ReadCounts(lists, Counts, ids, FromTopCounted.HasCount);
        // A level that writes this list means 1 by a 0.
        if (lists.Has(Counts))
            foreach (var count in counts.Where(count => count.Values == "0"))
                count.Values = "1";
        return new Found(rules, counts, ReadCounts(lists, SecondCounts, ids, FromTopCounted.HasSecondCount));
    }

    private static List<FromTopRule> ReadRules(LevelDocument lists, List<int> ids)
    {
        var totals = lists.Ints(Totals);
        var intervals = lists.Texts(Intervals);
        var columns = lists.Texts(Columns, [.. ids.Select(_ => FromTopRule.AnyColumn)]);
        LevelChecks.RequireOneEach(PathOf(Ids), ids, totals);
        LevelChecks.RequireOneEach(PathOf(Ids), ids, intervals);
        LevelChecks.RequireOneEach(PathOf(Ids), ids, columns);
        RequireNumbers(Columns, columns);
        return
        [
            .. ids.Select(
                (id, place) =>
                    new FromTopRule(id)
                    {
                        Left = totals[place],
                        Intervals = intervals[place],
                        Columns = columns[place],
                    }
            ),
        ];
    }

    /// <param name="isCounted">If the level has fewer counts than rules, they belong to the rules with these
    /// ids.</param>
    private static List<FromTopCounts> ReadCounts(
        LevelDocument lists,
        string name,
        List<int> ids,
        Predicate<int> isCounted
    )
    {
        if (!lists.Has(name))
            return ids.ConvertAll(id => new FromTopCounts(id, UsualCount));
        var written = lists.Texts(name);
        RequireNumbers(name, written);
        var owners = written.Count == ids.Count ? ids : ids.FindAll(isCounted);
        return [.. owners.Select((id, place) => new FromTopCounts(id, written.ElementAtOrDefault(place) ?? ""))];
    }

    /// <summary>Each entry may hold several numbers; those of ice bags have marks of their own between them.</summary>
    private static void RequireNumbers(string list, List<string> entries)
    {
        foreach (var number in entries.SelectMany(entry => entry.Split('/', '@', '-')).Where(text => text.Length > 0))
            LevelText.Int(PathOf(list), number);
    }

    private static string PathOf(string list) => Element + "/" + list;
}
