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

    // ---- Its lists. Levels call the totals "Counts", and the counts "Counter" ----

    /// <summary>What comes: see <see cref="FromTopId"/>.</summary>
    private const string Ids = "No";

    /// <summary>How many come in the whole level.</summary>
    private const string Totals = "Counts";

    private const string Intervals = "Interval",
        Columns = "Column";

    /// <summary>What each thing counts down from, or how many come at once.</summary>
    private const string Counts = "Counter",
        SecondCounts = "Counter2";

    /// <summary>Stands for the count that a thing usually has, where a level has no list of counts.</summary>
    private const string DefaultCount = "0";

    internal static bool HasCounts(LevelDocument level) => level.FindElement(Element)?.Has(Counts) == true;

    /// <returns>Null if nothing enters from the top.</returns>
    internal static Found? Read(LevelDocument level)
    {
        if (level.FindElement(Element) is not { } lists)
            return null;
        var ids = lists.GetInts(Ids);
        return new Found(ReadRules(lists, ids), ReadCounts(lists, ids), ReadSecondCounts(lists, ids));
    }

    private static List<FromTopRule> ReadRules(LevelDocument lists, List<int> ids)
    {
        var totals = lists.GetInts(Totals);
        var intervals = lists.GetTexts(Intervals);
        var columns = lists.GetTexts(Columns, [.. ids.Select(_ => FromTopRule.AnyColumn)]);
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

    // ---- Counts ----

    private static List<FromTopCounts> ReadCounts(LevelDocument lists, List<int> ids)
    {
        if (!lists.Has(Counts))
            return DefaultCounts(ids);

        // Where a level has this list, a 0 in it means 1.
        var counts = ReadEntries(lists, Counts).ConvertAll(count => count == "0" ? "1" : count);
        return AssignCounts(counts, ids, FromTopCountedIds.HasCount);
    }

    private static List<FromTopCounts> ReadSecondCounts(LevelDocument lists, List<int> ids) =>
        lists.Has(SecondCounts)
            ? AssignCounts(ReadEntries(lists, SecondCounts), ids, FromTopCountedIds.HasSecondCount)
            : DefaultCounts(ids);

    private static List<FromTopCounts> DefaultCounts(List<int> ids) =>
        ids.ConvertAll(id => new FromTopCounts(id, DefaultCount));

    /// <summary>
    /// Gives each rule its entry. If there are fewer entries than rules, only the rules that need a count have one.
    /// </summary>
    /// <param name="needsCount">Whether the things of an id need one.</param>
    private static List<FromTopCounts> AssignCounts(List<string> counts, List<int> ids, Predicate<int> needsCount)
    {
        var owners = counts.Count == ids.Count ? ids : ids.FindAll(needsCount);
        return [.. owners.Select((id, place) => new FromTopCounts(id, counts.ElementAtOrDefault(place) ?? ""))];
    }

    private static List<string> ReadEntries(LevelDocument lists, string name)
    {
        var entries = lists.GetTexts(name);
        RequireNumbers(name, entries);
        return entries;
    }

    // ---- Checks ----

    /// <summary>Each entry may hold several numbers; those of ice bags have marks of their own between them.</summary>
    private static void RequireNumbers(string list, List<string> entries)
    {
        foreach (var number in entries.SelectMany(entry => entry.Split('/', '@', '-')).Where(text => text.Length > 0))
            LevelText.ParseInt(PathOf(list), number);
    }

    private static string PathOf(string list) => Element + "/" + list;
}
