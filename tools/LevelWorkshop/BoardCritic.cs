using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Judges a board by how trial plays of it went. It looks for what another number of moves would not mend: then the
/// workshop needs another board.
/// </summary>
internal static class BoardCritic
{
    /// <param name="simplePlays">By a simple player, with the longest limit.</param>
    /// <param name="goodPlays">The same by a good player.</param>
    /// <returns>What is wrong, in a few words; null if the board is good.</returns>
    internal static string? FindFlaw(
        PlannedLevel level,
        TunedBoard board,
        List<PlayResult> simplePlays,
        List<PlayResult> goodPlays
    ) => FindFault(board, simplePlays) ?? FindBoredom(level, goodPlays);

    private static string? FindFault(TunedBoard board, List<PlayResult> simplePlays)
    {
        const double leastChoice = 4,
            mostBegunStuck = 0.12,
            mostEndedStuck = 0.06;
        if (simplePlays.Average(play => play.Choice) < leastChoice)
            return "little to choose from";
        if (simplePlays.Average(play => play.BeganStuck ? 1 : 0) > mostBegunStuck)
            return "begins without a move";
        if (simplePlays.Average(play => play.EndedStuck ? 1 : 0) > mostEndedStuck)
            return "ends without a move, or with a monster on its saucer";
        return AreSomePlaysMuchLonger(board, simplePlays) ? "now and then much too long" : null;
    }

    private static bool AreSomePlaysMuchLonger(TunedBoard board, List<PlayResult> simplePlays)
    {
        const double mostTimesAsLong = 2.2;
        var needs = new Needs(simplePlays);
        var limitForHalf = needs.LimitFor(0.5);
        var limitForNineOfTen = Math.Min(needs.LimitFor(0.9), board.LongestLimit);
        return limitForNineOfTen > mostTimesAsLong * limitForHalf;
    }

    private static string? FindBoredom(PlannedLevel level, List<PlayResult> goodPlays)
    {
        const double mostNarrow = 0.18,
            mostBarren = 0.4;
        var takesItsTime = level.Things.Exists(thing => Thing.All[thing].TakesItsTime);
        var (mostIdle, longestDrought) = takesItsTime ? (0.55, 6) : (0.4, 4);
        if (goodPlays.Average(play => play.Idle) > mostIdle)
            return "idle moves";
        if (goodPlays.Average(play => play.Drought) > longestDrought)
            return "long droughts";
        if (goodPlays.Average(play => play.Narrow) > mostNarrow)
            return "often few moves";
        // No new sweets enter a fountain, so it always runs dry.
        var runsDry = level.Place != PlaceKind.Fountain && goodPlays.Average(play => play.Barren) > mostBarren;
        return runsDry ? "runs dry" : null;
    }

    /// <summary>
    /// Marks boards, so that the liveliest can be chosen: much stands on it, much opens up, and few moves are in vain.
    /// </summary>
    /// <returns>More is better. Most boards get between 0 and 1.</returns>
    internal static double LivelinessOf(List<PlayResult> goodPlays) =>
        goodPlays.Average(play =>
            Math.Min(play.Opened, 25) / 50.0
            + Math.Min(play.Filled, 0.6) / 2
            - play.Idle
            - play.Drought / 15.0
            - play.Narrow / 2
        );
}
