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

/// <summary>Something that waits to be shown on the map: a window, or an action of the map itself.</summary>
/// <param name="name">The window's name, or that of the action's method. There is never more than one entry of a
/// name.</param>
/// <param name="isWindow">A window; if not, an action.</param>
/// <param name="priority">Its place in the queue.</param>
/// <param name="type">The component that gets the values, or has the method.</param>
/// <param name="arguments">Fields of the window's component and their values; for an action its arguments.</param>
public sealed class MapQueueEntry(
    string name,
    bool isWindow,
    PopupPriority priority,
    Type? type = null,
    List<KeyValuePair<string, object>>? arguments = null
)
{
    public string Name { get; } = name;
    public bool IsWindow { get; } = isWindow;
    public PopupPriority Priority { get; } = priority;
    public Type? Type { get; } = type;
    public List<KeyValuePair<string, object>>? Arguments { get; } = arguments;
}
