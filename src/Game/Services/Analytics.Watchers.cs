using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells those who like clips from those who don't, by the sessions of two weeks.</summary>
public sealed partial class Analytics
{
    private const string WindowKey = "fbase_AdWatchers", SessionsKey = "fbase_AdSessionCount";
    private const int WindowDays = 14, NoClip = -1, ShortLook = 3, LongLook = 5;

    private static int Session => SessionManager.Instance.SessionCount;

    private static DateTime Now => CloudSession.GetUtcNow();

    /// <summary>A session begins, or one more clip was seen to its end in it.</summary>
    public void UpdateVideoCount(bool isWatched)
    {
        if (Settings.GetText(WindowKey).Length == 0) BeginWindow();
        var sessions = ReadSessions();
        if ((Now - DateText.Read(Settings.GetText(WindowKey))).TotalDays >= WindowDays)
        {
            SetUserProperty(UserProperty.AdWatcher, JudgeWatcher([.. sessions.Values.Reverse()]));
            BeginWindow();
            return;
        }

        var count = sessions.GetValueOrDefault(Session, NoClip);
        sessions[Session] = isWatched ? Math.Max(count, 0) + 1 : count;
        KeepSessions(sessions);
    }

    /// <summary>A clip was shown, watched or not.</summary>
    public void NoteVideoShown()
    {
        var sessions = ReadSessions();
        if (!sessions.TryGetValue(Session, out var count) || count >= 0) return;
        sessions[Session] = 0;
        KeepSessions(sessions);
    }

    /// <summary>The newest sessions decide; more of them where no clip was shown.</summary>
    /// <param name="counts">Clips of each session, the newest first; -1 where none was shown.</param>
    public static string JudgeWatcher(IReadOnlyList<int> counts)
    {
        var (sum, seen, isShown) = (0, 0, false);
        foreach (var count in counts)
        {
            sum += count;
            seen++;
            isShown |= count >= 0;
            if ((seen == ShortLook && isShown) || (seen == LongLook && !isShown)) break;
        }

        if (!isShown) return "0";
        return (float)sum / seen >= 2 ? ">2" : "<2";
    }

    private static void BeginWindow()
    {
        Settings.SetText(WindowKey, DateText.Write(Now));
        KeepSessions(new SortedDictionary<int, int> { [Session] = NoClip });
    }

    private static SortedDictionary<int, int> ReadSessions()
    {
        var sessions = new SortedDictionary<int, int>();
        foreach (var entry in Settings.GetText(SessionsKey, $"{Session},{NoClip}").Split(';'))
        {
            var parts = entry.Split(',');
            sessions.TryAdd(parts[0].ToIntOrDefault(0), parts.Length > 1 ? parts[1].ToIntOrDefault(0) : 0);
        }

        return sessions;
    }

    private static void KeepSessions(SortedDictionary<int, int> sessions) =>
        Settings.SetText(SessionsKey, string.Join(';', sessions.Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.Key},{one.Value}"))));
}
