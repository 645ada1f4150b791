using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the ends of levels: only every few of them may be followed by a clip, and the first one of a later session.</summary>
public static class AdsAttemptCounter
{
    private const string Key = "ads_frequency_attempt";

    private static int attemptCountToShowAd;

    /// <summary>Ends of levels since the last chance of a clip.</summary>
    public static int AttemptCount { get; private set; }

    /// <summary>The next end of a level is one whatever the count.</summary>
    public static bool IsNextForced { get; private set; }

    public static int AttemptCountToShowAd =>
        attemptCountToShowAd != 0 ? attemptCountToShowAd : FirebaseController.Instance.Config.ads_frequency_attempt;

    public static void SetAttemptCountToShowAd(int value)
    {
        attemptCountToShowAd = value;
        Settings.SetInt(Key, value);
    }

    /// <summary>What was tuned in an earlier run holds until new values come.</summary>
    public static void Restore() => SetAttemptCountToShowAd(Settings.GetInt(Key, 3));

    /// <summary>A new session begins.</summary>
    public static void OnSessionUpdate(int currentSessionCount)
    {
        if (currentSessionCount > 1) (IsNextForced, AttemptCount) = (true, 0);
    }

    public static void SetNextForced(bool isForced) => IsNextForced = isForced;

    public static void IncreaseAttemptCount() => AttemptCount++;

    /// <summary>Whether it is time. If so, it counts anew, even if there is no clip then.</summary>
    public static bool TryTakeTurn()
    {
        var isDue = IsNextForced || AttemptCount >= attemptCountToShowAd;
        if (isDue) (IsNextForced, AttemptCount) = (false, 0);
        return isDue;
    }
}
