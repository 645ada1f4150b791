namespace Pelloria.Game;

/// <summary>
/// Lets water drops, pretzels and licorices enter from the top once a single move has brought enough matches. All other
/// things enter after a number of moves (<see cref="FromTopQueue"/>), or when the player needs them
/// (<see cref="NeededFromTop"/>).
/// </summary>
public sealed class DropsByMatches : BoardPart
{
    /// <summary>In the order in which they are queued.</summary>
    private static readonly int[] IdsByMatches =
    [
        FromTopId.WaterDropByMatches,
        FromTopId.PretzelByMatches,
        FromTopId.LicoriceByMatches,
        FromTopId.DoubleLicoriceByMatches,
    ];

    internal static bool NeedsMatches(int id) => IdsByMatches.Contains(id);

    /// <summary>
    /// True for all things without matches. Pretzels are queued after moves as well, but wait there for their matches.
    /// </summary>
    internal static bool IsQueuedAfterMoves(int id) => id == FromTopId.PretzelByMatches || !NeedsMatches(id);

    // ---- Which have had their matches, and may enter for a while ----

    [PerMove]
    private readonly List<int> dueUntilStill = [];

    [UntilNextMove]
    private readonly List<int> dueUntilNextMove = [];

    private readonly List<int> dueForRestOfLevel = [];

    /// <summary>The list for things of this id, once they have had their matches.</summary>
    private List<int> UnlockedListFor(int id) =>
        id switch
        {
            FromTopId.WaterDropByMatches => dueUntilStill,
            FromTopId.PretzelByMatches => dueForRestOfLevel,
            _ => dueUntilNextMove,
        };

    /// <summary>Whether things of this id need matches, and have not had them.</summary>
    internal bool WaitsForMatches(int id) => NeedsMatches(id) && !UnlockedListFor(id).Contains(id);

    // ---- How many they need ----

    /// <summary>How many matches of one move bring the things of each id. 0 is never.</summary>
    private readonly Dictionary<int, int> matchesNeeded = [];

    internal int MatchesNeededFor(int id) => matchesNeeded.GetValueOrDefault(id);

    internal void SetMatchesNeeded(int id, int matches) => matchesNeeded[id] = matches;

    /// <summary>
    /// Reads how many matches each thing waits for, as the level begins. If an id has several rules, the last one
    /// counts.
    /// </summary>
    internal void ReadMatchesNeeded()
    {
        foreach (var rule in Board.FromTopRules.All)
            if (NeedsMatches(rule.Id))
                SetMatchesNeeded(rule.Id, rule.Intervals.ToIntOrDefault(0));
    }

    // ---- After each match ----

    /// <summary>
    /// Called after each step of the cascade that has emptied cells. Each such step counts as one match, however many
    /// it had. Things that need three matches are queued with the third.
    /// </summary>
    internal void QueueAfterMatch()
    {
        // Each refill of the board stands for a match. The count grows by one from call to call, so no number is passed
        // over.
        var matchesInMove = Board.Cascade.RefillSteps;
        if (matchesInMove <= 0)
            return;
        foreach (var id in IdsByMatches)
        {
            var isJustReached = MatchesNeededFor(id) == matchesInMove;
            if (!isJustReached || Board.FromTopRules.RuleOf(id) is null)
                continue;
            UnlockedListFor(id).AddOnce(id);
            List<FromTopRule> waiting =
            [
                .. Board.FromTopRules.All.Where(rule => rule.Id == id && !Board.FromTopQueue.IsQueued(rule)),
            ];
            waiting.ForEach(Board.FromTopQueue.AddAllAtOnce);
        }
    }
}
