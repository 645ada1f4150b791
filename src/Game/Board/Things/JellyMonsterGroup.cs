namespace Pelloria.Game;

/// <summary>
/// Jelly monsters of one colour that come onto the board one by one. <see cref="JellyMonsterArrivals"/> asks after each
/// move whether the next one is due.
/// </summary>
/// <param name="Colour">0 is any colour of the level.</param>
/// <param name="Patience">Moves that may end without any monster on the board. With the next such move, one comes
/// early. With 0, none ever does.</param>
public sealed record JellyMonsterGroup(int Colour, int Patience)
{
    /// <summary>How many still come.</summary>
    public required int Count { get; set; }

    /// <summary>
    /// Moves from one to the next, as the level writes them: with "3/5" the first comes after 3 moves, and all others
    /// after 5 each.
    /// </summary>
    public required string Intervals { get; set; }

    public int PatienceLeft { get; private set; } = Patience;

    public bool IsDueWith(int move) => MoveIntervals.IsDue(MoveIntervals.First(Intervals), move);

    /// <summary>The next one comes after the next interval.</summary>
    public void UseInterval() => Intervals = MoveIntervals.WithoutFirst(Intervals);

    public void RegainPatience() => PatienceLeft = Patience;

    /// <summary>A move has ended without any monster on the board.</summary>
    /// <returns>Whether one comes early for that.</returns>
    public bool LosePatience()
    {
        if (Patience == 0)
            return false;

        if (PatienceLeft > 0)
        {
            PatienceLeft--;
            return false;
        }

        RegainPatience();
        return true;
    }
}
