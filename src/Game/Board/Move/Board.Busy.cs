namespace Pelloria.Game;

/// <summary>Says whether the player may move, and for whom the board is busy otherwise.</summary>
public partial class Board
{
    /// <summary>Reasons for which the board is busy, besides those of boosts, clips and others.</summary>
    internal const string EndOfMove = "end of move",
        Shuffling = "shuffle";

    /// <summary>
    /// Whoever needs the board for himself takes a hold here. The player can't swap as long as there is one.
    /// </summary>
    public Holds Busy { get; } = new();

    /// <summary><see cref="EndMove"/> is at work. It is never started twice.</summary>
    internal bool IsEndOfMoveRunning => Busy.Has(EndOfMove);

    /// <summary>
    /// Nobody holds the board, and the level goes on. This may be true while sweets still fall: then the closed input
    /// keeps the player from swapping.
    /// </summary>
    public bool AcceptsMoves => !Busy.Any && !IsWon && !LevelClock.IsTimeUp;
}
