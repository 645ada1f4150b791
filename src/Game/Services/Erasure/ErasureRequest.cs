using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What this device knows of the player's wish to have their data erased. They have some days to take it back; then
/// <see cref="ErasureWatch"/> erases what this device holds.
/// </summary>
public static class ErasureRequest
{
    /// <summary>
    /// Settings keys, and columns of the player's row in the cloud: 1 while the wish holds, and the deadline in Unix
    /// seconds.
    /// </summary>
    public const string StatusKey = "delete_request_status",
        DeadlineKey = "delete_request_timestamp";

    /// <summary>Stored for players who have not asked.</summary>
    private const string NoDeadline = "NULL";

    /// <summary>Players read "a week" in txtGDPR_RequestSummaryDesc and in content/privacypolicy.html.</summary>
    internal const int DaysToChangeMind = 7;

    public static bool IsPending => Deadline is not null;

    /// <summary>When the player's data will be erased; null if they have not asked for it.</summary>
    public static DateTime? Deadline =>
        Settings.GetInt(StatusKey) == 1 ? ErasureDeadline.Parse(Settings.GetText(DeadlineKey, NoDeadline)) : null;

    internal static bool IsDue => Deadline is { } deadline && deadline <= ServerClock.Instance.Now;

    /// <summary>Some days after a wish is made, at the end of the last one.</summary>
    public static DateTime DeadlineFrom(DateTime now) => ErasureDeadline.EndOf(now.AddDays(DaysToChangeMind));

    /// <param name="settings">Those of somebody who has left this device.</param>
    internal static DateTime? DeadlineIn(IReadOnlyDictionary<string, object> settings)
    {
        var isPending = settings.GetValueOrDefault(StatusKey) is 1;
        return isPending && settings.GetValueOrDefault(DeadlineKey) is string deadline
            ? ErasureDeadline.Parse(deadline)
            : null;
    }

    /// <summary>Stores the deadline here and in the player's row. Null takes the wish back.</summary>
    internal static void Store(DateTime? deadline)
    {
        Settings.SetInt(StatusKey, 0);
        Settings.SetText(DeadlineKey, NoDeadline);
        CloseReminder();
        if (deadline is { } newDeadline)
        {
            Settings.SetInt(StatusKey, 1);
            UnixTime.Store(DeadlineKey, new DateTimeOffset(newDeadline, TimeSpan.Zero).ToUnixTimeSeconds());
            ErasureWatch.Instance.StartWatch();
        }

        ErasureUpload.Send();
    }

    /// <summary>Closes the reminder, or takes it out of the map's queue: it tells the old deadline.</summary>
    private static void CloseReminder()
    {
        MapQueue.RemoveAll(static one => one.Name == nameof(ErasureNotice));
        if (ScreenStack.Instance != null)
            ScreenStack.Instance.Close(nameof(ErasureNotice));
    }
}
