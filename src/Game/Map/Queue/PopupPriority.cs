namespace Pelloria.Game;

/// <summary>Order of what waits to be shown on the map; lower comes first.</summary>
public enum PopupPriority
{
    RuntimeCondition = 0,
    GameUpdate = 1,
    StoryBoard = 2,
    League = 3,
    Ghost = 4,
    Trophy = 5,
    Gift = 6,
    DailyRewards = 7,
    LevelTournament = 8,
    Sale = 9,
    Boost = 10,
    FrequencyPopups = 11,
}
