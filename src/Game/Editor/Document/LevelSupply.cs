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
            OrderId.IceCream => Of(Form.Of(LevelId.IceCreamMachine)!) * TimesInPlay(level.CupIntervals),
            OrderId.JellyMonster => level.MonsterEdges.Sum(ComingMonsters),
            OrderId.Cone => SlotGroup.Cones.Saved(level, board).Count,
            OrderId.Ring => SlotGroup.Rings.Saved(level, board).Count,
            OrderId.BigBomb => SlotGroup.BigBombs.Saved(level, board).Count,
            OrderId.Honeycomb => SlotGroup.Honeycombs.Saved(level, board).Count,
            _ => 0,
        };

    internal int Of(params IReadOnlyList<Form> forms) =>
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
        var count = level.TopCounts[id].ToIntOrDefault(0);
        return ComingWhenWanted.Contains(id) || FromTopKind.Of(id)!.ByMatches is not null
            ? count
            : Math.Min(count, TimesInPlay(level.TopIntervals[id]));
    }

    private int ComingMonsters(MonsterEdge edge) =>
        edge.Chosen(level)
            .Sum(colour => Math.Min(edge.CountOf(colour).ToIntOrDefault(0), TimesInPlay(edge.IntervalOf(colour))));

    /// <summary>How often something comes before the last move; against the clock nobody can say.</summary>
    private int TimesInPlay(string intervals)
    {
        const int often = 100;
        var longest = intervals.Split(',', '/').Max(moves => moves.ToIntOrDefault(0));
        return level.HasMoveLimit ? (level.MovesOrTime.ToIntOrDefault(0) - 1) / Math.Max(longest, 1) : often;
    }
}
