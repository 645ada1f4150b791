namespace Pelloria.Game;

/// <summary>
/// The events that <see cref="TournamentManager"/> knows to be running. The names of the first two are also those under
/// which their levels and templates are stored.
/// </summary>
public enum TournamentType
{
    /// <summary>Five levels of its own, to be won in a row.</summary>
    Level_5 = 1,

    /// <summary>Ten levels of its own. A lost one is tried again.</summary>
    Level_10 = 2,

    BlastTournament = 3,
    LevelGiftTournament = 4,
    None = 5,

    /// <summary>The event for wins in a row.</summary>
    TrophyTournament = 6,
}
