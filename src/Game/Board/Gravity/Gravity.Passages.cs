namespace Pelloria.Game;

/// <summary>
/// Says for each cell of a column whether its object falls, whether others fall past it, and whether it is a gap to
/// fill.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>What a scan from below makes of a cell.</summary>
    private enum Passage
    {
        /// <summary>The cell's object goes to the lowest gap.</summary>
        Falls,

        /// <summary>Nothing moves here, but things fall past it.</summary>
        Open,

        /// <summary>Nothing gets below it.</summary>
        Closed,

        /// <summary>The cell is empty and can be filled.</summary>
        Gap,

        /// <summary>A gap that can be filled, with a floor that nothing passes.</summary>
        GapWithFloor,
    }

    /// <summary>
    /// Decides what happens at a cell of a column that falls, also when the column is arranged after a slide.
    /// </summary>
    /// <param name="hasGap">There is a gap below that the object can reach.</param>
    /// <param name="paintersFall">Painters fall only after a slide.</param>
    private Passage PassageOf(Cell cell, bool isChain, bool hasGap, bool paintersFall = false)
    {
        var code = cell.Code;
        // A thing of several cells holds the cell's object, and others fall past.
        var isCovered = IsUnderAnything(cell);
        var hasFloor = Board.Sticks.StandsOnStick(cell) || (!isChain && Board.Teleports.IsTeleportEntry(cell));
        if (cell.Piece == null)
        {
            if (!IsFilledWithoutPiece(code))
                return EmptyCellPassage(code, isCovered, hasFloor);
            return isCovered ? Passage.Open : Passage.Closed;
        }

        if (hasFloor)
            return Passage.Closed;
        var kind = cell.Piece.Kind();
        var canFall = !Trait.Stays.Has(kind) || (paintersFall && kind == PieceKind.Painter);
        if (canFall && hasGap && cell.IsPlayable && !isCovered)
            return Passage.Falls;
        var isLoose = canFall && !IsFixed(code);
        var letsOthersPass = isCovered || isLoose || Trait.LetsPass.Has(kind);
        return letsOthersPass ? Passage.Open : Passage.Closed;
    }

    private static Passage EmptyCellPassage(int code, bool isCovered, bool hasFloor)
    {
        if (isCovered || code == CellCode.Hole)
            return hasFloor ? Passage.Closed : Passage.Open;
        if (code >= CellCode.DoubleWeb)
            return Passage.Closed;
        if (hasFloor)
            return Passage.GapWithFloor;
        return CellCode.IsPlayable(code) ? Passage.Gap : Passage.Closed;
    }

    /// <summary>Stones and layers that fill a cell though no object stands there.</summary>
    private static bool IsFilledWithoutPiece(int code) =>
        code
            is CellCode.HoleWithoutFrame
                or CellCode.FirstCell
                or (>= CellCode.Snow and <= CellCode.LastVacantSpreadJam);

    /// <summary>What lies on the cell holds its object, and lets nothing past.</summary>
    private static bool IsFixed(int code) =>
        code
            is (>= CellCode.HoleWithoutFrame and <= CellCode.LastWired)
                or (>= CellCode.TrayOrWeb and <= CellCode.LastVacantThreeLayer);
}
