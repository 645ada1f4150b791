using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells <see cref="Analytics"/> whether a player likes to watch clips. The clips of each session are counted for two
/// weeks; then the player is judged, and the next two weeks begin.
/// </summary>
public static class ClipWatching
{
    /// <summary>Settings key: when the present two weeks have begun.</summary>
    private const string PeriodStartKey = "fbase_AdWatchers";

    private const int PeriodDays = 14;

    private static int Session => SessionManager.Instance.SessionCount;

    private static DateTime Now => Clock.UtcNow;

    public static void OnSessionStarted()
    {
        if (TryEndPeriod())
            return;
        var counts = SessionClipCounts.Read(Session);
        counts.AddSession(Session);
        counts.Store();
    }

    /// <summary>
    /// To be called after every clip with a reward, whether it was watched to the end or not. Clips between levels do
    /// not count.
    /// </summary>
    public static void OnClipShown()
    {
        var counts = SessionClipCounts.Read(Session);
        if (counts.TryMarkShown(Session))
            counts.Store();
    }

    /// <summary>To be called in addition, if the clip was watched to the end.</summary>
    public static void OnClipWatched()
    {
        // The clip after which two weeks end does not count for them. For the next two it counts as shown, but not as
        // watched.
        if (TryEndPeriod())
            return;
        var counts = SessionClipCounts.Read(Session);
        counts.CountWatched(Session);
        counts.Store();
    }

    /// <summary>Judges the player if the two weeks are over, and begins the next ones.</summary>
    /// <returns>Whether they were over.</returns>
    private static bool TryEndPeriod()
    {
        var isFirstPeriod = Settings.GetText(PeriodStartKey).Length == 0;
        if (isFirstPeriod)
            StartPeriod();
        var start = DateText.Read(Settings.GetText(PeriodStartKey));
        var isOver = (Now - start).TotalDays >= PeriodDays;
        if (!isOver)
            return false;
        Analytics.Instance.SetUserProperty(
            UserProperty.ClipWatcher,
            Classify(SessionClipCounts.Read(Session).NewestFirst)
        );
        StartPeriod();
        return true;
    }

    /// <summary>
    /// Judges by the clips that the player has watched in a session on average. The newest three sessions decide if a
    /// clip was shown in them; otherwise all do. Who was shown none in the newest five is not judged.
    /// </summary>
    /// <param name="counts">Those of the sessions, the newest first.</param>
    /// <returns>As reports have it: "&gt;2" for two clips and more, "&lt;2" for fewer, "0" for a player who is not
    /// judged.</returns>
    public static string Classify(IReadOnlyList<int> counts)
    {
        const int decidingSessions = 3,
            consideredSessions = 5,
            manyClips = 2;
        var wasShownAny = counts.Take(consideredSessions).Any(count => count != SessionClipCounts.NoClip);
        if (!wasShownAny)
            return "0";
        var wasShownLately = counts.Take(decidingSessions).Any(count => count != SessionClipCounts.NoClip);
        var decisive = wasShownLately ? counts.Take(decidingSessions) : counts;
        // A session without a clip counts as -1, which lowers the average. All editions of the game judge so.
        return decisive.Average() >= manyClips ? ">2" : "<2";
    }

    private static void StartPeriod()
    {
        Settings.SetText(PeriodStartKey, DateText.Write(Now));
        new SessionClipCounts(Session).Store();
    }
}
