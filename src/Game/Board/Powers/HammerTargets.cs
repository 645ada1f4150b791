using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Says which cells the hammer power can strike.</summary>
internal static class HammerTargets
{
    /// <summary>
    /// All covers can be struck but the chocolate factory. On a free cell, in a web of one layer or a tray, it depends
    /// on what stands there.
    /// </summary>
    internal static bool Fits(Cell cell)
    {
        var code = cell.Code;
        // Some holes have a piece: below the arrows of PlusCells lies a hidden sweet.
        if (cell.IsHole)
            return false;
        if (cell.Piece == null)
            return HasAnythingToStrike(code);

        var isCovered = !cell.IsPlayable && code != CellCode.TrayOrWeb;
        return isCovered || CanBeStruck(cell.Piece, code);
    }

    private static bool CanBeStruck(SceneObject piece, int code)
    {
        // With jelly below it, even an idle thing is worth a blow.
        if (code == CellCode.Plain && IsIdle(piece))
            return false;
        var kind = piece.Kind();
        // A drop has to leave through its tray.
        return kind != PieceKind.WaterDrop && !Trait.HammerProof.Has(kind);
    }

    /// <summary>For a cell without a piece: whether it has a cover.</summary>
    private static bool HasAnythingToStrike(int code)
    {
        // Hits do nothing to a chocolate factory.
        var hasCover = CellCode.HasSolidCover(code) && code != CellCode.ChocolateFactory;
        return hasCover || CellCode.IsWired(code) || code is CellCode.StrongJelly or CellCode.Jelly;
    }

    /// <summary>A full ice bag only waits for its way, and nobody asks for what is in the cookie jar.</summary>
    private static bool IsIdle(SceneObject thing) =>
        thing.Kind() switch
        {
            PieceKind.IceBag => thing.GetNumber(NeedPart) < 1,
            PieceKind.CookieJar => !Instance!.Goals.IsOrdered(OrderId.Cookie),
            _ => false,
        };
}
