using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives players who hardly ever lose a harder form of one level, but only a few times.</summary>
internal static class HarderForm
{
    // AlternateLevels.json has to list this level.
    private const int Level = 19,
        MaxHarderTries = 3;

    /// <summary>How many tries the player may have lost before that level.</summary>
    private const int MaxLostTries = 1;

    /// <summary>Settings key: how often the level has been tried in its harder form.</summary>
    private const string TriesKey = "MP_Level_Count_19";

    /// <summary>Counts the try if it is a harder one.</summary>
    /// <returns>Whether it is.</returns>
    internal static bool TryUse(int level)
    {
        var isHarder =
            level == Level && Settings.GetInt(TriesKey) < MaxHarderTries && CountLostTriesBefore() <= MaxLostTries;
        if (isHarder)
            Settings.Increment(TriesKey);
        return isHarder;
    }

    private static int CountLostTriesBefore() =>
        LevelRecords.Road.Where(record => record.LevelNo < Level).Sum(record => record.LevelRetry);
}
