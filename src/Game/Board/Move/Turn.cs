using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Knows of the running move whether it is counted, whether its end has begun, and how many steps its cascade has.
/// Powers and the first settling of a new board go like moves, but are not counted.
/// </summary>
public sealed class Turn : PartOfBoard
{
    /// <summary>
    /// The move has been handed to <see cref="Board.EndMove"/>. What still settles on the board is no move of the
    /// player's.
    /// </summary>
    [field: UntilNextMove]
    public bool IsFinished { get; private set; }

    /// <summary>The player uses a power. That ends like a move, but takes none.</summary>
    private bool isPower;

    /// <summary>What happens now belongs to a move that will be taken off the player's moves.</summary>
    public bool Counts => !IsFinished && !isPower;

    /// <summary>Matches are being resolved that no swap made.</summary>
    public bool IsCascading { get; private set; }

    /// <summary>A new board settles once before the player's first move.</summary>
    private bool isFirstSettling = true;

    /// <summary>
    /// Cascade steps of this move that left columns to refill. Begins at -1: the first fall of a new board is no
    /// refill.
    /// </summary>
    public int RefillSteps { get; private set; } = -1;

    /// <summary>Cascade steps of this move that cleared something.</summary>
    [field: UntilNextMove]
    public int ClearedSteps { get; private set; }

    /// <summary>Something was cleared in this cascade step. So the board waits a moment before it falls.</summary>
    [field: PerStep]
    internal bool HasClearedInStep { get; private set; }

    internal void BeginPower() => isPower = true;

    internal void EndPower() => isPower = false;

    internal void Finish() => IsFinished = true;

    /// <returns>Whether a new board has settled just now; a written board never does.</returns>
    internal bool EndFirstSettling()
    {
        var wasFirst = isFirstSettling;
        isFirstSettling = false;
        return wasFirst;
    }

    internal void BeginCascade() => IsCascading = true;

    /// <summary>The player has the board again, or a lesson or a rescue speaks to him.</summary>
    internal void EndCascade() => IsCascading = false;

    internal void CountRefill() => RefillSteps++;

    internal void CountRefillsAnew() => RefillSteps = 0;

    /// <summary>Some cells are cleared, be it the first ones of this step or others.</summary>
    internal void NoteClearedCells()
    {
        if (!HasClearedInStep)
            ClearedSteps++;
        HasClearedInStep = true;
    }
}
