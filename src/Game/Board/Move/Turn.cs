using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Knows of the running move whether it is counted, whether its end has begun, and how many steps its cascade has.
/// Powers and the first settling of a new board go like moves, but are not counted.
/// </summary>
public sealed class Turn : PartOfBoard
{
    [UntilNextMove]
    private bool isFinished;

    /// <summary>The player uses a power. That ends like a move, but takes none.</summary>
    private bool isPower;

    private bool isCascading;

    /// <summary>A new board settles once before the player's first move.</summary>
    private bool isFirstSettling = true;

    /// <summary>Begins at -1: the first fall of a new board is no refill.</summary>
    private int refillSteps = -1;

    [UntilNextMove]
    private int clearedSteps;

    /// <summary>
    /// The move has been handed to <see cref="Board.EndMove"/>. What still settles on the board is no move of the
    /// player's.
    /// </summary>
    public bool IsFinished => isFinished;

    /// <summary>What happens now belongs to a move that will be taken off the player's moves.</summary>
    public bool Counts => !isFinished && !isPower;

    /// <summary>Matches are being resolved that no swap made.</summary>
    public bool IsCascading => isCascading;

    /// <summary>Cascade steps of this move that left columns to refill.</summary>
    public int RefillSteps => refillSteps;

    /// <summary>Cascade steps of this move that cleared something.</summary>
    public int ClearedSteps => clearedSteps;

    internal void BeginPower() => isPower = true;

    internal void EndPower() => isPower = false;

    internal void Finish() => isFinished = true;

    /// <returns>Whether a new board has settled just now; a written board never does.</returns>
    internal bool EndFirstSettling()
    {
        var wasFirst = isFirstSettling;
        isFirstSettling = false;
        return wasFirst;
    }

    internal void BeginCascade() => isCascading = true;

    /// <summary>The player has the board again, or a lesson or a rescue speaks to him.</summary>
    internal void EndCascade() => isCascading = false;

    internal void CountRefill() => refillSteps++;

    internal void CountRefillsAnew() => refillSteps = 0;

    internal void CountCleared() => clearedSteps++;
}
