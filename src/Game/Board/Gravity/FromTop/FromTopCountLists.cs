using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Keeps the counts that the level gives to things that enter from the top, by their <see cref="FromTopId"/>. A count
/// is what a thing counts down from, or how many of it come. For many things, the latter stands in a second list.
/// </summary>
public sealed class FromTopCountLists : BoardPart, ISerializedAsLists
{
    private List<FromTopCounts> counts = [],
        secondCounts = [];

    internal void SetCounts(List<FromTopCounts> first, List<FromTopCounts> second) =>
        (counts, secondCounts) = (first, second);

    internal FromTopCounts? Find(int id) => counts.Find(one => one.Id == id);

    /// <summary>Whether the first list has a count for an id.</summary>
    internal bool Has(int id) => Find(id) is not null;

    /// <summary>Uses up the count of the next thing of an id; null if the list has none.</summary>
    internal int? TakeCount(int id) => Find(id)?.TakeNext();

    /// <summary>The same for how many pieces the thing brings. Its kind says in which list that stands.</summary>
    /// <returns>Null for a single piece.</returns>
    internal int? TakePieceCount(FromTopKind kind, int id) =>
        kind.PieceCounts switch
        {
            FromTopKind.CountList.First => TakeCount(id),
            FromTopKind.CountList.Second => secondCounts.Find(one => one.Id == id)?.TakeNext(),
            _ => null,
        };

    /// <summary>
    /// How many things of an id are queued at once. If it has no count of its own, the first count of the level holds
    /// for it, too.
    /// </summary>
    internal int CountAtOnce(int id)
    {
        var source = Find(id) ?? counts.FirstOrDefault();
        return source is null ? 1 : source.Values.ToIntOrDefault(1);
    }

    /// <summary>Whether the next count of an id lets more than one thing come.</summary>
    internal bool AllowsSeveral(int id) => Find(id)?.Next > 1;

    // ---- As written boards and dumps of levels see them ----

    /// <summary>A list of ids makes its rows anew, so it is written before the list that fills them.</summary>
    IEnumerable<SerializedList> ISerializedAsLists.WrittenLists =>
        [
            IdsOf(counts, "topCounterIds", made => counts = made),
            ValuesOf(counts, "topCounters"),
            IdsOf(secondCounts, "secondTopCounterIds", made => secondCounts = made),
            ValuesOf(secondCounts, "secondTopCounters"),
        ];

    private static SerializedList IdsOf(List<FromTopCounts> list, string name, Action<List<FromTopCounts>> replace) =>
        new(name, list.Select(one => FormatNumber(one.Id)), ids => replace(CountsFor(ids)));

    private static SerializedList ValuesOf(List<FromTopCounts> list, string name) =>
        SerializedList.OfMember(name, list, one => one.Values, (one, text) => one.Values = text);

    private static List<FromTopCounts> CountsFor(string[] ids) =>
        [.. ids.Select(id => new FromTopCounts(int.Parse(id, CultureInfo.InvariantCulture), values: ""))];
}
