namespace Pelloria.Game;

/// <summary>
/// Remembers how the player's pin still has to move on the map of a tournament: on after a win, or back to the first
/// level after a loss. If a return to the map is cut short, the next one does it.
/// </summary>
internal sealed class TournamentWalk
{
    /// <summary>The pin has a way to go, on or back.</summary>
    public bool IsPending => WalksToNextLevel || StartsOverFrom > 0;

    /// <summary>A level is over: notes which way it brings.</summary>
    public void Apply(FinishedLevel finished)
    {
        // On the road no pin walks by this, and it would still be true in the next tournament.
        WalksToNextLevel |= finished.WalksToNextLevel && !LevelScreen.IsOrdinaryLevel;
        if (finished.StartsOverFrom > 0)
            StartOverLater(finished.StartsOverFrom);
    }

    /// <summary>The player has left the map of the tournament.</summary>
    public void Reset()
    {
        WalksToNextLevel = IsWalking = false;
        EndStartOver();
    }

    // ---- On to the next level ----

    /// <summary>A level has been won: the pin is to walk to the one behind it.</summary>
    public bool WalksToNextLevel { get; private set; }

    /// <summary>The pin has begun that walk, and the return to the map that has sent it is not over yet.</summary>
    public bool IsWalking { get; private set; }

    public void StartWalk() => (WalksToNextLevel, IsWalking) = (false, true);

    /// <summary>The return to the map is over, and the pin stands at the next level.</summary>
    public void EndWalk() => IsWalking = false;

    // ---- Back to the first level ----

    /// <summary>The lost level, from which the pin walks back to the first one; 0 if none was lost.</summary>
    public int StartsOverFrom { get; private set; }

    public void StartOverLater(int lostLevel) => StartsOverFrom = lostLevel;

    /// <summary>The pin stands at the first level again.</summary>
    public void EndStartOver() => StartsOverFrom = 0;
}
