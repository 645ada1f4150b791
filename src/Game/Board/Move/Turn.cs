namespace Pelloria.Game;

/// <summary>
/// Knows whether the running move is counted, and whether its end has begun. Powers and the first settling of a new
/// board go like moves, but are not counted.
/// </summary>
public sealed class Turn : BoardPart
{
    /// <summary>The player uses a power. That ends like a move, but takes none.</summary>
    private bool isPower;

    /// <summary>A new board settles once before the player's first move.</summary>
    internal bool IsFirstSettling { get; private set; } = true;

    /// <summary>
    /// The move has been handed to <see cref="Board.EndMove"/>, or a power has struck. What still settles on the board
    /// is no move of the player's.
    /// </summary>
    [field: UntilNextMove]
    public bool IsFinished { get; private set; }

    /// <summary>A move of the player's is under way, or a new board settles for the first time.</summary>
    public bool IsCounted => !IsFinished && !isPower;

    internal void StartPower() => isPower = true;

    internal void EndPower() => isPower = false;

    internal void Finish() => IsFinished = true;

    /// <summary>The new board is still. Written boards call this at once: they stay as they are written.</summary>
    internal void EndFirstSettling() => IsFirstSettling = false;
}
