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

    // ---- Which have had their matches ----

    /// <summary>Water drops may enter until the board is still.</summary>
    [PerMove]
    private bool areWaterDropsDue;

    /// <summary>The ids of licorices that may enter until the player's next move.</summary>
    [UntilNextMove]
    private readonly List<int> dueLicorices = [];

    /// <summary>Pretzels may enter for the rest of the level.</summary>
    private bool arePretzelsDue;

    private void NoteDue(int id)
    {
        if (id == FromTopId.WaterDropByMatches)
            areWaterDropsDue = true;
        else if (id == FromTopId.PretzelByMatches)
            arePretzelsDue = true;
        else
            dueLicorices.AddOnce(id);
    }

    /// <summary>False for all ids that don't need matches.</summary>
    internal bool WaitsForMatches(int id) =>
        id switch
        {
            FromTopId.WaterDropByMatches => !areWaterDropsDue,
            FromTopId.PretzelByMatches => !arePretzelsDue,
            _ => NeedsMatches(id) && !dueLicorices.Contains(id),
        };

    // ---- Which need matches ----

    internal static bool NeedsMatches(int id) => IdsByMatches.Contains(id);

    /// <summary>
    /// Pretzels are queued after moves, too. They wait in the queue until there are enough matches in one move.
    /// </summary>
    internal static bool IsQueuedByMatchesOnly(int id) => id != FromTopId.PretzelByMatches && NeedsMatches(id);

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
    /// Called for each match that the board makes by itself. Each is one more than the last, so things that need three
    /// matches are queued with the third.
    /// </summary>
    internal void QueueAfterMatch()
    {
        // What matches by itself leaves gaps, so each refill of the board stands for a match.
        var matches = Board.Cascade.RefillSteps;
        if (matches <= 0)
            return;
        foreach (var id in IdsByMatches)
        {
            if (MatchesNeededFor(id) != matches || Board.FromTopRules.RuleOf(id) is null)
                continue;
            NoteDue(id);
            List<FromTopRule> waiting =
            [
                .. Board.FromTopRules.All.Where(rule => rule.Id == id && !Board.FromTopQueue.IsQueued(rule)),
            ];
            waiting.ForEach(Board.FromTopQueue.AddAllAtOnce);
        }
    }
}
