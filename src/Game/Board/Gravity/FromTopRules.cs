using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Keeps what the level says of things that enter from the top: a rule for each, and the counts that they begin with.
/// <see cref="FromTopQueue"/> says what comes next.
/// </summary>
public sealed class FromTopRules : PartOfBoard, IWrittenAsLists
{
    private List<FromTopRule> rules = [];

    /// <summary>
    /// The counts that the level gives: what a thing counts down from, or how many pieces it brings.
    /// </summary>
    private List<FromTopCounts> counts = [];

    /// <summary>The numbers of pieces of those things that count down and bring several pieces.</summary>
    private List<FromTopCounts> secondCounts = [];

    /// <summary>Reads all rules, and tells the candy bags if any of them will come.</summary>
    internal void ReadAll(LevelDocument level)
    {
        if (FromTopReader.Read(level) is { } found)
            (rules, counts, secondCounts) = (found.Rules, found.Counts, found.SecondCounts);
        if (FromTopReader.HasCounts(level) && Ids.Any(CandyBags.IsId))
            Board.CandyBags.ExpectBags();
    }

    // ---- Rules ----

    internal IReadOnlyList<FromTopRule> All => rules;

    internal int PlaceOf(FromTopRule rule) => rules.IndexOf(rule);

    /// <summary>What the level sends in, or has sent in (<see cref="FromTopId"/>).</summary>
    internal IEnumerable<int> Ids => rules.Select(rule => rule.Id);

    /// <summary>The first rule with this id; null if the level has none.</summary>
    internal FromTopRule? RuleOf(int id) => rules.Find(rule => rule.Id == id);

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
    internal void Forget() => rules.Clear();

    // ---- Counts ----

    private FromTopCounts? CountsOf(int id) => counts.Find(one => one.Id == id);

    internal bool HasCounts(int id) => CountsOf(id) is not null;

    /// <summary>What the next thing of this id counts down from; null if the level doesn't say.</summary>
    internal int? TakeCount(int id) => CountsOf(id)?.TakeNext();

    /// <summary>The same from the second list of counts.</summary>
    internal int? TakeSecondCount(int id) => secondCounts.Find(one => one.Id == id)?.TakeNext();

    /// <inheritdoc cref="FromTopCounts.TakeAllOfBag"/>
    /// <returns>Null if the level has no counts for this id.</returns>
    internal string? TakeCountsOfBag(int id, char betweenBags, string usual) =>
        CountsOf(id)?.TakeAllOfBag(betweenBags, usual);

    /// <summary>
    /// How many things of an id are queued at once: as many as its count says. An id without a count goes by the first
    /// one of the level.
    /// </summary>
    internal int ThingsAtOnce(int id)
    {
        var source = CountsOf(id) ?? counts.FirstOrDefault();
        return source is null ? 1 : source.Values.ToIntOrDefault(1);
    }

    /// <summary>Whether the next count of an id lets more than one thing come.</summary>
    internal bool ComesSeveralTimes(int id) => CountsOf(id)?.Next > 1;

    // ---- As written boards and dumps of levels see them ----

    /// <summary>A list of ids makes its rows anew, so it is written before the lists that fill them.</summary>
    IEnumerable<WrittenList> IWrittenAsLists.WrittenLists =>
        [
            new("topIds", rules.Select(rule => Digits(rule.Id)), MakeRules),
            WrittenList.OfMember(
                "topCounts",
                rules,
                rule => Digits(rule.Left),
                (rule, text) => rule.Left = Number(text)
            ),
            WrittenList.OfMember("topIntervals", rules, rule => rule.Intervals, (rule, text) => rule.Intervals = text),
            WrittenList.OfMember("topColumns", rules, rule => rule.Columns, (rule, text) => rule.Columns = text),
            new("topCounterIds", counts.Select(IdOf), ids => counts = CountsFor(ids)),
            WrittenList.OfMember("topCounters", counts, one => one.Values, (one, text) => one.Values = text),
            new("secondTopCounterIds", secondCounts.Select(IdOf), ids => secondCounts = CountsFor(ids)),
            WrittenList.OfMember(
                "secondTopCounters",
                secondCounts,
                one => one.Values,
                (one, text) => one.Values = text
            ),
        ];

    private void MakeRules(string[] ids) => rules = [.. ids.Select(id => new FromTopRule(Number(id)))];

    private static string IdOf(FromTopCounts one) => Digits(one.Id);

    private static List<FromTopCounts> CountsFor(string[] ids) =>
        [.. ids.Select(id => new FromTopCounts(Number(id), values: ""))];

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
