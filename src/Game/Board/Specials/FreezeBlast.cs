using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a freeze blast does when it is cleared: it takes its row, its column and the cells around it.
/// </summary>
public sealed class FreezeBlast : BoardPart
{
    /// <summary>
    /// The special leaves its cell at once. What it has blasted joins the cells that <see cref="Clearing.Run"/> is
    /// clearing.
    /// </summary>
    internal void Fire(PieceHit hit)
    {
        var (cell, special) = (hit.Cell, hit.Piece);
        Board.BlastSounds.PlayStripe(special);
        List<Cell> blasted =
        [
            .. Board.LineBlast.Fire(cell, BlastLines.RowAndColumn),
            .. Board.SquareBlast.Fire(cell, SquareBlast.Small, isVisible: false),
        ];
        Board.BlastSounds.PlayWrapper(special);
        ShowBurst(cell);
        HitAndQueue(blasted);
        special.LocalScale = Vector3.One;
        ClearCell(cell, special);
    }

    private static void ShowBurst(Cell cell)
    {
        const float aboveBoard = 2.57f;
        var place = cell.Tile.Position - new Vector3(0, 0, aboveBoard);
        ParticleSpawner.ParticlePool.Spawn("soda_blast_boost", position: place);
    }
}
