using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How many clips a player has watched to the end in each of their latest sessions, kept in a setting.
/// </summary>
internal sealed class SessionClipCounts
{
    /// <summary>
    /// The count of a session in which no clip was shown. It is 0 if one was shown, and the player did not watch it to
    /// the end.
    /// </summary>
    internal const int NoClip = -1;

    /// <summary>Settings key: number and count of each session, such as "7,-1;8,0;9,3".</summary>
    private const string Key = "fbase_AdSessionCount";

    private readonly SortedDictionary<int, int> countBySession = [];

    private SessionClipCounts() { }

    /// <param name="firstSession">Nothing is known of any session before.</param>
    internal SessionClipCounts(int firstSession) => AddSession(firstSession);

    internal IReadOnlyList<int> NewestFirst => [.. countBySession.Values.Reverse()];

    /// <param name="session">The present one. It is the only one if nothing is stored.</param>
    internal static SessionClipCounts Read(int session)
    {
        var counts = new SessionClipCounts();
        foreach (var entry in Settings.GetText(Key, $"{session},{NoClip}").Split(';'))
        {
            var parts = entry.Split(',');
            var (number, count) = (parts[0], parts.Length > 1 ? parts[1] : "");
            counts.countBySession.TryAdd(number.ToIntOrDefault(0), count.ToIntOrDefault(0));
        }

        return counts;
    }

    internal void Store()
    {
        var entries = countBySession.Select(one => FormattableString.Invariant($"{one.Key},{one.Value}"));
        Settings.SetText(Key, string.Join(';', entries));
    }

    internal void AddSession(int session) => countBySession.TryAdd(session, NoClip);

    /// <returns>Whether it was the first clip of the session. All others change nothing.</returns>
    internal bool TryMarkShown(int session)
    {
        var isFirst = countBySession.TryGetValue(session, out var count) && count == NoClip;
        if (isFirst)
            countBySession[session] = 0;
        return isFirst;
    }

    internal void CountWatched(int session)
    {
        var watchedBefore = Math.Max(countBySession.GetValueOrDefault(session, NoClip), 0);
        countBySession[session] = watchedBefore + 1;
    }
}
