using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how often the player wins without help from advertising clips. Players who do so again and again get
/// <see cref="FewerMoves"/>.
/// </summary>
internal sealed class WinsWithoutClips
{
    /// <summary>
    /// Settings key: how many new levels the player has won since the last one with help from clips. Lost tries change
    /// nothing.
    /// </summary>
    private const string StreakKey = "LevelCompletedWithoutRewardedVideo";

    /// <summary>A clip has helped the player in this level. The next level has a new object of this class.</summary>
    private bool hasHelped;

    internal static int Streak => Settings.GetInt(StreakKey);

    /// <summary>A clip has brought moves, a power or a boost.</summary>
    internal void RecordClip() => hasHelped = true;

    /// <summary>
    /// A clip has let the player go on after a loss. It does not count as help, nor does any clip before the loss.
    /// </summary>
    internal void RecordRescue() => hasHelped = false;

    /// <summary>The player has won a level for the first time.</summary>
    /// <param name="isComboAccepted">The combo of moves and strikes always counts as help; the server says whether
    /// other clips do.</param>
    internal void CountWin(bool isComboAccepted)
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !FewerMoves.IsAllowedIn(UserProfile.CurrentLevel))
            return;
        var doClipsCount = FirebaseController.Instance.Config.ClipFreeWinsSwitch == 1;
        var wasHelped = isComboAccepted || (doClipsCount && hasHelped);
        if (wasHelped)
            Settings.SetInt(StreakKey, 0);
        else
            Settings.Increment(StreakKey);
    }
}
