namespace Pelloria.Platform;

/// <summary>
/// Says at which level an invented friend should stand, beside a player. Each friend gets ahead of the player and falls
/// back again, like a point on a turning wheel. They are at different places of the wheel, so at any level somebody is
/// ahead, and somebody behind.
/// </summary>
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

    /// <summary>Friends also hurry and dawdle a little, each at other levels: by so much of a turn.</summary>
    private const double MoodShare = 0.05;

    /// <summary>The level at which a friend should stand.</summary>
    /// <param name="player">The player's level.</param>
    /// <param name="firstTurn">The friend's place on the wheel at first, from 0 to 1: never two of them alike.</param>
    /// <param name="days">Since the world began.</param>
    internal static int LevelBeside(int player, double firstTurn, Neighbour friend, double days)
    {
        var byLevels = player / LevelsOfTurn;
        var byDays = Math.Min(days / DaysOfTurn, byLevels * MostByDays);
        var byMood = MoodShare * Math.Sin(player * (0.05 + friend.Diligence / 10));
        var turn = firstTurn + (byLevels + byDays + byMood);
        return player + (int)Math.Round(LeadIn(turn, player));
    }

    /// <summary>
    /// How many levels a friend is ahead; below 0 they are behind. From level 60 on that is between 20 behind and 40
    /// ahead, 30 to both sides of 10. The wheel begins small, beside a new player, and grows until then.
    /// </summary>
    /// <param name="turn">How far the wheel has turned: 1.5 for one and a half rounds.</param>
    private static double LeadIn(double turn, int player)
    {
        const int fullSizeLevel = 60,
            middleAtFirst = -8,
            middle = 10,
            radius = 30;
        var size = Math.Min((player - 1) / (fullSizeLevel - 1.0), 1);
        return middleAtFirst + (middle - middleAtFirst) * size + radius * size * Math.Sin(turn * Math.Tau);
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
