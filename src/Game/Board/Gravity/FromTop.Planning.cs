using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Decides which things enter from the top with the coming move. A rule of the level says what comes, how many in all,
/// after how many moves and in which columns. It stands at the same place of the four lists below; written boards set
/// them by name.
/// </summary>
public sealed partial class FromTop
{
    /// <summary>What comes (<see cref="FromTopId"/>).</summary>
    private List<int> topIds = [];

    /// <summary>How many are still to come.</summary>
    private List<int> topCounts = [];

    /// <summary>Moves between two of them; several numbers joined by "/" are used up from the front.</summary>
    private List<string> topIntervals = [];

    /// <summary>Columns joined by "/"; "-1" is any.</summary>
    private List<string> topColumns = [];

    /// <summary>
    /// Ids of the things that have a counter, such as hits or pieces, and the counters: "3/5" is 3 for the first one,
    /// then 5.
    /// </summary>
    private List<int> topCounterIds = [];

    private List<string> topCounters = [];

    /// <summary>The same for things that have two counters.</summary>
    private List<int> secondTopCounterIds = [];

    private List<string> secondTopCounters = [];

    /// <summary>The queue: places of the rules whose things come next, one entry for each thing.</summary>
    private List<int> rulesToFall = [];

    /// <summary>Ids that have brought all they may bring in this move.</summary>
    [PerMove]
    private List<int> idsDoneInMove = [];

    /// <summary>Ids that may bring several things in one move.</summary>
    private List<int> idsOfSeveral = [.. Tables.FromTop.Where(kind => kind.ComesOften).SelectMany(kind => kind.Ids)];

    /// <summary>Some things bring several pieces. These are the ids of those that still follow the first.</summary>
    [PerMove]
    private List<int> bunchIds = [];

    /// <summary>The columns that each of these pieces may enter.</summary>
    [PerMove]
    private List<string> bunchColumns = [];

    /// <summary>What the level sends in, or has sent in (<see cref="FromTopId"/>).</summary>
    internal IReadOnlyList<int> Ids => topIds;

    /// <summary>One more will come, also if the level never had it.</summary>
    internal void AddOne(int id)
    {
        if (RuleOf(id) is >= 0 and var rule)
            topCounts[rule]++;
        else
        {
            topIds.Add(id);
            topCounts.Add(1);
            topIntervals.Add("1");
        }
    }

    /// <summary>It enters before all others, if the level has it.</summary>
    internal void SendNext(int id)
    {
        if (RuleOf(id) is >= 0 and var rule)
            rulesToFall.Insert(0, rule);
    }

    /// <summary>The place of the first rule with this id; -1 if the level has none.</summary>
    internal int RuleOf(int id) => topIds.IndexOf(id);

    /// <summary>Whether one is on its way.</summary>
    internal bool IsQueued(int rule) => rulesToFall.Contains(rule);

    public bool HasLeft(int id)
    {
        for (var rule = 0; rule < topIds.Count; rule++)
            if (topIds[rule] == id && topCounts[rule] > 0)
                return true;
        return false;
    }

    internal bool HasCounts(int id) => topCounterIds.Contains(id);

    /// <summary>What the next one counts down from; none if the level doesn't say.</summary>
    internal int? NextCount(int id) => NextCountFromTop(topCounterIds, topCounters, id);

    /// <summary>Each ice bag has a row of counts, and these are joined.</summary>
    /// <returns>The first row; none if the level has no counts for it.</returns>
    internal string? TakeCounts(int id, char between, string usual)
    {
        var place = topCounterIds.IndexOf(id);
        if (place < 0 || place >= topCounters.Count)
            return null;
        var counts = (topCounters[place].Length == 0 ? usual : topCounters[place]).Split(between, 2);
        topCounters[place] = counts.Length > 1 ? counts[1] : "";
        return counts[0];
    }

    /// <summary>What falls after so many matches in one move, in the order in which they are asked.</summary>
    private static readonly int[] DropsByMatches =
    [
        FromTopId.WaterDropByMatches,
        FromTopId.PretzelByMatches,
        FromTopId.LicoriceByMatches,
        FromTopId.DoubleLicoriceByMatches,
    ];

    /// <summary>
    /// For things that come by matches, the interval is the number of matches. If an id has several rules, the last one
    /// counts.
    /// </summary>
    internal void NoteDropsByMatches()
    {
        foreach (var id in DropsByMatches)
            if (topIds.LastIndexOf(id) is >= 0 and var rule && rule < topIntervals.Count)
                DropOf(id).After(Board) = topIntervals[rule].ToIntOrDefault(0);
    }

    private static MatchDrop DropOf(int id) => FromTopKind.Of(id)!.ByMatches!;

    /// <summary>Queues the things that are due after as many matches as this move has brought.</summary>
    internal void QueueDropsByMatches()
    {
        var matches = Board.Turn.RefillSteps;
        if (matches <= 0)
            return;
        foreach (var id in DropsByMatches)
        {
            if (DropOf(id).After(Board) != matches || !topIds.Contains(id))
                continue;
            DropOf(id).IsDue(Board) = true;
            for (var rule = 0; rule < topCounts.Count; rule++)
                if (topIds[rule] == id && !rulesToFall.Contains(rule))
                    QueueFromTop(rule, CountOfFromTop(id));
        }
    }

    /// <summary>At the end of every move that counts.</summary>
    internal void PlanFromTop()
    {
        if (topCounts.Count == 0)
            return;
        QueueDueFromTop();
        if (Board.Goals.Orders.Contains(OrderId.CandyBag))
            Board.CandyBags.PutFirst();
    }

    /// <summary>What is due with the coming move. The board asks once before the player's first move, too.</summary>
    internal void QueueDueFromTop()
    {
        if (topCounts.Count == 0)
            return;
        var isAllSent = rulesToFall.Count == 0 && topCounts.TrueForAll(count => count == 0);
        if (isAllSent)
        {
            topIds.Clear();
            topCounts.Clear();
            topIntervals.Clear();
            return;
        }

        var comingMove = MovesMade + 1;
        for (var rule = 0; rule < topCounts.Count; rule++)
        {
            var waitsForMatches =
                topIds[rule]
                is FromTopId.WaterDropByMatches
                    or FromTopId.LicoriceByMatches
                    or FromTopId.DoubleLicoriceByMatches;
            if (waitsForMatches || IsQueued(rule) || !IsDue(FirstInterval(topIntervals[rule]), comingMove))
                continue;
            topIntervals[rule] = WithoutFirstInterval(topIntervals[rule]);
            var bringsSeveral = idsOfSeveral.Contains(topIds[rule]) && topCounters.Count > 0;
            QueueFromTop(rule, bringsSeveral ? CountOfFromTop(topIds[rule]) : 1);
        }
    }

    /// <summary>How many objects one fall of this id brings.</summary>
    private int CountOfFromTop(int id)
    {
        var place = Math.Max(topCounterIds.IndexOf(id), 0);
        return
            place < topCounters.Count && int.TryParse(topCounters[place], CultureInfo.InvariantCulture, out var count)
            ? count
            : 1;
    }

    private void QueueFromTop(int rule, int count)
    {
        for (var i = 0; i < count; i++)
            rulesToFall.Add(rule);
    }
}
