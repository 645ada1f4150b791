using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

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
        SpawnEffectOver(cell, "soda_blast_boost", above: 2.57f);
        HitAndQueue(blasted);
        special.LocalScale = Vector3.One;
        ClearCell(cell, special);
    }
}
