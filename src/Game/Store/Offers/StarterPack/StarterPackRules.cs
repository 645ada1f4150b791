namespace Pelloria.Game;

/// <summary>Says at which levels the starter pack is offered.</summary>
internal static class StarterPackRules
{
    /// <summary>The levels in which the pack is offered first.</summary>
    private const int FirstLevel = 16,
        LastEarlyLevel = 60;

    /// <summary>From this session on, players who are still below <see cref="FirstLevel"/> get the pack, too.</summary>
    private const int SessionForSlowPlayers = 4;

    /// <summary>From this level on, the pack is offered in the first 39 of every 80 levels.</summary>
    private const int FirstPeriodLevel = 102,
        LevelsInPeriod = 80,
        LevelsWithPack = 39;

    /// <summary>
    /// Whether the pack is offered: early on the road, then in the first levels of each period, and to slow players also
    /// before <see cref="FirstLevel"/>.
    /// </summary>
    internal static bool IsOfferedAt(int level, int session)
    {
        if (level <= LastEarlyLevel)
            return level >= FirstLevel || session >= SessionForSlowPlayers;
        if (level < FirstPeriodLevel)
            return false;
        var levelInPeriod = (level - FirstPeriodLevel) % LevelsInPeriod;
        return levelInPeriod < LevelsWithPack;
    }
}
