namespace Pelloria.Game;

/// <summary>
/// Remembers how the player's pin still has to move on the map of a tournament: on after a win, or back to the first
/// level after a loss. If a return to the map is cut short, the next one does it.
/// </summary>
internal sealed class TournamentWalk
{
    /// <summary>The pin has a way to go, on or back.</summary>
    public bool IsDue => WalksOn || StartsOverFrom > 0;

    /// <summary>A level is over: notes which way it brings.</summary>
    public void Take(MapReturn back)
    {
        // On the road nobody walks it off: it would wait for the next tournament.
        WalksOn |= back.WalksOn && !LevelScreen.IsOrdinaryLevel;
        if (back.StartsOverFrom > 0)
            StartOverLater(back.StartsOverFrom);
    }

    /// <summary>The player has left the map of the tournament.</summary>
    public void Forget()
    {
        WalksOn = HasSetOut = false;
        EndStartOver();
    }

    // ---- On to the next level ----

    /// <summary>A level has been won: the pin is to walk to the one behind it.</summary>
    public bool WalksOn { get; private set; }

    /// <summary>The pin has begun that walk, and the return to the map that has sent it is not over yet.</summary>
    public bool HasSetOut { get; private set; }

    public void SetOut() => (WalksOn, HasSetOut) = (false, true);

    /// <summary>The return to the map is over, and the pin stands at the next level.</summary>
    public void EndWalkOn() => HasSetOut = false;

    // ---- Back to the first level ----

    /// <summary>The lost level, from which the pin walks back to the first one; 0 if none was lost.</summary>
    public int StartsOverFrom { get; private set; }

    public void StartOverLater(int lostLevel) => StartsOverFrom = lostLevel;

    /// <summary>The pin stands at the first level again.</summary>
    public void EndStartOver() => StartsOverFrom = 0;
}
