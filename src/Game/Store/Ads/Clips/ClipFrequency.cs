using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides after which levels an advertising clip is due: after every third one, for example, and after the first one
/// of each session except the player's very first session. Lost levels count like won ones.
/// </summary>
public static class ClipFrequency
{
    /// <summary>Settings key of <see cref="levelsPerClip"/>, as the makers last configured it.</summary>
    internal const string LevelsPerClipKey = "ads_frequency_attempt";

    internal const int DefaultLevelsPerClip = 3;

    private static int levelsPerClip = DefaultLevelsPerClip;

    /// <summary>Levels that were won or lost since a clip was last due, or the session began.</summary>
    [field: PerPlayer]
    public static int LevelsSinceClip { get; private set; }

    /// <summary>A clip is due after the next level, even if too few levels have ended since the last clip.</summary>
    [field: PerPlayer]
    public static bool IsNextForced { get; private set; }

    /// <summary>Called with the value from the makers' remote configuration.</summary>
    public static void SetLevelsPerClip(int value)
    {
        levelsPerClip = value;
        Settings.SetInt(LevelsPerClipKey, value);
    }

    /// <summary>
    /// Called when the game starts and no configuration is stored: the value of the last run is used until one has been
    /// fetched.
    /// </summary>
    public static void Restore() => SetLevelsPerClip(Settings.GetInt(LevelsPerClipKey, DefaultLevelsPerClip));

    /// <summary>A new session begins.</summary>
    public static void OnSessionStarted(int currentSessionCount)
    {
        if (currentSessionCount <= 1)
            return;
        IsNextForced = true;
        LevelsSinceClip = 0;
    }

    public static void SetNextForced(bool isForced) => IsNextForced = isForced;

    /// <summary>A level has been won or lost.</summary>
    public static void CountLevelEnd() => LevelsSinceClip++;

    /// <summary>If a clip is due, starts the count anew, whether or not a clip can be shown now.</summary>
    /// <returns>Whether a clip is due.</returns>
    public static bool TryTakeTurn()
    {
        if (!IsNextForced && LevelsSinceClip < levelsPerClip)
            return false;
        IsNextForced = false;
        LevelsSinceClip = 0;
        return true;
    }
}
