using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides which ends of levels may be followed by an advertising clip: every third one, for example, and the first one
/// of each session but the player's very first.
/// </summary>
public static class ClipTurns
{
    /// <summary>Settings key: <see cref="endsPerClip"/>, from the makers' latest answer.</summary>
    private const string Key = "ads_frequency_attempt";

    private const int UsualEndsPerClip = 3;

    private static int endsPerClip;

    /// <summary>Levels that have ended since a clip was due.</summary>
    public static int EndsSinceClip { get; private set; }

    /// <summary>A clip is due at the next end of a level, whatever the count.</summary>
    public static bool IsNextForced { get; private set; }

    /// <summary>The makers have said after how many ends of levels a clip is due.</summary>
    public static void SetEndsPerClip(int value)
    {
        endsPerClip = value;
        Settings.SetInt(Key, value);
    }

    /// <summary>The game has started: what the makers said in an earlier run holds until they answer again.</summary>
    public static void Restore() => SetEndsPerClip(Settings.GetInt(Key, UsualEndsPerClip));

    /// <summary>A new session begins.</summary>
    public static void OnSessionUpdate(int currentSessionCount)
    {
        if (currentSessionCount > 1)
            (IsNextForced, EndsSinceClip) = (true, 0);
    }

    public static void SetNextForced(bool isForced) => IsNextForced = isForced;

    /// <summary>A level has been won or lost.</summary>
    public static void CountLevelEnd() => EndsSinceClip++;

    /// <summary>Starts the count anew if a clip is due, even if none is loaded then.</summary>
    /// <returns>Whether a clip is due.</returns>
    public static bool TryTakeTurn()
    {
        var isDue = IsNextForced || EndsSinceClip >= endsPerClip;
        if (isDue)
            (IsNextForced, EndsSinceClip) = (false, 0);
        return isDue;
    }
}
