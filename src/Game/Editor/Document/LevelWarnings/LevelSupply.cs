namespace Pelloria.Game;

/// <summary>
/// Counts how many of a thing a level has until its last move: those on the board, and those that enter later. A goal
/// that asks for more could not be met.
/// </summary>
/// <param name="level">A completed level: its counts and intervals are filled in.</param>
internal sealed class LevelSupply(EditorLevel level, SavedBoard board)
{
    /// <summary>
    /// Things that enter as soon as the board lacks them, however many moves have passed: jars for pretzels always, the
    /// others if a goal asks for them. So do ice bags and candy bags of any colour.
    /// </summary>
    private static readonly int[] ComingWhenNeeded =
    [
        FromTopId.Cage,
        FromTopId.ClosedOven,
        FromTopId.OpenOven,
        FromTopId.Pineapple,
        FromTopId.Ingredient,
        FromTopId.PretzelJar,
    ];

    /// <summary>How many things count for an order; 0 also for what never runs out.</summary>
    /// <param name="order">Its id (<see cref="OrderId"/>).</param>
    internal int CountForOrder(int order) => CountForms(Order.All[order].Forms) + CountOffCells(order);

    /// <param name="thing">One of its ids (<see cref="LevelId"/>).</param>
    /// <returns>0 also for an id that no thing has.</returns>
    internal int CountThing(int thing) => ThingForm.FindById(thing) is { } form ? CountForms([form]) : 0;

    /// <summary>
    /// For orders of something that no single cell holds: machines make it, it enters over an edge, or it covers
    /// several cells.
    /// </summary>
    private int CountOffCells(int order) =>
        order switch
        {
            OrderId.IceCream => CountThing(LevelId.IceCreamMachine) * TimesBeforeLastMove(level.CupIntervals),
            OrderId.JellyMonster => level.ComingMonsters.Sum(CountMonsters),
            OrderId.Cone => LargeObjectKinds.Cones.SavedIn(level, board).Count,
            // Orders have an older name for ice cakes.
            OrderId.CakeBox => LargeObjectKinds.IceCakes.SavedIn(level, board).Count,
            OrderId.BigBomb => LargeObjectKinds.BigBombs.SavedIn(level, board).Count,
            OrderId.Honeycomb => LargeObjectKinds.Honeycombs.SavedIn(level, board).Count,
            _ => 0,
        };

    /// <summary>Counts things of any of these forms, on cells and from the top.</summary>
    private int CountForms(IReadOnlyList<ThingForm> forms)
    {
        var fromTop = level.IdsFromTop.FindAll(id => forms.Contains(FromTopKind.Of(id)?.Form));
        return board.Count(forms) + fromTop.Sum(CountFromTop);
    }

    private int CountFromTop(int id)
    {
        var settings = level.ThingsFromTop[id];
        var count = settings.Count.ToIntOrDefault(0);
        var comesWhenNeeded = ComingWhenNeeded.Contains(id) || NeededFromTop.IsIceBag(id) || CandyBags.IsId(id);
        // Nobody knows how soon the player makes them come: so all of them count.
        if (comesWhenNeeded || DropsByMatches.NeedsMatches(id))
            return count;
        return Math.Min(count, TimesBeforeLastMove(settings.Interval));
    }

    private int CountMonsters(EnteringMonsters monsters) =>
        Math.Min(monsters.SavedCount.ToIntOrDefault(0), TimesBeforeLastMove(monsters.SavedInterval));

    /// <summary>How often something comes before the last move, if it comes after every so many moves.</summary>
    /// <param name="intervals">There may be several, for different ones. The longest counts.</param>
    private int TimesBeforeLastMove(string intervals)
    {
        // Against the clock nobody can say how many moves there are.
        const int timesAgainstClock = 100;
        if (!level.HasMoveLimit)
            return timesAgainstClock;

        var longest = intervals.Split(',', '/').Max(moves => moves.ToIntOrDefault(0));
        var movesBeforeLast = level.MovesOrTime.ToIntOrDefault(0) - 1;
        return movesBeforeLast / Math.Max(longest, 1);
    }
}
