namespace Pelloria.Game;

/// <summary>
/// Finds what a level has and the game could not show, such as a cone that sticks out of the board. It is not saved,
/// and the designer is told the reason: "coneBlock at 7,8 sticks out of the board".
/// </summary>
internal sealed class LeftOutFinder(EditorLevel level, SavedBoard board)
{
    /// <summary>Kinds from whose cells the game takes the sweets away.</summary>
    private static readonly LargeObjectKind[] Covering =
    [
        LargeObjectKinds.Birds,
        LargeObjectKinds.IceCakes,
        LargeObjectKinds.BigBombRings,
        LargeObjectKinds.Cones,
        LargeObjectKinds.Popsicles,
        LargeObjectKinds.BigBombs,
        LargeObjectKinds.BigWorms,
        LargeObjectKinds.Honeycombs,
        LargeObjectKinds.JamPlates,
    ];

    /// <summary>Pictures under the board: all cells above them are plain ones.</summary>
    private static readonly LargeObjectKind[] MakingPlain =
    [
        LargeObjectKinds.HiddenObjects,
        LargeObjectKinds.BossRockets,
    ];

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
            var isMadeOfSweet = ThingForm.Of(id)?.Make is not null;
            if (!isMadeOfSweet || FaultOf((row, column)) is not { } fault)
                continue;
            leftOut.Add($"{ThingWords.Of(id)} at {row},{column} {fault}");
            board.TakeOut(row, column);
        }

        return leftOut;

        string? FaultOf((int Row, int Column) cell)
        {
            if (covered.Contains(cell))
                return "is covered";
            var hasSweet = plain.Contains(cell) || CellLook.HasSweet(board.CodeAt(cell.Row, cell.Column));
            return hasSweet ? null : "has no sweet";
        }
    }

    /// <summary>
    /// Cells whose sweets the game takes away for a large object. A cell is there once for each object on it.
    /// </summary>
    internal static List<(int Row, int Column)> CoveredCells(EditorLevel level, SavedBoard board) =>
        CellsOf(level, board, Covering);

    private static List<(int Row, int Column)> CellsOf(EditorLevel level, SavedBoard board, LargeObjectKind[] kinds) =>
        [
            .. kinds
                .SelectMany(kind => kind.Saved(level, board))
                .SelectMany(thing => thing.CellsOnBoard)
                .Where(board.IsInside),
        ];

    /// <summary>In the order in which documents have them: the designer is told of the first three.</summary>
    internal List<string> Find()
    {
        List<string> leftOut = [];
        foreach (var kind in LargeObjectKinds.All)
        {
            leftOut.AddRange(FaultsOf(kind));
            if (kind == LargeObjectKinds.Honeycombs)
                leftOut.AddRange(FaultsOfTeleports());
        }

        if (level.HasFirstBoss)
            leftOut.Add("the goal Boss: the game has only Boss2");
        return leftOut;
    }

    private IEnumerable<string> FaultsOfTeleports() =>
        from pair in level.TeleportPairs(board)
        where pair.Fault is not null
        let ends = pair.Ends.Select(end => $"{end.Row},{end.Column}")
        select $"teleport {string.Join(" to ", ends)} {pair.Fault}";

    private IEnumerable<string> FaultsOf(LargeObjectKind kind)
    {
        if (!kind.IsOn(level))
            return [];
        var complete = kind.Complete(level);
        var incomplete = kind.Placed(level).Except(complete).Select(thing => Named(thing, "is incomplete"));
        var outside = complete
            .Where(thing => !kind.Fits(thing, board))
            .Select(thing =>
                Named(thing, thing.Cells.Length == 0 ? "has an unknown shape" : "sticks out of the board")
            );
        return incomplete.Concat(outside);

        string Named(LargeObject thing, string reason) =>
            $"{kind.Name} at {thing.Place.Row},{thing.Place.Column} {reason}";
    }
}
