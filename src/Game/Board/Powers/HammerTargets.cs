using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Says which cells the hammer power can strike.</summary>
internal static class HammerTargets
{
    /// <summary>Covers can always be struck; on a free cell it depends on what stands there.</summary>
    internal static bool Fits(Cell cell)
    {
        var code = cell.Code;
        // The arrows that make specials are no cell, though a sweet lies hidden in them.
        if (code < CellCode.FirstCell)
            return false;
        if (cell.Piece == null)
            return IsCoverWithoutPiece(code);

        var isCovered = code is < CellCode.StrongJelly or > CellCode.TrayOrWeb;
        if (isCovered)
            return true;
        if (code == CellCode.Plain && IsIdle(cell.Piece))
            return false;
        var kind = cell.Piece.Kind();
        return kind != PieceKind.WaterDrop && !Trait.HammerProof.Has(kind);
    }

    private static bool IsCoverWithoutPiece(int code) =>
        code is >= CellCode.FirstStone and <= CellCode.Jelly
        || code is >= CellCode.FirstCloud and <= CellCode.LastVacantThreeLayer;

    /// <summary>A full ice bag only waits for its way, and nobody asks for what is in the cookie jar.</summary>
    private static bool IsIdle(SceneObject thing) =>
        thing.Kind() switch
        {
            PieceKind.IceBag => thing.CountOf(Need) < 1,
            PieceKind.CookieJar => !Instance!.Goals.IsOrdered(OrderId.Cookie),
            _ => false,
        };
}
