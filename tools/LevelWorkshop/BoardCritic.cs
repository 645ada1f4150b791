using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Says from its plays what is wrong with a board that no number of moves can mend.</summary>
internal static class BoardCritic
{
    /// <summary>Looks for faults, and for boredom.</summary>
    /// <param name="simple">Plays of a simple player with the longest limit.</param>
    /// <param name="good">The same of a good one.</param>
    /// <returns>null if the board is good.</returns>
    internal static string? FindFlaw(
        PlannedLevel level,
        TunedBoard board,
        List<PlayResult> simple,
        List<PlayResult> good
    ) => FindFault(board, simple) ?? FindBoredom(level, good);

    private static string? FindFault(TunedBoard board, List<PlayResult> simple)
    {
        const double leastChoice = 4,
            mostBegunStuck = 0.12,
            mostEndedStuck = 0.06,
            longestForUsual = 2.2;
        if (simple.Average(play => play.Choice) < leastChoice)
            return "little to choose from";
        if (simple.Average(play => play.BeganStuck ? 1 : 0) > mostBegunStuck)
            return "begins without a move";
        if (simple.Average(play => play.EndedStuck ? 1 : 0) > mostEndedStuck)
            return "ends without a move, or with a monster on its saucer";
        var needs = board.NeedsOf(simple);
        // Half of the players are through by then, and nine of ten.
        var usualPlay = needs.LimitFor(0.5);
        var longPlay = Math.Min(needs.LimitFor(0.9), board.LongestLimit);
        return longPlay > longestForUsual * usualPlay ? "now and then much too long" : null;
    }

    private static string? FindBoredom(PlannedLevel level, List<PlayResult> good)
    {
        const double mostNarrow = 0.18,
            mostBarren = 0.4;
        var takesItsTime = level.Things.Exists(thing => Thing.All[thing].TakesItsTime);
        var (mostIdle, longestDrought) = takesItsTime ? (0.55, 6) : (0.4, 4);
        if (good.Average(play => play.Idle) > mostIdle)
            return "idle moves";
        if (good.Average(play => play.Drought) > longestDrought)
            return "long droughts";
        if (good.Average(play => play.Narrow) > mostNarrow)
            return "often few moves";
        // A fountain has only the sweets with which it begins.
        var runsDry = level.Place != PlaceKind.Fountain && good.Average(play => play.Barren) > mostBarren;
        return runsDry ? "runs dry" : null;
    }

    /// <summary>
    /// How much happens on a board, and how much of it opens. More is better; most are between 0 and 1.
    /// </summary>
    internal static double LivelinessOf(List<PlayResult> good) =>
        good.Average(play =>
            Math.Min(play.Opened, 25) / 50.0
            + Math.Min(play.Filled, 0.6) / 2
            - play.Idle
            - play.Drought / 15.0
            - play.Narrow / 2
        );
}
