namespace Pelloria.Game;

/// <summary>
/// In which order windows and little shows appear that wait for the map: the lowest number comes first. Those of one
/// number appear in the order in which they were added.
/// </summary>
public enum PopupPriority
{
    /// <summary>Prizes, and whatever has just ended or changed: it may not be true much longer.</summary>
    Urgent = 0,

    GameUpdate = 1,

    /// <summary>Pictures that tell a story. Only other editions of the game have them.</summary>
    StoryBoard = 2,

    League = 3,
    Ghost = 4,

    /// <summary>The tournament for wins in a row.</summary>
    Trophy = 5,

    Gift = 6,
    DailyRewards = 7,

    /// <summary>The tournament over five or ten levels of its own.</summary>
    LevelTournament = 8,

    Sale = 9,

    /// <summary>The window of the next level: the player goes on, after all news.</summary>
    LevelWindow = 10,

    /// <summary>Windows that other editions open only now and then.</summary>
    Last = 11,
}
