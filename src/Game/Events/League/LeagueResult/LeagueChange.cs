namespace Pelloria.Game;

/// <summary>What the player's place in a tournament means for their league. Settings store the numbers.</summary>
public enum LeagueChange
{
    Falls = -1,
    Stays = 0,
    Rises = 1,
}

internal static class LeagueChanges
{
    /// <summary>
    /// The league that follows: silver after a rise from bronze. Nobody rises out of the highest league, or falls out
    /// of the lowest.
    /// </summary>
    public static LeagueType After(this LeagueType league, LeagueChange change)
    {
        var next = league + (int)change;
        return Enum.IsDefined(next) ? next : league;
    }
}
