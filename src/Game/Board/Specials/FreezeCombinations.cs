using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a freeze blast does when it is swapped with another special: it clears three columns and three rows through the
/// target. Colour bombs do something else with it (<see cref="BombWithOthers"/>).
/// </summary>
public sealed class FreezeCombinations : Combination
{
    internal IEnumerator<Wait> WithBlast(Swap swap) => ClearBands(swap, rowsDelay: 0.5f);

    /// <summary>A large square goes off, too.</summary>
    internal IEnumerator<Wait> WithFreeze(Swap swap) => ClearBands(swap, rowsDelay: 0.1f, withSquare: true);

    private IEnumerator<Wait> ClearBands(Swap swap, float rowsDelay, bool withSquare = false)
    {
        Begin(swap);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        StartRoutine(Board.Dimming.DimForLine());
        yield return StartRoutine(BlastBands(columns: swap.Target, rows: swap.Target, rowsDelay, withSquare));
    }
}
