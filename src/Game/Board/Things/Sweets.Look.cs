using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows plain sweets as they should look, whatever has hidden or shrunk them.</summary>
public sealed partial class Sweets
{
    /// <summary>Shows every plain sweet in its natural size once the board has come in.</summary>
    internal void ShowPlainSweets()
    {
        if (!Board.HasBoardEntered)
            return;
        foreach (var cell in Grid)
        {
            if (!HoldsKind(cell, PieceKind.Sweet) || !(cell.IsPlayable || CellCode.IsWired(cell.Code)))
                continue;
            ShowPicture(cell.Piece!);
            if (cell.IsPlayable)
                cell.Piece!.LocalScale = Vector3.One;
        }
    }
}
