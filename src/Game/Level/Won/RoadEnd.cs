using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes in the settings that the player has won the last level of the road. An update may bring more levels, so the
/// note says how many there were.
/// </summary>
internal static class RoadEnd
{
    private const string LengthKey = "gameComplete";

    /// <summary>How many levels the road had when the player won the last one; 0 before that.</summary>
    private static int LengthWhenWon
    {
        get => Settings.GetInt(LengthKey);
        set => Settings.SetInt(LengthKey, value);
    }

    /// <summary>The player has won all levels that there are.</summary>
    internal static bool IsReached => LengthWhenWon == UserProfile.TotalLevels;

    /// <summary>Called after each won level of the road.</summary>
    internal static void RecordWin(int level)
    {
        // Levels that are being made may have any number.
        if (level >= UserProfile.TotalLevels && !GameEditor.IsMakingLevels)
            MarkReached();
    }

    /// <summary>
    /// Called after a synchronisation: the player may have won the last level on another device, or the road may have
    /// become longer.
    /// </summary>
    internal static void UpdateAfterSync()
    {
        var lastLevel = UserProfile.TotalLevels;
        var isLastLevelOpen = UserProfile.LastUnlockedLevel == lastLevel;
        if (!isLastLevelOpen)
        {
            LengthWhenWon = 0;
            return;
        }

        // Every open level has a record. This one may have been opened on another device.
        if (LevelRecords.Find(lastLevel) is not { } record)
            LevelRecords.Add(lastLevel);
        else if (record.LevelScore > 0)
            MarkReached();
    }

    private static void MarkReached()
    {
        var levels = UserProfile.TotalLevels;
        LengthWhenWon = levels;
        // This note stays when the road becomes longer. Only other editions of the game read it.
        Settings.SetInt(string.Create(CultureInfo.InvariantCulture, $"LastLevelComplete_{levels}"), 1);
    }
}
