using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Looks every hour for players who want to be forgotten, and lets <see cref="Erasure"/> delete all that is known of
/// them once the day that they were told is over.
/// </summary>
internal sealed class ScheduledErasures(World world, Erasure erasure) : IChore
{
    /// <summary>The table of the players who want to be forgotten.</summary>
    private const string RequestTable = "Personalizedata_DeleteReq_Info";

    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    /// <summary>When to look again: in an hour, or earlier if a player is to be erased before.</summary>
    private DateTime next = DateTime.MinValue;

    public bool IsDue(string table, DateTime now)
    {
        var wasClockSetBack = next - now > Hour;
        return now >= next || wasClockSetBack;
    }

    public void Reset() => next = DateTime.MinValue;

    public void Do(WorldFile file, string table, DateTime now)
    {
        next = now + Hour;
        // Letters are erased here, too: those that are too old to be kept.
        world.Letters.DeleteExpired();
        foreach (var wish in FindOpenRequests(file))
        {
            if (EndOf(wish.Text("Delete_Time")) is not { } end)
                continue;
            if (end <= now)
            {
                erasure.Erase(file, wish.Text("Unique_Id"));
                world.OnErased();
            }
            else if (end < next)
            {
                next = end;
            }
        }
    }

    /// <summary>
    /// The wishes of all players. Those in rows that have ended in favour of another one do not count.
    /// </summary>
    private static List<Row> FindOpenRequests(WorldFile file)
    {
        const string key = WorldSchema.KeyColumn;
        var endedRows =
            $"SELECT {key} FROM {WorldSchema.QuoteName(PlayerRows.Table)} "
            + $"WHERE json_extract(row, '$.{PlayerRows.HeirColumn}') <> ''";
        return file.Query(
            $"SELECT row FROM {WorldSchema.QuoteName(RequestTable)} WHERE {key} NOT IN ({endedRows})",
            reader => RowJson.Read(reader.GetString(0))
        );
    }

    /// <summary>
    /// The last minute of the day on which a player is to be erased; that is also what players are told, and when their
    /// device erases. The hour in the stored time does not count: "2026-03-01 08:00:00" may mean the evening.
    /// </summary>
    /// <returns>Null if the time cannot be read.</returns>
    private static DateTime? EndOf(string time)
    {
        var date = time.Split(' ')[0];
        return DateTime.TryParseExact(
            date,
            "yyyy-MM-dd",
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var day
        )
            ? day.AddHours(23).AddMinutes(59)
            : null;
    }
}
