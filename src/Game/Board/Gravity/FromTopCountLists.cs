using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Keeps the counts that the level gives to things that enter from the top, by their <see cref="FromTopId"/>: what a
/// thing counts down from, or how many pieces it brings.
/// </summary>
public sealed class FromTopCountLists : PartOfBoard, IWrittenAsLists
{
    private List<FromTopCounts> counts = [];

    /// <summary>The numbers of pieces of those things that count down and bring several pieces.</summary>
    private List<FromTopCounts> secondCounts = [];

    internal void SetCounts(List<FromTopCounts> first, List<FromTopCounts> second) =>
        (counts, secondCounts) = (first, second);

    private FromTopCounts? CountsOf(int id) => counts.Find(one => one.Id == id);

    internal bool Has(int id) => CountsOf(id) is not null;

    /// <summary>Uses up the count of the next thing of this id; null if the level doesn't say.</summary>
    internal int? Take(int id) => CountsOf(id)?.TakeNext();

    /// <summary>The same from the second list of counts.</summary>
    internal int? TakeSecond(int id) => secondCounts.Find(one => one.Id == id)?.TakeNext();

    /// <inheritdoc cref="FromTopCounts.TakeAllOfBag"/>
    /// <returns>Null if the level has no counts for this id.</returns>
    internal string? TakeAllOfBag(int id, char betweenBags, string usual) =>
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
    internal bool LetSeveralCome(int id) => CountsOf(id)?.Next > 1;

    // ---- As written boards and dumps of levels see them ----

    /// <summary>A list of ids makes its rows anew, so it is written before the list that fills them.</summary>
    IEnumerable<WrittenList> IWrittenAsLists.WrittenLists =>
        [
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

    private static string IdOf(FromTopCounts one) => Digits(one.Id);

    private static List<FromTopCounts> CountsFor(string[] ids) =>
        [.. ids.Select(id => new FromTopCounts(int.Parse(id, CultureInfo.InvariantCulture), values: ""))];
}
