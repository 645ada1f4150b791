namespace Pelloria.Game;

/// <summary>
/// What brings points in a tournament of the leagues. The cloud's tables have these names, and settings have the
/// numbers.
/// </summary>
public enum LeagueTournamentType
{
    /// <summary>Special sweets that the player makes in new levels.</summary>
    Blast = 1,

    /// <summary>New stars of levels.</summary>
    Star = 2,

    /// <summary>No tournament runs that the player could take part in.</summary>
    None = 3,
}
