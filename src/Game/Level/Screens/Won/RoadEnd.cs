using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes in the settings that the player has come to the end of the road, the row of ordinary levels. More levels may
/// come with an update, so the note says after how many.
/// </summary>
internal static class RoadEnd
{
    /// <summary>Called after each won level of the road. Levels that are being made may have any number.</summary>
    internal static void NoteWin(int level)
    {
        var lastLevel = UserProfile.TotalLevels;
        if (level == lastLevel)
            NoteReached(lastLevel);
        var isAtEnd = level >= lastLevel && !GameEditor.IsMakingLevels;
        if (isAtEnd)
            Settings.SetInt(MapPlayButton.CompleteKey, lastLevel);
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
            Settings.SetInt(MapPlayButton.CompleteKey, 0);
            return;
        }

        if (LevelRecords.Find(lastLevel) is not { } record)
            LevelRecords.Add(lastLevel);
        else if (record.LevelScore > 0)
        {
            Settings.SetInt(MapPlayButton.CompleteKey, lastLevel);
            NoteReached(lastLevel);
        }
    }

    /// <param name="levels">How many levels the road had when the player won the last of them.</param>
    private static void NoteReached(int levels) =>
        Settings.SetInt(string.Create(CultureInfo.InvariantCulture, $"LastLevelComplete_{levels}"), 1);
}
