using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>What enters from the top, in the level editor.</summary>
public sealed partial class EditorLevel
{
    public static readonly int FromTopSlots = ThingTables.FromTopById.Keys.Max() + 1;

    public bool HasThingsFromTop;

    /// <summary>By their ids (<see cref="FromTopId"/>). Some ids in between are nothing.</summary>
    public readonly List<FromTopSettings> ThingsFromTop = ListOf<FromTopSettings>(FromTopSlots);

    /// <summary>The ids of what comes; none if the switch is off.</summary>
    internal List<int> TopIds
    {
        get
        {
            // Old levels have this id, which is nothing: alone it doesn't count.
            const int unknown = 9;
            var ids = HasThingsFromTop ? Chosen(ThingsFromTop) : [];
            return ids.Exists(id => id != unknown) ? ids : [];
        }
    }

    internal void CompleteThingsFromTop()
    {
        foreach (var id in TopIds)
            ThingsFromTop[id].Complete(id);
    }
}
