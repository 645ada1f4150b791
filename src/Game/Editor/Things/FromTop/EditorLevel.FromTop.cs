using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>What enters from the top, in the level editor.</summary>
public sealed partial class EditorLevel
{
    public static readonly int FromTopIdCount = ThingTables.FromTopById.Keys.Max() + 1;

    public bool HasThingsFromTop;

    /// <summary>By their ids (<see cref="FromTopId"/>). Some ids in between are nothing.</summary>
    public readonly List<FromTopSettings> ThingsFromTop = ListOf<FromTopSettings>(FromTopIdCount);

    /// <summary>
    /// An id of old levels that stands for nothing. It stays in their files as long as something else enters, too.
    /// </summary>
    private const int MeaninglessId = 9;

    /// <summary>The ids of what enters from the top; none if the switch is off, or nothing would come.</summary>
    internal List<int> IdsFromTop
    {
        get
        {
            var ids = HasThingsFromTop ? Option.ChosenIndices(ThingsFromTop) : [];
            var doesAnythingCome = ids.Exists(id => id != MeaninglessId);
            return doesAnythingCome ? ids : [];
        }
    }

    /// <summary>Before a save: fills in the numbers that were left open.</summary>
    internal void CompleteThingsFromTop()
    {
        foreach (var id in IdsFromTop)
            ThingsFromTop[id].Complete(id);
    }
}
