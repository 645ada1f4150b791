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

    /// <summary>Settings key: number and count of each session, such as "7,-1;8,0;9,3".</summary>
    private const string CountsKey = "fbase_AdSessionCount";

    private const int PeriodDays = 14;

    /// <summary>
    /// The count of a session in which no clip was shown. It is 0 if one was shown, and the player did not watch it to
    /// the end.
    /// </summary>
    private const int NoClip = -1;

    private static int Session => SessionManager.Instance.SessionCount;

    private static DateTime Now => CloudSession.GetUtcNow();

    public static void NoteSessionBegun()
    {
        if (TryEndPeriod())
            return;
        var counts = ReadCounts();
        counts.TryAdd(Session, NoClip);
        StoreCounts(counts);
    }

    /// <summary>To be called after every clip, whether it was watched to the end or not.</summary>
    public static void NoteClipShown()
    {
        var counts = ReadCounts();
        var isFirst = counts.TryGetValue(Session, out var count) && count == NoClip;
        if (!isFirst)
            return;
        counts[Session] = 0;
        StoreCounts(counts);
    }

    public static void NoteClipWatched()
    {
        if (TryEndPeriod())
            return;
        var counts = ReadCounts();
        var watchedBefore = Math.Max(counts.GetValueOrDefault(Session, NoClip), 0);
        counts[Session] = watchedBefore + 1;
        StoreCounts(counts);
    }

    /// <summary>Judges the player if the two weeks are over, and begins the next ones.</summary>
    /// <returns>False if they are not over.</returns>
    private static bool TryEndPeriod()
    {
        var start = Settings.GetText(PeriodStartKey);
        if (start.Length == 0)
        {
            BeginPeriod();
            return false;
        }

        var isOver = (Now - DateText.Read(start)).TotalDays >= PeriodDays;
        if (!isOver)
            return false;
        var newestFirst = ReadCounts().Values.Reverse();
        Analytics.Instance.SetUserProperty(UserProperty.AdWatcher, Judge([.. newestFirst]));
        BeginPeriod();
        return true;
    }

    /// <summary>
    /// Judges by the clips that the player has watched in a session on average. The newest three sessions decide if a
    /// clip was shown in them; otherwise all do. Who was shown none in the newest five is not judged.
    /// </summary>
    /// <param name="counts">Those of the sessions, the newest first.</param>
    /// <returns>">2" for two clips and more, "&lt;2" for fewer, "0" for a player who is not judged.</returns>
    public static string Judge(IReadOnlyList<int> counts)
    {
        const int newest = 3,
            newestWithoutClips = 5;
        var wasShownAny = counts.Take(newestWithoutClips).Any(count => count != NoClip);
        if (!wasShownAny)
            return "0";
        var wasShownLately = counts.Take(newest).Any(count => count != NoClip);
        var decisive = wasShownLately ? counts.Take(newest) : counts;
        return decisive.Average() >= 2 ? ">2" : "<2";
    }

    private static void BeginPeriod()
    {
        Settings.SetText(PeriodStartKey, DateText.Write(Now));
        StoreCounts(new SortedDictionary<int, int> { [Session] = NoClip });
    }

    private static SortedDictionary<int, int> ReadCounts()
    {
        var counts = new SortedDictionary<int, int>();
        foreach (var entry in Settings.GetText(CountsKey, $"{Session},{NoClip}").Split(';'))
        {
            var parts = entry.Split(',');
            var (session, count) = (parts[0], parts.Length > 1 ? parts[1] : "");
            counts.TryAdd(session.ToIntOrDefault(0), count.ToIntOrDefault(0));
        }

        return counts;
    }

    private static void StoreCounts(SortedDictionary<int, int> counts)
    {
        var entries = counts.Select(one => FormattableString.Invariant($"{one.Key},{one.Value}"));
        Settings.SetText(CountsKey, string.Join(';', entries));
    }
}
