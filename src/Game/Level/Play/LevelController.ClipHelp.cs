using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how often the player wins without help from clips. The level reader gives fewer moves to players who do so
/// again and again.
/// </summary>
public partial class LevelController
{
    /// <summary>
    /// Settings key: how many levels the player has lost since the last win, although a clip had brought moves and
    /// strikes.
    /// </summary>
    internal const string ComboLossesKey = "LevelFailedWithComboPower";

    /// <summary>Settings key: how many levels the player has won in a row without help from clips.</summary>
    internal const string WinsWithoutVideoKey = "LevelCompletedWithoutRewardedVideo";

    /// <summary>A clip has helped the player to win this level.</summary>
    private bool hasClipHelped;

    /// <summary>A clip has brought moves, a power or a boost.</summary>
    internal void NoteVideoHelp() => hasClipHelped = true;

    /// <summary>
    /// A clip has let the player go on after a loss. It does not count as help, nor does any clip before the loss.
    /// </summary>
    internal void NoteVideoRescue() => hasClipHelped = false;

    private void CountWinWithoutHelp()
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        var remote = FirebaseController.Instance.Config;
        if (!isOnRoad || !IsInRange(UserProfile.CurrentLevel, remote.LevelsWithFewerMoves))
            return;
        var doClipsCount = remote.OtherClipsCountSwitch == 1;
        var wasHelped = Combo.IsTaken || (doClipsCount && hasClipHelped);
        if (wasHelped)
            Settings.SetInt(WinsWithoutVideoKey, 0);
        else
            Settings.CountUp(WinsWithoutVideoKey);
    }

    /// <param name="range">The first and the last level, such as "20,400". A slip in this remote value must not cost
    /// the player the level that has just been won: no level is in it then.</param>
    private static bool IsInRange(int level, string range) =>
        range.Split(',') is [var start, var end]
        && int.TryParse(start, CultureInfo.InvariantCulture, out var first)
        && int.TryParse(end, CultureInfo.InvariantCulture, out var last)
        && level >= first
        && level <= last;
}
