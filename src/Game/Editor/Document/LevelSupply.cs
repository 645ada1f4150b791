namespace Pelloria.Game;

/// <summary>
/// Counts how many of a thing a level has until its last move: those on the board, and those that enter later. A goal
/// that asks for more could not be met.
/// </summary>
/// <param name="level">A completed level: its counts and intervals are filled in.</param>
internal sealed class LevelSupply(EditorLevel level, SavedBoard board)
{
    /// <summary>How many of what an order counts; 0 also for what never runs out.</summary>
    /// <param name="order">Its id (<see cref="OrderId"/>).</param>
    internal int CountForOrder(int order) => CountOf(Order.All[order].Forms) + CountBesideCells(order);

    /// <summary>
    /// How many there are of what an order counts and no cell holds: machines make it, it enters over an edge, or it is
    /// an object of several cells.
    /// </summary>
    private int CountBesideCells(int order) =>
        order switch
        {
            OrderId.IceCream => CountOf(LevelId.IceCreamMachine) * TimesInPlay(level.CupIntervals),
            OrderId.JellyMonster => level.ComingMonsters.Sum(ComingInPlay),
            OrderId.Cone => LargeObjectKinds.Cones.Saved(level, board).Count,
            OrderId.Ring => LargeObjectKinds.IceCakes.Saved(level, board).Count,
            OrderId.BigBomb => LargeObjectKinds.BigBombs.Saved(level, board).Count,
            OrderId.Honeycomb => LargeObjectKinds.Honeycombs.Saved(level, board).Count,
            _ => 0,
        };

    /// <param name="thing">One of its ids (<see cref="LevelId"/>).</param>
    internal int CountOf(int thing) => ThingForm.Of(thing) is { } form ? CountOf([form]) : 0;

    private int CountOf(IReadOnlyList<ThingForm> forms)
    {
        var fromTop = level.TopIds.FindAll(id => forms.Contains(FromTopKind.Of(id)?.Form));
        return board.Count(forms) + fromTop.Sum(ComingFromTop);
    }

    /// <summary>
    /// Things that don't wait for their interval: another one enters as soon as the board has none left for the goal.
    /// </summary>
    private static readonly int[] ComingWhenWanted =
    [
        FromTopId.Cage,
        FromTopId.OvenOpen,
        FromTopId.OvenClosed,
        FromTopId.Pineapple,
        FromTopId.Ingredient,
    ];

    private int ComingFromTop(int id)
    {
        var settings = level.ThingsFromTop[id];
        var count = settings.Count.ToIntOrDefault(0);
        var comesByMoves =
            FromTopKind.Of(id) is not null && !ComingWhenWanted.Contains(id) && !DropsByMatches.NeedsMatches(id);
        return comesByMoves ? Math.Min(count, TimesInPlay(settings.Interval)) : count;
    }

    private int ComingInPlay(EnteringMonsters monsters) =>
        Math.Min(monsters.SavedCount.ToIntOrDefault(0), TimesInPlay(monsters.SavedInterval));

    /// <summary>
    /// How often something comes at least before the last move. Against the clock nobody can say: so it is often.
    /// </summary>
    private int TimesInPlay(string intervals)
    {
        const int timesAgainstClock = 100;
        if (!level.HasMoveLimit)
            return timesAgainstClock;

        // Of several intervals the longest one counts, so that the number is rather too small.
        var longest = intervals.Split(',', '/').Max(moves => moves.ToIntOrDefault(0));
        var movesBeforeLast = level.MovesOrTime.ToIntOrDefault(0) - 1;
        return movesBeforeLast / Math.Max(longest, 1);
    }
}
