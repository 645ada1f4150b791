using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the specials of a won board go off, one by one. Rocket squares stay, unless another special hits them.
/// </summary>
public sealed class LastSpecials : BoardPart
{
    internal bool HasAny => Grid.FirstCell(IsReadyToFire) is not null;

    private static bool IsReadyToFire(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && Trait.FiresAfterWin.Has(cell.Piece.Kind());

    /// <summary>Fires the specials of the board, and those that fall or are made meanwhile.</summary>
    internal IEnumerator<Wait> FireAll()
    {
        List<(Cell, SceneObject)> lastSpecials = [];
        while (Grid.CellsWhere(IsReadyToFire) is { Count: > 0 } cells)
        {
            var specials = cells.ConvertAll(cell => (cell, cell.Piece!));
            // Something keeps them from going off; trying again would never end.
            if (specials.SequenceEqual(lastSpecials))
                break;
            lastSpecials = specials;
            foreach (var cell in cells)
                QueueFall(cell);
            Board.HitAndQueue(cells);
            yield return StartRoutine(Board.Clearing.Run(isOneByOne: true));
            yield return StartRoutine(LetPiecesFall(finishMove: true));
            if (Board.ClosingSkip.IsSkipped)
                yield break;
        }
    }
}
