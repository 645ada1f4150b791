namespace Pelloria.Platform;

/// <summary>
/// How fast friends climb the map beside a player. Each gets ahead of the player and falls back again, so that at any
/// level somebody is ahead, and somebody behind.
/// </summary>
internal static class FriendPace
{
    /// <summary>A friend goes round once while the player wins so many levels, or while so many days pass.</summary>
    private const double LevelsOfTurn = 180,
        DaysOfTurn = 240;

    /// <summary>
    /// Days bring a quarter of what levels do at most. Without a limit all would get ahead of whoever plays little, as
    /// nobody ever goes back.
    /// </summary>
    private const double MostByDays = 0.25;

    /// <summary>Friends also hurry and dawdle a little, each at other levels.</summary>
    private const double OwnWay = 0.05;

    /// <summary>The level at which a friend should stand.</summary>
    /// <param name="player">The player's level.</param>
    /// <param name="firstTurn">Where in the first round the friend began, 0 to 1: never two of them alike.</param>
    /// <param name="days">Since the world began.</param>
    internal static int LevelBeside(int player, double firstTurn, Neighbour friend, double days)
    {
        var byLevels = player / LevelsOfTurn;
        var byDays = Math.Min(days / DaysOfTurn, byLevels * MostByDays);
        var byMood = OwnWay * Math.Sin(player * (0.05 + friend.Diligence / 10));
        var turn = firstTurn + (byLevels + byDays + byMood);
        return player + (int)Math.Round(LeadIn(turn, player));
    }

    /// <summary>
    /// Levels that a friend is ahead. Beside a new player this is 8 levels behind, where the friends' first levels
    /// count instead. From level 60 on they move between 20 behind and 40 ahead: 30 to both sides of 10 ahead.
    /// </summary>
    /// <param name="turn">Rounds that the friend has made, such as 1.5.</param>
    private static double LeadIn(double turn, int player)
    {
        const int farLevel = 60,
            middleAtFirst = -8,
            middle = 10,
            reach = 30;
        var way = Math.Min((player - 1) / (farLevel - 1.0), 1);
        return middleAtFirst + (middle - middleAtFirst) * way + reach * way * Math.Sin(turn * Math.Tau);
    }

    /// <summary>
    /// A friend only overtakes with a clear lead. With less, the player would pass them again every evening.
    /// </summary>
    /// <param name="level">Where the friend should stand by now.</param>
    /// <param name="reached">Where the friend stands; 0 for a new one.</param>
    internal static int WithClearLead(Neighbour friend, int level, int reached, int player)
    {
        const int clearLead = 8,
            mostBehind = 5;
        var isBehind = reached > 0 && reached < player;
        if (!isBehind || level >= player + clearLead)
            return level;
        return Math.Min(level, player - StableRandom.Between(1, mostBehind, friend.Number, player));
    }
}
