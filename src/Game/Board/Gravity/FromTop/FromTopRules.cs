using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Keeps the rules of the level for things that enter from the top: one for each thing, with how many come, when and
/// where. <see cref="FromTopQueue"/> says what comes next, <see cref="FromTopCountLists"/> what the things count down
/// from.
/// </summary>
public sealed class FromTopRules : BoardPart, ISerializedAsLists
{
    private List<FromTopRule> rules = [];

    /// <summary>
    /// Reads all rules, and tells the candy bags if any of them will come. Without a list of counts in the level, they
    /// are not told.
    /// </summary>
    internal void ReadAll(LevelDocument level)
    {
        if (FromTopReader.Read(level) is { } found)
        {
            rules = found.Rules;
            Board.FromTopCountLists.SetCounts(found.Counts, found.SecondCounts);
        }

        var bringsCandyBags = FromTopReader.HasCounts(level) && Ids.Any(CandyBags.IsId);
        if (bringsCandyBags)
            Board.CandyBags.EnableFromTop();
    }

    internal IReadOnlyList<FromTopRule> All => rules;

    internal int IndexOfRule(FromTopRule rule) => rules.IndexOf(rule);

    /// <summary>
    /// The <see cref="FromTopId"/> of each rule, also of those that have sent all their things already.
    /// </summary>
    internal IEnumerable<int> Ids => rules.Select(rule => rule.Id);

    /// <summary>The first rule with this id; null if the level has none.</summary>
    internal FromTopRule? RuleOf(int id) => rules.Find(rule => rule.Id == id);

    /// <summary>
    /// The first rule that still has things to send, of those with a wanted id; null if there is none.
    /// </summary>
    internal FromTopRule? FindUnfinished(Func<int, bool> isWanted) =>
        rules.Find(rule => isWanted(rule.Id) && rule.Left >= 1);

    /// <summary>Whether more of these will come.</summary>
    public bool HasLeft(int id) => rules.Exists(rule => rule.Id == id && rule.Left > 0);

    /// <summary>One more will come, also if the level never had it.</summary>
    internal void AddOne(int id)
    {
        var rule = RuleOf(id);
        if (rule is null)
        {
            rule = new FromTopRule(id);
            rules.Add(rule);
        }

        rule.Left++;
    }

    /// <summary>Everything has been sent in.</summary>
    internal void Clear() => rules.Clear();

    // ---- As written boards and dumps of levels see them ----

    IEnumerable<SerializedList> ISerializedAsLists.WrittenLists =>
        [
            // The first, for it makes the rules anew. The others then fill them.
            new("topIds", rules.Select(rule => FormatNumber(rule.Id)), MakeRules),
            SerializedList.OfMember(
                "topCounts",
                rules,
                rule => FormatNumber(rule.Left),
                (rule, text) => rule.Left = ParseNumber(text)
            ),
            SerializedList.OfMember(
                "topIntervals",
                rules,
                rule => rule.Intervals,
                (rule, text) => rule.Intervals = text
            ),
            SerializedList.OfMember("topColumns", rules, rule => rule.Columns, (rule, text) => rule.Columns = text),
        ];

    private void MakeRules(string[] ids) => rules = [.. ids.Select(id => new FromTopRule(ParseNumber(id)))];

    private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
