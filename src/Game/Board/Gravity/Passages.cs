namespace Pelloria.Game;

/// <summary>
/// Says for each cell of a column that falls whether its piece falls, whether others fall past it, and whether it is a
/// gap to fill.
/// </summary>
public sealed class Passages : PartOfBoard
{
    /// <param name="hasGap">There is a gap below that the piece can reach.</param>
    /// <param name="isChain">The column is a chain of teleports, so that things go on through their entries.</param>
    /// <param name="paintersFall">Painters fall only after a slide.</param>
    internal Passage Of(Cell cell, bool hasGap, bool isChain, bool paintersFall = false)
    {
        // What lies over several cells holds their pieces, and others fall past.
        var isCovered = Board.LargeThings.AreOn(cell);
        // Nothing falls on from a cell with a floor: it stands on a stick, or leads into a teleport.
        var hasFloor = Board.Sticks.StandsOnStick(cell) || (!isChain && Board.Teleports.IsTeleportEntry(cell));
        if (cell.Piece == null)
            return OfEmptyCell(cell.Code, isCovered, hasFloor);
        if (hasFloor)
            return Passage.Closed;

        var kind = cell.Piece.Kind();
        var isMovable = !Trait.Stays.Has(kind) || (paintersFall && kind == PieceKind.Painter);
        if (isMovable && hasGap && cell.IsPlayable && !isCovered)
            return Passage.Falls;

        var isLoose = isMovable && !IsFixed(cell.Code);
        return isCovered || isLoose || Trait.LetsPass.Has(kind) ? Passage.Open : Passage.Closed;
    }

    private static Passage OfEmptyCell(int code, bool isCovered, bool hasFloor)
    {
        if (IsFilledWithoutPiece(code))
            return isCovered ? Passage.Open : Passage.Closed;
        if (isCovered || code == CellCode.Hole)
            return hasFloor ? Passage.Closed : Passage.Open;
        if (IsNeverFilled(code))
            return Passage.Closed;
        if (hasFloor)
            return Passage.GapWithFloor;
        return CellCode.IsPlayable(code) ? Passage.Gap : Passage.Closed;
    }

    // ---- What the code of a cell says ----

    /// <summary>Stones and layers that fill a cell though no piece lies there.</summary>
    internal static bool IsFilledWithoutPiece(int code) =>
        code is CellCode.HoleWithoutFrame or CellCode.ChocolateFactory or CellCode.Snow
        || CellCode.IsVacantStone(code)
        || CellCode.IsHighLayerStack(code)
        || CellCode.IsVacantSpreadJam(code);

    /// <summary>Nothing falls in there, even if the cell has a floor.</summary>
    private static bool IsNeverFilled(int code) =>
        code is CellCode.DoubleWeb or CellCode.StarExit || CellCode.IsCloud(code) || CellCode.IsWafer(code);

    /// <summary>What lies on the cell holds its piece, and lets nothing past.</summary>
    internal static bool IsFixed(int code) =>
        code is CellCode.HoleWithoutFrame or CellCode.TrayOrWeb or CellCode.DoubleWeb
        || CellCode.HasSolidCover(code)
        || CellCode.IsWired(code);
}
