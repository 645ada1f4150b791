using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the advertising clips with a reward that the player has seen to the end.</summary>
public static class CompletedClipCounter
{
    /// <summary>Settings key of <see cref="Count"/>.</summary>
    internal const string CountKey = "TotalAdsShown";

    /// <summary>Settings key: the number of the session in which the latest was seen.</summary>
    private const string LatestSessionKey = "WatchVideoSession";

    public static int Count => Settings.GetInt(CountKey);

    public static float CountPerSession => (float)Count / Math.Max(SessionManager.Instance.SessionCount, 1);

    internal static void Add()
    {
        Settings.Increment(CountKey);
        Settings.SetInt(LatestSessionKey, SessionManager.Instance.SessionCount);
    }
}
