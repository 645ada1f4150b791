namespace Pelloria.Platform;

/// <summary>
/// Says at which level an invented friend should stand, beside a player. Each friend gets ahead of the player and falls
/// back again, like a point on a turning wheel. They are at different places of the wheel, so at any level somebody is
/// ahead, and somebody behind. The numbers below can be changed at any time: friends go on from where they stand.
/// </summary>
/// <example>
/// Two friends on opposite sides of the wheel, beside a player who wins all these levels in a day:
/// <code>
/// The player is at level     1     30     60     90    120    150    180
/// The first friend leads    -8    +14    +37     +6    -13    -12     +3
/// The second one leads      -8    -12    -17    +14    +33    +32    +17
/// </code>
/// </example>
internal static class FriendPace
{
    /// <summary>The wheel turns once while the player wins so many levels, or while so many days pass.</summary>
    private const double LevelsOfTurn = 180,
        DaysOfTurn = 240;

    /// <summary>
    /// Days turn the wheel by a quarter of what levels do at most. Without a limit all friends would get ahead of
    /// whoever plays little, for none of them ever goes back.
    /// </summary>
    private const double MostByDays = 0.25;

    /// <summary>The level at which a friend should stand.</summary>
    /// <param name="player">The player's level.</param>
    /// <param name="firstTurn">The friend's place on the wheel at first, from 0 to 1: never two of them alike.</param>
    /// <param name="days">Since the world began.</param>
    internal static int LevelBeside(int player, double firstTurn, Neighbour friend, double days)
    {
        var byLevels = player / LevelsOfTurn;
        var byDays = Math.Min(days / DaysOfTurn, byLevels * MostByDays);
        var turn = firstTurn + (byLevels + byDays + MoodAt(player, friend));
        return player + (int)Math.Round(LeadIn(turn, player));
    }

    /// <summary>
    /// Friends also hurry and dawdle a little, each at other levels: the mood of a lazy friend changes every 63 levels,
    /// that of a keen one every 21.
    /// </summary>
    /// <returns>A part of a turn, from -0.05 to 0.05.</returns>
    private static double MoodAt(int player, Neighbour friend)
    {
        const double mostOfTurn = 0.05,
            laziestSpeed = 0.05;
        // From 0.05 to 0.15: the sine changes its sign every 63 levels, or every 21.
        var speed = laziestSpeed + friend.Diligence / 10;
        return mostOfTurn * Math.Sin(player * speed);
    }

    /// <summary>
    /// How many levels a friend is ahead; below 0 they are behind. Beside a new player this is -8 for all friends, so
    /// that they stay at their first levels. From there the wheel grows and rises, until at level 60 it reaches from 20
    /// behind to 40 ahead.
    /// </summary>
    /// <param name="turn">How far the wheel has turned: 1.5 for one and a half rounds.</param>
    private static double LeadIn(double turn, int player)
    {
        const int fullSizeLevel = 60,
            middleAtFirst = -8,
            middle = 10,
            radius = 30;
        // From 0 to 1.
        var size = Math.Min((player - 1) / (fullSizeLevel - 1.0), 1);
        return middleAtFirst + (middle - middleAtFirst) * size + radius * size * Math.Sin(turn * Math.Tau);
    }

    /// <summary>
    /// A friend only overtakes the player with a clear lead, and waits a few levels behind them until then. Otherwise
    /// the player would pass them again every evening.
    /// </summary>
    /// <param name="present">The friend's level; 0 for a new one.</param>
    /// <param name="wanted">Where the friend should stand by now.</param>
    /// <param name="player">The player's level.</param>
    /// <returns>
    /// Where the friend should stand. That may be below their present level, but friends never go back.
    /// </returns>
    internal static int WithClearLead(Neighbour friend, int present, int wanted, int player)
    {
        const int clearLead = 8,
            mostBehind = 5;
        var isBehind = present > 0 && present < player;
        var hasClearLead = wanted >= player + clearLead;
        if (!isBehind || hasClearLead)
            return wanted;
        var waitingLevel = player - StableRandom.Between(1, mostBehind, friend.Number, player);
        return Math.Min(wanted, waitingLevel);
    }
}
