namespace Pelloria.Game;

/// <summary>
/// Finds what a level has and the game could not show, such as a honeycomb that sticks out of the board. It is not
/// saved, and the designer is told the reason: "ShapedHCBlock at 7,8 sticks out of the board".
/// </summary>
internal sealed class LeftOutFinder(EditorLevel level, SavedBoard board)
{
    /// <summary>
    /// In the order in which documents have them. The designer is told of a few faults at most, those of
    /// <see cref="HiddenThings"/> first.
    /// </summary>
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

    private IEnumerable<string> FaultsOf(LargeObjectKind kind)
    {
        if (!kind.IsOn(level))
            return [];
        var complete = kind.CompleteIn(level);
        var incomplete = kind.PlacedIn(level).Except(complete).Select(thing => Named(thing, "is incomplete"));
        var unfit = complete.Where(thing => !kind.Fits(thing, board)).Select(thing => Named(thing, ReasonFor(thing)));
        return incomplete.Concat(unfit);

        string Named(LargeObject thing, string reason) =>
            $"{kind.Name} at {thing.Position.Row},{thing.Position.Column} {reason}";

        static string ReasonFor(LargeObject unfitThing) =>
            unfitThing.Cells.Length == 0 ? "has an unknown shape" : "sticks out of the board";
    }

    private IEnumerable<string> FaultsOfTeleports() =>
        from pair in level.FindTeleportPairs(board)
        where pair.Fault is not null
        let ends = pair.Ends.Select(end => $"{end.Row},{end.Column}")
        select $"teleport {string.Join(" to ", ends)} {pair.Fault}";
}
