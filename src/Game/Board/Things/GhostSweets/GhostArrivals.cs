namespace Pelloria.Game;

/// <summary>
/// Says when one of the <see cref="GhostSweets"/> enters from the top: while their tournament runs, after every so many
/// moves.
/// </summary>
public sealed class GhostArrivals : BoardThing
{
    /// <summary>Ghosts enter in this level. They go on doing so if the tournament ends meanwhile.</summary>
    private bool hasGhosts;

    /// <summary>The next plain sweet from the top becomes a ghost.</summary>
    private bool isGhostPending;

    /// <summary>Called as a level begins.</summary>
    internal void Begin(bool hasTournament) => hasGhosts = hasTournament;

    /// <summary>
    /// Before each move: decides whether a ghost comes with it. If no sweet enters from the top then, it does not come
    /// later.
    /// </summary>
    public void DecideNextGhost()
    {
        if (!hasGhosts)
            return;
        var interval = FirebaseController.Instance.Config.MovesBetweenGhosts;
        isGhostPending = MoveIntervals.IsDue(interval, MovesMade + 1);
    }

    /// <summary>
    /// The refill asks for each plain sweet from the top whether it becomes a ghost. After a yes, the next ones don't.
    /// </summary>
    internal bool TryTakeGhost()
    {
        if (!hasGhosts || !isGhostPending)
            return false;
        isGhostPending = false;
        return true;
    }
}
