namespace Pelloria.Game;

/// <summary>Finds the cells that have no sweet because an object of several cells covers them.</summary>
internal static class CoveredCells
{
    /// <summary>The other kinds lie under the board, whose sweets stay.</summary>
    private static readonly LargeObjectKind[] CoveringKinds =
    [
        LargeObjectKinds.Birds,
        LargeObjectKinds.IceCakes,
        LargeObjectKinds.SlottedBombs,
        LargeObjectKinds.Cones,
        LargeObjectKinds.Popsicles,
        LargeObjectKinds.BigBombs,
        LargeObjectKinds.BigWorms,
        LargeObjectKinds.Honeycombs,
        LargeObjectKinds.JamPlates,
    ];

    /// <returns>A cell is there once for each object on it.</returns>
    internal static List<(int Row, int Column)> Find(EditorLevel level, SavedBoard board) =>
        CellsOf(CoveringKinds, level, board);

    internal static List<(int Row, int Column)> CellsOf(LargeObjectKind[] kinds, EditorLevel level, SavedBoard board) =>
        [
            .. kinds
                .SelectMany(kind => kind.SavedIn(level, board))
                .SelectMany(thing => thing.CellsOnBoard)
                .Where(board.IsInside),
        ];
}
