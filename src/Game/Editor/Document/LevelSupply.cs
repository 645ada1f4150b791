namespace Pelloria.Game;

/// <summary>
/// How many of a thing a level will have had when the last move is made: on the board, and from outside.
/// </summary>
/// <param name="level">A completed level: its counts and intervals are filled in.</param>
internal sealed class LevelSupply(EditorLevel level, SavedBoard board)
{
    /// <summary>Of what an order counts; 0 also for what never runs out.</summary>
    internal int OfOrder(int order) =>
        Of(Order.All[order].Forms)
        + order switch
        {
            OrderId.IceCream => Of(ThingForm.Of(LevelId.IceCreamMachine)!) * TimesInPlay(level.CupIntervals),
            OrderId.JellyMonster => level.ComingMonsters.Sum(ComingInPlay),
            OrderId.Cone => LargeObjectKind.Cones.Saved(level, board).Count,
            OrderId.Ring => LargeObjectKind.IceCakes.Saved(level, board).Count,
            OrderId.BigBomb => LargeObjectKind.BigBombs.Saved(level, board).Count,
            OrderId.Honeycomb => LargeObjectKind.Honeycombs.Saved(level, board).Count,
            _ => 0,
        };

    internal int Of(params IReadOnlyList<ThingForm> forms) =>
        board.Count(forms) + level.TopIds.FindAll(id => forms.Contains(FromTopKind.Of(id)?.Form)).Sum(ComingFromTop);

    /// <summary>Things that come as soon as a goal has none of them left on the board.</summary>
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
        var comesByMoves = !ComingWhenWanted.Contains(id) && FromTopKind.Of(id)!.ByMatches is null;
        return comesByMoves ? Math.Min(count, TimesInPlay(settings.Interval)) : count;
    }

    private int ComingInPlay(EnteringMonsters monsters) =>
        Math.Min(monsters.SavedCount.ToIntOrDefault(0), TimesInPlay(monsters.SavedInterval));

    /// <summary>How often something comes before the last move; against the clock nobody can say.</summary>
    private int TimesInPlay(string intervals)
    {
        const int often = 100;
        if (!level.HasMoveLimit)
            return often;
        var longest = intervals.Split(',', '/').Max(moves => moves.ToIntOrDefault(0));
        var movesBeforeLast = level.MovesOrTime.ToIntOrDefault(0) - 1;
        return movesBeforeLast / Math.Max(longest, 1);
    }
}
