namespace Pelloria.Game;

/// <summary>
/// Finds what a level has and the game could not show, such as a cone that sticks out of the board. It is not saved,
/// and the designer is told the reason: "coneBlock at 7,8 sticks out of the board".
/// </summary>
internal sealed class LeftOutFinder(EditorLevel level, SavedBoard board)
{
    /// <summary>Kinds from whose cells the game takes the sweets away.</summary>
    private static readonly SlotGroup[] Covering =
    [
        SlotGroup.Birds, SlotGroup.Rings, SlotGroup.BigBombRings, SlotGroup.Cones, SlotGroup.Popsicles, SlotGroup.BigBombs, SlotGroup.BigWorms, SlotGroup.Honeycombs, SlotGroup.JamSlices,
    ];

    /// <summary>Pictures under the board: all cells above them are plain ones.</summary>
    private static readonly SlotGroup[] MakingPlain = [SlotGroup.HiddenObjects, SlotGroup.Bears];

    /// <summary>
    /// Takes things off the saved board that have no sweet of which the game could make them: they would be missing
    /// there, and still be asked for.
    /// </summary>
    internal List<string> TakeOutHidden()
    {
        var (covered, plain) = (CoveredCells(level, board), CellsOf(level, board, MakingPlain));
        List<string> leftOut = [];
        foreach (var (row, column) in CellShapes.RectangleShape(board.Rows, board.Columns))
        {
            var id = board.ThingAt(row, column);
            if (Form.Of(id)?.Make is null)
                continue;
            var isCovered = covered.Contains((row, column));
            var hasSweet = plain.Contains((row, column)) || CellLook.HasSweet(board.CodeAt(row, column));
            if (!isCovered && hasSweet)
                continue;
            leftOut.Add($"{EditorWords.OfThing(id)} at {row},{column} {(isCovered ? "is covered" : "has no sweet")}");
            board.TakeOut(row, column);
        }

        return leftOut;
    }

    /// <summary>
    /// Cells whose sweets the game takes away for a large object. A cell is there once for each object on it.
    /// </summary>
    internal static List<(int Row, int Column)> CoveredCells(EditorLevel level, SavedBoard board) =>
        CellsOf(level, board, Covering);

    private static List<(int Row, int Column)> CellsOf(EditorLevel level, SavedBoard board, SlotGroup[] groups) =>
        [
            .. groups
                .SelectMany(group => group.Saved(level, board).SelectMany(slot => group.CellsOnBoard(level, slot)))
                .Where(board.IsInside),
        ];

    /// <summary>In the order in which documents have them: the designer is told of the first three.</summary>
    internal List<string> Find()
    {
        List<string> leftOut = [];
        foreach (var group in SlotGroup.All)
        {
            leftOut.AddRange(FaultsOf(group));
            if (group == SlotGroup.Honeycombs)
                leftOut.AddRange(FaultsOfTeleports());
        }

        if (level.HasFirstBoss)
            leftOut.Add("the goal Boss: the game has only Boss2");
        return leftOut;
    }

    private IEnumerable<string> FaultsOfTeleports() =>
        level
            .TeleportPairs(board)
            .Where(pair => pair.Fault.Length > 0)
            .Select(pair => $"teleport {string.Join(" to ", pair.Ends).Replace('_', ',')} {pair.Fault}");

    private IEnumerable<string> FaultsOf(SlotGroup group)
    {
        if (!group.IsOn(level))
            return [];
        var complete = group.Complete(level);
        var incomplete = group.Placed(level).Except(complete).Select(slot => Named(group, slot, "is incomplete"));
        var outside = complete
            .Where(slot => !group.Fits(level, slot, board))
            .Select(slot =>
                Named(
                    group,
                    slot,
                    group.Cells(level, slot).Length == 0 ? "has an unknown shape" : "sticks out of the board"
                )
            );
        return incomplete.Concat(outside);
    }

    private string Named(SlotGroup group, int slot, string reason)
    {
        var (row, column) = group.Place(level, slot);
        return $"{group.Name} at {row},{column} {reason}";
    }
}
