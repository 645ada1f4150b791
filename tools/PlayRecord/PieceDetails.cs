using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.PlayRecord;

/// <summary>Sets the texts of some pieces, such as how many hits they take.</summary>
internal static class PieceDetails
{
    internal static void Set(SceneObject piece, Random random)
    {
        switch (piece.Kind())
        {
            case PieceKind.Licorice when random.Next(2) == 0:
                CasePiece.SetText(piece, "layer", $"{random.Next(1, 3)}");
                break;
            case PieceKind.CollectorJar:
                CasePiece.SetText(piece, "hide", "3");
                break;
            case PieceKind.Lock:
                CasePiece.SetText(piece, "hide", "1");
                break;
            case PieceKind.IceBag:
                CasePiece.SetText(piece, "hide", "5");
                break;
            case PieceKind.PartyPack:
                CasePiece.SetText(piece, "total", "4");
                break;
            case PieceKind.Painter:
                CasePiece.SetText(piece, "direction", $"{random.Next(1, 5)}");
                break;
        }
    }
}
