namespace Pelloria.Game;

/// <summary>
/// Says for each cell of a column that falls whether its piece falls, whether others fall past it, and whether it is a
/// gap to fill.
/// </summary>
public sealed class Passages : BoardPart
{
    /// <param name="hasGap">There is a gap below that the piece can reach.</param>
    /// <param name="isChain">The column is a chain of teleports, so that things go on through their entries.</param>
    /// <param name="paintersFall">Painters fall only after a slide.</param>
    internal Passage Of(Cell cell, bool hasGap, bool isChain, bool paintersFall = false)
    {
        // Large things lie over several cells. They hold the pieces there, and others fall past.
        var isUnderLargeThing = Board.LargeThings.AnyOn(cell);

        // Nothing falls on from a cell with a floor: it stands on a stick, or leads into a teleport.
        var hasFloor = Board.Sticks.HasStickBelow(cell) || (!isChain && Board.Teleports.IsTeleportEntry(cell));

        if (cell.Piece == null)
            return OfEmptyCell(GroundOf(cell.Code), isUnderLargeThing, hasFloor);
        if (hasFloor)
            return Passage.Closed;
        if (isUnderLargeThing)
            return Passage.Open;

        var kind = cell.Piece.Kind();
        var isMovable = !Trait.NeverFalls.Has(kind) || (paintersFall && kind == PieceKind.Painter);
        if (isMovable && hasGap && cell.IsPlayable)
            return Passage.Falls;

        // What could fall itself makes room for others.
        var makesRoom = isMovable && !IsFixed(cell.Code);
        return makesRoom || Trait.AllowsFallThrough.Has(kind) ? Passage.Open : Passage.Closed;
    }

    // ---- Cells without a piece ----

    /// <summary>What a cell without a piece is like, by its code.</summary>
    private enum Ground
    {
        /// <summary>No cell. Things fall through.</summary>
        Hole,

        /// <summary>Stones and layers fill the cell.</summary>
        Filled,

        /// <summary>Nothing ever falls in there.</summary>
        Shut,

        /// <summary>Something lies there that usually holds a piece, such as a wire.</summary>
        Covered,

        Free,
    }

    private static Ground GroundOf(int code) =>
        code switch
        {
            CellCode.Hole => Ground.Hole,
            _ when IsClosed(code) => Ground.Shut,
            _ when IsFilledWithoutPiece(code) => Ground.Filled,
            _ when CellCode.IsPlayable(code) => Ground.Free,
            _ => Ground.Covered,
        };

    private static Passage OfEmptyCell(Ground ground, bool isUnderLargeThing, bool hasFloor)
    {
        // Others fall past the large thing. A floor stops them, unless stones or layers fill the cell above it.
        if (isUnderLargeThing)
        {
            var stopsAtFloor = hasFloor && ground != Ground.Filled;
            return stopsAtFloor ? Passage.Closed : Passage.Open;
        }

        return (ground, hasFloor) switch
        {
            (Ground.Free, false) => Passage.Gap,
            (Ground.Free, true) => Passage.GapWithFloor,
            (Ground.Covered, true) => Passage.GapWithFloor,
            (Ground.Hole, false) => Passage.Open,
            _ => Passage.Closed,
        };
    }

    // ---- What the code of a cell says ----

    /// <summary>Nothing ever falls in there, though the cell is empty.</summary>
    internal static bool IsClosed(int code) =>
        code is CellCode.DoubleWeb or CellCode.StarExit || CellCode.IsCloud(code) || CellCode.IsWafer(code);

    /// <summary>Stones and layers that fill a cell though no piece lies there.</summary>
    private static bool IsFilledWithoutPiece(int code) =>
        code is CellCode.Wall or CellCode.ChocolateFactory or CellCode.Snow
        || CellCode.IsVacantStone(code)
        || CellCode.IsHighLayerStack(code)
        || CellCode.IsVacantSpreadJam(code);

    /// <summary>What lies on the cell holds its piece, and lets nothing past.</summary>
    private static bool IsFixed(int code) =>
        code is CellCode.Wall or CellCode.TrayOrWeb or CellCode.DoubleWeb
        || CellCode.HasSolidCover(code)
        || CellCode.IsWired(code);
}
