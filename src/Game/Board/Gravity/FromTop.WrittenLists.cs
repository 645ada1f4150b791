using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Written boards and dumps of levels know the rules for things from the top as lists with these names. The entries at
/// the same place belong to one rule.
/// </summary>
public sealed partial class FromTop : IWrittenAsLists
{
    /// <summary>A list of ids makes its rows anew, so it is written before the lists that fill them.</summary>
    IEnumerable<WrittenList> IWrittenAsLists.WrittenLists =>
        [
            new("topIds", rules.Select(rule => Digits(rule.Id)), MakeRules),
            Member("topCounts", rules, rule => Digits(rule.Left), (rule, text) => rule.Left = Number(text)),
            Member("topIntervals", rules, rule => rule.Intervals, (rule, text) => rule.Intervals = text),
            Member("topColumns", rules, rule => rule.Columns, (rule, text) => rule.Columns = text),
            new("topCounterIds", counts.Select(IdOf), ids => counts = CountsFor(ids)),
            Member("topCounters", counts, one => one.Values, (one, text) => one.Values = text),
            new("secondTopCounterIds", secondCounts.Select(IdOf), ids => secondCounts = CountsFor(ids)),
            Member("secondTopCounters", secondCounts, one => one.Values, (one, text) => one.Values = text),
            new("rulesToFall", queue.Select(rule => Digits(rules.IndexOf(rule))), QueueRulesAt),
        ];

    private static WrittenList Member<TRow>(
        string name,
        List<TRow> rows,
        Func<TRow, string> read,
        Action<TRow, string> write
    )
    {
        return new WrittenList(name, rows.Select(read), WriteAll);

        void WriteAll(string[] entries)
        {
            foreach (var (row, entry) in rows.Zip(entries))
                write(row, entry);
        }
    }

    private void MakeRules(string[] ids) => rules = [.. ids.Select(id => new FromTopRule(Number(id)))];

    private static string IdOf(FromTopCounts one) => Digits(one.Id);

    private static List<FromTopCounts> CountsFor(string[] ids) =>
        [.. ids.Select(id => new FromTopCounts(Number(id), values: ""))];

    private void QueueRulesAt(string[] places) => queue = [.. places.Select(place => rules[Number(place)])];

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
