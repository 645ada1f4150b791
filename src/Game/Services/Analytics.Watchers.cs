using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells analytics whether a player likes to watch clips. The clips of each session are counted for two weeks; then the
/// player is judged, and the next two weeks begin.
/// </summary>
public sealed partial class Analytics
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

    public void NoteSessionBegun() => ChangeCount(count => count);

    public void NoteVideoWatched() => ChangeCount(count => Math.Max(count, 0) + 1);

    /// <summary>To be called after every clip, whether it was watched to the end or not.</summary>
    public void NoteVideoShown()
    {
        var counts = ReadCounts();
        if (!counts.TryGetValue(Session, out var count) || count != NoClip)
            return;
        counts[Session] = 0;
        KeepCounts(counts);
    }

    /// <summary>Changes the count of this session, or judges the player if the two weeks are over.</summary>
    private void ChangeCount(Func<int, int> change)
    {
        if (Settings.GetText(PeriodStartKey).Length == 0)
            BeginPeriod();
        var counts = ReadCounts();
        var isOver = (Now - DateText.Read(Settings.GetText(PeriodStartKey))).TotalDays >= PeriodDays;
        if (isOver)
        {
            SetUserProperty(UserProperty.AdWatcher, JudgeWatcher([.. counts.Values.Reverse()]));
            BeginPeriod();
            return;
        }

        counts[Session] = change(counts.GetValueOrDefault(Session, NoClip));
        KeepCounts(counts);
    }

    /// <summary>
    /// The newest three sessions decide if a clip was shown in them; otherwise older ones count, too.
    /// </summary>
    /// <param name="counts">Those of the sessions, the newest first.</param>
    /// <returns>">2" for two clips and more in a session, "&lt;2" for fewer, "0" if none was shown.</returns>
    public static string JudgeWatcher(IReadOnlyList<int> counts)
    {
        const int enough = 3,
            enoughWithoutClips = 5;
        var (sum, sessions, isShown) = (0, 0, false);
        foreach (var count in counts)
        {
            sum += count;
            sessions++;
            isShown |= count != NoClip;
            if (sessions == (isShown ? enough : enoughWithoutClips))
                break;
        }

        if (!isShown)
            return "0";
        return (float)sum / sessions >= 2 ? ">2" : "<2";
    }

    private static void BeginPeriod()
    {
        Settings.SetText(PeriodStartKey, DateText.Write(Now));
        KeepCounts(new SortedDictionary<int, int> { [Session] = NoClip });
    }

    private static SortedDictionary<int, int> ReadCounts()
    {
        var counts = new SortedDictionary<int, int>();
        foreach (var entry in Settings.GetText(CountsKey, $"{Session},{NoClip}").Split(';'))
        {
            var parts = entry.Split(',');
            counts.TryAdd(parts[0].ToIntOrDefault(0), parts.Length > 1 ? parts[1].ToIntOrDefault(0) : 0);
        }

        return counts;
    }

    private static void KeepCounts(SortedDictionary<int, int> counts) =>
        Settings.SetText(
            CountsKey,
            string.Join(
                ';',
                counts.Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.Key},{one.Value}"))
            )
        );
}
