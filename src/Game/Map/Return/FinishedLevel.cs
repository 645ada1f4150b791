namespace Pelloria.Game;

/// <summary>
/// What the map has to know of a level that is over. Whoever ends the level fills it in, and <see
/// cref="MapController.OnLevelEnded"/> takes it.
/// </summary>
public sealed record FinishedLevel
{
    /// <summary>A win outside of tournaments.</summary>
    public WonLevel? Win { get; init; }

    /// <summary>A level can be played that was closed before.</summary>
    public bool UnlocksLevel { get; init; }

    /// <summary>The player does not stay: the window of the current level opens.</summary>
    public bool OpensLevelWindow { get; init; }

    /// <summary>
    /// On the map of a tournament, the pin walks to the newest level; otherwise it stands there. After a level of the
    /// road this only says that the player has closed the window of the win.
    /// </summary>
    public bool WalksToNextLevel { get; init; }

    /// <summary>
    /// The level of a tournament at which the player has lost and must start over: the pin walks back from there to the
    /// first one. 0 if it stays.
    /// </summary>
    public int StartsOverFrom { get; init; }

    /// <summary>The episode to show; 0 for the one that was shown before the level.</summary>
    public int Episode { get; init; }

    /// <summary>The list of the leagues' tournament is due after this level: the map opens it.</summary>
    public bool ShowsLeagueList { get; init; }

    /// <summary>It was the last level of the game.</summary>
    public bool IsGameWon { get; init; }
}
