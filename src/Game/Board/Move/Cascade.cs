namespace Pelloria.Game;

/// <summary>
/// Counts the steps of the cascade that a move sets off: pieces fall, what has landed matches, and the board falls
/// again.
/// </summary>
public sealed class Cascade : BoardPart
{
    /// <summary>The board is still settling after a move: pieces fall, and match by themselves.</summary>
    public bool IsCascading { get; private set; }

    /// <summary>
    /// Steps of this move that left columns to refill. Begins at -1: the first fall of a new board is no refill.
    /// </summary>
    public int RefillSteps { get; private set; } = -1;

    /// <summary>Steps of this move that cleared something.</summary>
    [field: UntilNextMove]
    public int ClearedSteps { get; private set; }

    /// <summary>Something was cleared in this step. So the board waits a moment before it falls.</summary>
    [field: PerStep]
    internal bool HasClearedInStep { get; private set; }

    internal void Begin() => IsCascading = true;

    /// <summary>
    /// The player has the board again, a lesson speaks to him, or counters have burst in the board's own turn.
    /// </summary>
    internal void End() => IsCascading = false;

    internal void CountRefill() => RefillSteps++;

    /// <summary>A move begins, or its cascade has been praised.</summary>
    internal void ResetRefills() => RefillSteps = 0;

    /// <summary>Some cells are cleared, be it the first ones of this step or others.</summary>
    internal void MarkStepCleared()
    {
        if (!HasClearedInStep)
            ClearedSteps++;
        HasClearedInStep = true;
    }
}
