using System.Globalization;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Which objects enter from the top: those of the first move, and those that wait for matches in a row.
/// </summary>
public sealed partial class FromTop
{
    /// <summary>What (<see cref="FromTopId"/>) and how many are still to come.</summary>
    private List<int> topNo = [], topCounts = [];

    /// <summary>Moves between two of them; several numbers joined by "/" are used up from the front.</summary>
    private List<string> topInterval = [];

    /// <summary>Columns joined by "/"; "-1" is any.</summary>
    private List<string> topColumnId = [];

    /// <summary>Counts of the kinds that have one; those of a second table in the second pair.</summary>
    private List<int> topCounterId = [], topCounterId2 = [];

    private List<string> topCounter = [], topCounter2 = [];

    [PerMove]
    private List<string> generateBunchColId = [];

    /// <summary>Indices of the rules whose objects fall next, one for each object.</summary>
    private List<int> fromTopIdToFall = [];

    [PerMove]
    private List<int> doneFromTopForMove = [];

    /// <summary>Ids that bring several objects at once.</summary>
    private List<int> FromToMultipleObjIndexes = [.. Tables.FromTop.Where(kind => kind.ComesOften).SelectMany(kind => kind.Ids)];

    /// <summary>Objects of a bunch that still follow the first, and the columns they may enter.</summary>
    [PerMove]
    private List<int> generateBunchCandyNo = [];

    private int newCandyCounter;

    /// <summary>What the level sends in, or has sent in (<see cref="FromTopId"/>).</summary>
    internal IReadOnlyList<int> Ids => topNo;

    /// <summary>One more will come, also if the level never had it.</summary>
    internal void AddOne(int id)
    {
        if (RuleOf(id) is >= 0 and var rule) topCounts[rule]++;
        else
        {
            topNo.Add(id);
            topCounts.Add(1);
            topInterval.Add("1");
        }
    }

    /// <summary>It enters before all others, if the level has it.</summary>
    internal void SendNext(int id)
    {
        if (RuleOf(id) is >= 0 and var rule) fromTopIdToFall.Insert(0, rule);
    }

    /// <summary>-1 if the level doesn't have it.</summary>
    internal int RuleOf(int id) => topNo.IndexOf(id);

    /// <summary>Whether one is on its way.</summary>
    internal bool IsQueued(int rule) => fromTopIdToFall.Contains(rule);

    public bool HasLeft(int id)
    {
        for (var rule = 0; rule < topNo.Count; rule++)
            if (topNo[rule] == id && topCounts[rule] > 0) return true;
        return false;
    }

    internal bool HasCounts(int id) => topCounterId.Contains(id);

    /// <summary>What the next one counts down from; none if the level doesn't say.</summary>
    internal int? NextCount(int id) => NextCountFromTop(topCounterId, topCounter, id);

    /// <summary>Each ice bag has a row of counts, and these are joined.</summary>
    /// <returns>The first row; none if the level has no counts for it.</returns>
    internal string? TakeCounts(int id, char between, string usual)
    {
        var place = topCounterId.IndexOf(id);
        if (place < 0 || place >= topCounter.Count) return null;
        var counts = (topCounter[place].Length == 0 ? usual : topCounter[place]).Split(between, 2);
        topCounter[place] = counts.Length > 1 ? counts[1] : "";
        return counts[0];
    }

    /// <summary>What falls after so many matches in one move, in the order in which they are asked.</summary>
    private static readonly int[] DropsByMatches =
        [FromTopId.WaterDropByMatches, FromTopId.PretzelByMatches, FromTopId.LicoriceByMatches, FromTopId.DoubleLicoriceByMatches];

    /// <summary>If an id has several rules, the last one counts.</summary>
    internal void NoteAutoMatchCounts()
    {
        foreach (var id in DropsByMatches)
            if (topNo.LastIndexOf(id) is >= 0 and var rule && rule < topInterval.Count) DropOf(id).After(Board) = topInterval[rule].TryParseInt(0);
    }

    private static MatchDrop DropOf(int id) => FromTopKind.Of(id)!.ByMatches!;

    internal void QueueDropsByMatches()
    {
        foreach (var id in DropsByMatches)
        {
            if (Board.matches <= 0 || DropOf(id).After(Board) != Board.matches || !topNo.Contains(id)) continue;
            DropOf(id).IsDue(Board) = true;
            for (var rule = 0; rule < topCounts.Count; rule++)
                if (topNo[rule] == id && !fromTopIdToFall.Contains(rule)) QueueFromTop(rule, CountOfFromTop(id));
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
        if (fromTopIdToFall.Count == 0 && topCounts.TrueForAll(count => count == 0))
        {
            topNo.Clear();
            topCounts.Clear();
            topInterval.Clear();
            return;
        }

        newCandyCounter = MovesMade + 1;
        for (var rule = 0; rule < topCounts.Count; rule++)
        {
            if (topNo[rule] is FromTopId.WaterDropByMatches or FromTopId.LicoriceByMatches or FromTopId.DoubleLicoriceByMatches
                || fromTopIdToFall.Contains(rule) || !IsDue(FirstInterval(topInterval[rule]), newCandyCounter)) continue;
            topInterval[rule] = WithoutFirstInterval(topInterval[rule]);
            var bringsSeveral = FromToMultipleObjIndexes.Contains(topNo[rule]) && topCounter.Count > 0;
            QueueFromTop(rule, bringsSeveral ? CountOfFromTop(topNo[rule]) : 1);
        }
    }

    /// <summary>How many objects one fall of this id brings.</summary>
    private int CountOfFromTop(int id)
    {
        var place = Math.Max(topCounterId.IndexOf(id), 0);
        return place < topCounter.Count && int.TryParse(topCounter[place], CultureInfo.InvariantCulture, out var count) ? count : 1;
    }

    private void QueueFromTop(int rule, int count)
    {
        for (var i = 0; i < count; i++) fromTopIdToFall.Add(rule);
    }
}
