using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Earlier versions remembered in one list for each tier which sets of levels the player had had, whether with five or
/// with ten levels. Now each kind of tournament has lists of its own: see <see cref="UsedLevelSets"/>.
/// </summary>
internal static class OldUsedLevelSets
{
    /// <summary>Settings key: there once it is done. The keys of the old lists end with a number instead.</summary>
    internal const string DoneKey = "Slot_set";

    /// <summary>Both kinds of tournament go on with a copy of each old list.</summary>
    public static void MigrateOnce(int tiers)
    {
        if (Settings.Has(DoneKey))
            return;
        Settings.SetInt(DoneKey, 1);
        for (var tier = 1; tier <= tiers; tier++)
        {
            var oldKey = $"Slot_{tier}";
            if (!Settings.Has(oldKey))
                continue;
            Settings.SetText(UsedLevelSets.PlayedKey(TimedEventKind.Level_5, tier), Settings.GetText(oldKey));
            Settings.SetText(UsedLevelSets.PlayedKey(TimedEventKind.Level_10, tier), Settings.GetText(oldKey));
            Settings.Delete(oldKey);
        }
    }
}
