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
                DropOf(id).After(Board) = rule.Intervals.ToIntOrDefault(0);
    }

    /// <summary>Queues the things that are due after as many matches as this move has brought.</summary>
    internal void QueueDropsByMatches()
    {
        var matches = Board.Turn.RefillSteps;
        if (matches <= 0)
            return;
        foreach (var id in IdsByMatches)
        {
            if (DropOf(id).After(Board) != matches || RuleOf(id) is null)
                continue;
            DropOf(id).IsDue(Board) = true;
            foreach (var rule in rules)
                if (rule.Id == id && !IsQueued(rule))
                    Queue(rule, ThingsAtOnce(id));
        }
    }
}
