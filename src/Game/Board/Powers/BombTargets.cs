using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Says which cells the bomb power fits. It hits a cell with all its neighbours, and would be wasted where none of them
/// has anything to hit.
/// </summary>
internal static class BombTargets
{
    internal static bool Fits(Cell cell) => !cell.IsHole && (CanBeHit(cell) || Grid.NeighboursOf(cell).Any(CanBeHit));

    private static bool CanBeHit(Cell cell)
    {
        var board = Instance!;
        if (board.Sticks.CanBreakAt(cell))
            return true;
        if (board.LargeThings.IsBareBox(cell))
            return false;
        var isFilled = !cell.IsHole && cell.Code != CellCode.VacantPlain;
        return isFilled || cell.Piece != null || board.LargeThings.AnyOn(cell);
    }
}
