namespace Pelloria.Game;

/// <summary>
/// Lets water drops, pretzels and licorices enter from the top once a single move has brought enough matches. All other
/// things enter after a number of moves (<see cref="FromTopQueue"/>).
/// </summary>
public sealed class DropsByMatches : PartOfBoard
{
    /// <summary>In the order in which they are queued.</summary>
    private static readonly int[] IdsByMatches =
    [
        FromTopId.WaterDropByMatches,
        FromTopId.PretzelByMatches,
        FromTopId.LicoriceByMatches,
        FromTopId.DoubleLicoriceByMatches,
    ];

    /// <summary>How many matches of one move bring the things of each id. 0 is never.</summary>
    private readonly Dictionary<int, int> matchesNeeded = [];

    // Ids that have had their matches: their things may enter. For a pretzel this lasts until the level ends, for the
    // others only until the move is over or the next one begins.

    [PerMove]
    private readonly List<int> dueInMove = [];

    [UntilNextMove]
    private readonly List<int> dueUntilNextMove = [];

    private readonly List<int> dueForRestOfLevel = [];

    private List<int> DueListOf(int id) =>
        id switch
        {
            FromTopId.WaterDropByMatches => dueInMove,
            FromTopId.PretzelByMatches => dueForRestOfLevel,
            _ => dueUntilNextMove,
        };

    internal static bool Includes(int id) => IdsByMatches.Contains(id);

    /// <summary>
    /// Pretzels are queued after moves, too. They wait in the queue until there are enough matches in one move.
    /// </summary>
    internal static bool IsQueuedByMatchesOnly(int id) => id != FromTopId.PretzelByMatches && Includes(id);

    internal bool WaitsForMatches(int id) => Includes(id) && !DueListOf(id).Contains(id);

    internal void SetMatchesNeeded(int id, int matches) => matchesNeeded[id] = matches;

    internal int MatchesNeededFor(int id) => matchesNeeded.GetValueOrDefault(id);

    /// <summary>
    /// Reads how many matches each thing waits for, as the level begins. If an id has several rules, the last one
    /// counts.
    /// </summary>
    internal void ReadMatchesNeeded()
    {
        foreach (var rule in Board.FromTopRules.All)
            if (Includes(rule.Id))
                SetMatchesNeeded(rule.Id, rule.Intervals.ToIntOrDefault(0));
    }

    /// <summary>
    /// After each match that the board makes by itself: queues the things that come after as many as this move has
    /// brought by now.
    /// </summary>
    internal void QueueWhatIsDue()
    {
        // What matches by itself leaves gaps, so each refill of the board stands for a match.
        var matches = Board.Cascade.RefillSteps;
        if (matches <= 0)
            return;
        foreach (var id in IdsByMatches)
        {
            if (MatchesNeededFor(id) != matches || Board.FromTopRules.RuleOf(id) is null)
                continue;
            DueListOf(id).AddOnce(id);
            List<FromTopRule> waiting =
            [
                .. Board.FromTopRules.All.Where(rule => rule.Id == id && !Board.FromTopQueue.IsQueued(rule)),
            ];
            waiting.ForEach(Board.FromTopQueue.AddSeveral);
        }
    }
}
