using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Wire holds a sweet on its cell. A hit cuts it and frees the sweet. Below the wire may be jelly.</summary>
public sealed class Wires : BoardPart
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int WirePoints = 1500;

    /// <summary>The three codes of wired cells, which say what the ground is.</summary>
    private const int WireOverStrongJelly = CellCode.FirstWired,
        WireOverJelly = CellCode.FirstWired + 1,
        WireOverPlainCell = CellCode.LastWired;

    internal void Cut(Cell cell)
    {
        HideCover(cell);
        AddPoints(WirePoints);
        if (cell.Piece != null)
        {
            ShowFreed(cell.Piece);
            PlaySound(BoardClips.Instance.WireBreak);
            ShowPieces(cell);
        }

        switch (cell.Code)
        {
            case WireOverStrongJelly:
                cell.Code = CellCode.StrongJelly;
                ShowJelly(cell, CellLook.StrongJelly);
                break;
            case WireOverJelly:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, CellLook.OneJelly);
                break;
            case WireOverPlainCell:
                CoverPlacer.RestoreCode(cell);
                break;
        }
    }

    /// <summary>Gives the sweet its usual depth, size and look back.</summary>
    private static void ShowFreed(SceneObject piece)
    {
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        piece.LocalScale = Vector3.One;
        var picture = piece.Get<BoardSprite>();
        if (picture == null)
            return;
        picture.Color = picture.Color.WithAlpha(1);
        if (piece.IsKind(PieceKind.Sweet))
            picture.Enabled = true;
    }

    /// <summary>Pieces of the wire fly away.</summary>
    private static void ShowPieces(Cell cell)
    {
        var pieces = cell.Tile.Find("WireCandyParticle");
        if (pieces == null)
            return;
        pieces.SetActive(true);
        Destroy(pieces, 2);
    }
}
