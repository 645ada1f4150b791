using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Players who win level after level without the power combo get fewer moves than the level's document says. A level
/// that has lost moves stays as hard when it is played again.
/// </summary>
internal static class FewerMoves
{
    /// <summary>
    /// Settings key: how many moves have been taken from the current level. A level keeps that for good.
    /// </summary>
    private static string TakenKey =>
        string.Create(CultureInfo.InvariantCulture, $"{UserProfile.CurrentLevel}_ReducedMoves");

    /// <summary>The current level has fewer moves than its document says.</summary>
    internal static bool AppliesToCurrentLevel =>
        UserProfile.PlayedEventName.Length == 0 && Settings.GetInt(TakenKey) > 0;

    /// <summary>
    /// How many moves the current level loses; 0 for most players. Each start decides anew until the level has lost
    /// moves. From then on it always loses as many.
    /// </summary>
    /// <param name="moves">What the document says.</param>
    internal static int DecideMovesToTake(int moves)
    {
        // Levels of events have the same numbers as those of the road, to which the settings belong.
        if (UserProfile.PlayedEventName.Length > 0)
            return 0;
        var takenBefore = Settings.GetInt(TakenKey);
        if (takenBefore != 0)
            return takenBefore;
        if (!IsDue(moves))
            return 0;

        var remote = FirebaseController.Instance.Config;
        var isHard = HardLevels.IsHardOnRoad(UserProfile.CurrentLevel);
        var taken = isHard ? remote.FewerMovesInHardLevels : remote.FewerMoves;
        Settings.SetInt(TakenKey, taken);
        return taken;
    }

    private static bool IsDue(int moves)
    {
        var remote = FirebaseController.Instance.Config;
        var isSwitchedOn = remote.FewerMovesSwitch == 1;
        // It offers the player more moves again.
        var isComboOpen = LevelController.Instance!.ComboOffer.IsOpen;
        var isStrongPlayer = WinsWithoutClips.Streak >= remote.WinsBeforeFewerMoves;
        var hasMovesToSpare = moves > remote.MovesThatAreKept;
        return isSwitchedOn
            && isComboOpen
            && isStrongPlayer
            && hasMovesToSpare
            && IsAllowedIn(UserProfile.CurrentLevel);
    }

    /// <summary>The server names the first and the last level that may have fewer moves, such as "10,500".</summary>
    internal static bool IsAllowedIn(int level)
    {
        // A wrong text must neither keep a level from starting nor cost the player one that has been won.
        const int unreadable = -1;
        var range = FirebaseController
            .Instance.Config.LevelsWithFewerMoves.Split(',')
            .Select(text => text.ToIntOrDefault(unreadable))
            .ToList();
        var isReadable = range.Count >= 2 && !range.Contains(unreadable);
        return isReadable && level >= range[0] && level <= range[1];
    }
}
