using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Which objects enter from the top: those of the first move, and those that wait for matches in a row.
/// </summary>
public sealed partial class FromTop
{
    /// <summary>What (<see cref="FromTopId"/>) and how many are still to come.</summary>
    private List<int> topIds = [], topCounts = [];

    /// <summary>Moves between two of them; several numbers joined by "/" are used up from the front.</summary>
    private List<string> topIntervals = [];

    /// <summary>Columns joined by "/"; "-1" is any.</summary>
    private List<string> topColumns = [];

    /// <summary>Counts of the kinds that have one; those of a second table in the second pair.</summary>
    private List<int> topCounterIds = [], secondTopCounterIds = [];

    private List<string> topCounters = [], secondTopCounters = [];

    [PerMove]
    private List<string> bunchColumns = [];

    /// <summary>Indices of the rules whose objects fall next, one for each object.</summary>
    private List<int> rulesToFall = [];

    [PerMove]
    private List<int> idsDoneInMove = [];

    /// <summary>Ids that bring several objects at once.</summary>
    private List<int> idsOfSeveral = [.. Tables.FromTop.Where(kind => kind.ComesOften).SelectMany(kind => kind.Ids)];

    /// <summary>Objects of a bunch that still follow the first, and the columns they may enter.</summary>
    [PerMove]
    private List<int> bunchPieces = [];

    private int comingMove;

    /// <summary>What the level sends in, or has sent in (<see cref="FromTopId"/>).</summary>
    internal IReadOnlyList<int> Ids => topIds;

    /// <summary>One more will come, also if the level never had it.</summary>
    internal void AddOne(int id)
    {
        if (RuleOf(id) is >= 0 and var rule) topCounts[rule]++;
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
        if (RuleOf(id) is >= 0 and var rule) rulesToFall.Insert(0, rule);
    }

    /// <summary>-1 if the level doesn't have it.</summary>
    internal int RuleOf(int id) => topIds.IndexOf(id);

    /// <summary>Whether one is on its way.</summary>
    internal bool IsQueued(int rule) => rulesToFall.Contains(rule);

    public bool HasLeft(int id)
    {
        for (var rule = 0; rule < topIds.Count; rule++)
            if (topIds[rule] == id && topCounts[rule] > 0) return true;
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
        if (place < 0 || place >= topCounters.Count) return null;
        var counts = (topCounters[place].Length == 0 ? usual : topCounters[place]).Split(between, 2);
        topCounters[place] = counts.Length > 1 ? counts[1] : "";
        return counts[0];
    }

    /// <summary>What falls after so many matches in one move, in the order in which they are asked.</summary>
    private static readonly int[] DropsByMatches =
        [FromTopId.WaterDropByMatches, FromTopId.PretzelByMatches, FromTopId.LicoriceByMatches, FromTopId.DoubleLicoriceByMatches];

    /// <summary>If an id has several rules, the last one counts.</summary>
    internal void NoteDropsByMatches()
    {
        foreach (var id in DropsByMatches)
            if (topIds.LastIndexOf(id) is >= 0 and var rule && rule < topIntervals.Count) DropOf(id).After(Board) = topIntervals[rule].ToIntOrDefault(0);
    }

    private static MatchDrop DropOf(int id) => FromTopKind.Of(id)!.ByMatches!;

    internal void QueueDropsByMatches()
    {
        foreach (var id in DropsByMatches)
        {
            if (Board.Turn.RefillSteps <= 0 || DropOf(id).After(Board) != Board.Turn.RefillSteps || !topIds.Contains(id)) continue;
            DropOf(id).IsDue(Board) = true;
            for (var rule = 0; rule < topCounts.Count; rule++)
                if (topIds[rule] == id && !rulesToFall.Contains(rule)) QueueFromTop(rule, CountOfFromTop(id));
        }
    }

    /// <summary>At the end of every move that counts.</summary>
    internal void PlanFromTop()
    {
        if (topCounts.Count == 0) return;
        QueueDueFromTop();
        if (Board.Goals.Orders.Contains(OrderId.CandyBag)) Board.CandyBags.PutFirst();
    }

    /// <summary>What is due with the coming move. The board asks once before the player's first move, too.</summary>
    internal void QueueDueFromTop()
    {
        if (topCounts.Count == 0) return;
        if (rulesToFall.Count == 0 && topCounts.TrueForAll(count => count == 0))
        {
            topIds.Clear();
            topCounts.Clear();
            topIntervals.Clear();
            return;
        }

        comingMove = MovesMade + 1;
        for (var rule = 0; rule < topCounts.Count; rule++)
        {
            if (topIds[rule] is FromTopId.WaterDropByMatches or FromTopId.LicoriceByMatches or FromTopId.DoubleLicoriceByMatches
                || rulesToFall.Contains(rule) || !IsDue(FirstInterval(topIntervals[rule]), comingMove)) continue;
            topIntervals[rule] = WithoutFirstInterval(topIntervals[rule]);
            var bringsSeveral = idsOfSeveral.Contains(topIds[rule]) && topCounters.Count > 0;
            QueueFromTop(rule, bringsSeveral ? CountOfFromTop(topIds[rule]) : 1);
        }
    }

    /// <summary>How many objects one fall of this id brings.</summary>
    private int CountOfFromTop(int id)
    {
        var place = Math.Max(topCounterIds.IndexOf(id), 0);
        return place < topCounters.Count && int.TryParse(topCounters[place], CultureInfo.InvariantCulture, out var count) ? count : 1;
    }

    private void QueueFromTop(int rule, int count)
    {
        for (var i = 0; i < count; i++) rulesToFall.Add(rule);
    }
}
