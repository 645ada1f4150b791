namespace Pelloria.Game;

/// <summary>Some things enter from the top after so many matches in one move, and not after moves.</summary>
public sealed partial class FromTop
{
    /// <summary>In the order in which they are queued.</summary>
    private static readonly int[] IdsByMatches =
    [
        FromTopId.WaterDropByMatches,
        FromTopId.PretzelByMatches,
        FromTopId.LicoriceByMatches,
        FromTopId.DoubleLicoriceByMatches,
    ];

    /// <summary>
    /// Pretzels are queued after moves, too. They wait in the queue until there are enough matches in one move.
    /// </summary>
    private static bool IsQueuedByMatchesOnly(int id) => id != FromTopId.PretzelByMatches && IdsByMatches.Contains(id);

    private static MatchDrop DropOf(int id) => FromTopKind.Of(id)!.ByMatches!;

    /// <summary>
    /// Tells the things how many matches they wait for, as the level begins. If an id has several rules, the last one
    /// counts.
    /// </summary>
    internal void NoteDropsByMatches()
    {
        foreach (var id in IdsByMatches)
            if (rules.FindLast(rule => rule.Id == id) is { } rule)
                DropOf(id).SetMatchesNeeded(Board, rule.Intervals.ToIntOrDefault(0));
    }

    /// <summary>
    /// After each match that the board makes by itself: queues the things that come after as many as this move has
    /// brought by now.
    /// </summary>
    internal void QueueDropsByMatches()
    {
        // What matches by itself leaves gaps, so each refill of the board stands for a match.
        var matches = Board.Turn.RefillSteps;
        if (matches <= 0)
            return;
        foreach (var id in IdsByMatches)
        {
            var drop = DropOf(id);
            if (!drop.ComesAfter(Board, matches) || RuleOf(id) is null)
                continue;
            drop.SetDue(Board);
            foreach (var rule in rules.FindAll(rule => rule.Id == id && !IsQueued(rule)))
                Queue(rule, ThingsAtOnce(id));
        }
    }
}
