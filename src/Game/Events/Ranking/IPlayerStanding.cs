namespace Pelloria.Game;

/// <summary>
/// The player's points and rank in a ranked tournament. Boxes and texts show them, and follow their changes.
/// </summary>
public interface IPlayerStanding
{
    /// <summary>
    /// 0 for a player who takes no part, and after a start of the game until the cloud is asked for their place.
    /// </summary>
    int TournamentId { get; }

    int PlayerScore { get; }

    /// <summary>1 for the best of the slot.</summary>
    int PlayerRank { get; }

    /// <summary>The list of players has come. Until then nobody knows the player's rank.</summary>
    bool HasList { get; }

    /// <summary>The player has another rank or other points.</summary>
    event Action? StandingChanged;

    /// <summary>Tells how many points the level that is being played has brought by now.</summary>
    event Action<int>? LevelScoreChanged;
}
