namespace Pelloria.Game;

/// <summary>
/// Sees to it that no rocket is wasted on objects of several cells: one is enough for each of them. Cake boxes and
/// slotted bombs take none.
/// </summary>
internal sealed class LargeRocketTargets(Board board)
{
    private readonly List<List<Cell>> struckOnce =
    [
        .. board.JamSlices.JamPlatesOnBoard.Select(plate => plate.Cells),
        .. board.BigWorms.BigWormCells,
        .. board.Popsicles.CellsOfAll,
        .. board.Cones.CellsWithIce,
        .. board.BigBombs.CellsOfAll,
    ];

    private readonly List<List<Cell>> neverStruck = [.. board.CakeBoxes.BoxCells, .. board.SlottedBombs.CellsOfBombs];

    /// <summary>
    /// Takes cells off a list of targets: of cake boxes and slotted bombs all, of each other object all but the first.
    /// The list is shuffled, so chance decides which cell of an object is struck.
    /// </summary>
    internal void RemoveRedundant(List<Cell> targets)
    {
        HashSet<Cell> needless = [];
        foreach (var target in targets)
        {
            if (needless.Contains(target))
                continue;
            foreach (var cells in struckOnce.Where(cells => cells.Contains(target)))
                needless.UnionWith(cells.Where(cell => cell != target));
            foreach (var cells in neverStruck.Where(cells => cells.Contains(target)))
                needless.UnionWith(cells);
        }

        targets.RemoveAll(needless.Contains);
    }
}
