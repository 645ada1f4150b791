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
    frequencyPopups = 11,
}

/// <summary>Something that waits to be shown on the map: a window, or an action of the map itself.</summary>
/// <param name="_name">The window's name, or that of the action's method. There is never more than one entry of a name.</param>
/// <param name="_isPopup">A window; if not, an action.</param>
/// <param name="_priority">Its place in the queue.</param>
/// <param name="_type">The component that gets the values, or has the method.</param>
/// <param name="_tagValues">Fields of the window's component and their values; for an action its arguments.</param>
public sealed class PopupQueue(
    string _name, bool _isPopup, PopupPriority _priority, Type? _type = null, List<KeyValuePair<string, object>>? _tagValues = null)
{
    public string name = _name;
    public bool isPopup = _isPopup;
    public PopupPriority priority = _priority;
    public Type? type = _type;
    public List<KeyValuePair<string, object>>? tagValues = _tagValues;
}
