using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The makers' list, in the cloud, of players who want their data erased, each with their last day. It alone decides
/// who is erased, and when.
/// </summary>
internal static class ErasureList
{
    internal const string Table = "Personalizedata_DeleteReq_Info";

    /// <summary>A player keeps their data until the end of the day that the list names.</summary>
    internal static DateTime EndOf(DateTime day) => day.Date.AddHours(23).AddMinutes(59);

    internal static async Task Add(ITables tables, string player, DateTime deadline) =>
        await tables
            .Save(Table, Entry(await KeyOf(tables, player).ConfigureAwait(false), deadline))
            .ConfigureAwait(false);

    internal static async Task Remove(ITables tables, string player) =>
        await tables.Delete(Table, await KeyOf(tables, player).ConfigureAwait(false)).ConfigureAwait(false);

    /// <summary>When a player is erased; null if they are not.</summary>
    /// <param name="player">Their id, as somebody wrote it down.</param>
    /// <param name="known">The deadline that this device knows; null if it knows none. It holds if the cloud has no row
    /// of the player: whoever was erased is in no list.</param>
    /// <param name="isAhead">That deadline is still to come.</param>
    internal static async Task<DateTime?> FindDeadline(ITables tables, string player, DateTime? known, bool isAhead)
    {
        var key = await KeyOf(tables, player).ConfigureAwait(false);
        if (await tables.Load(Table, key).ConfigureAwait(false) is { } entry)
            return Read(entry);

        // The player's row is looked for last: they may be erased at this moment.
        if (known is not { } deadline || await new AccountRows(tables).Find(player).ConfigureAwait(false) is not null)
            return null;
        // The cloud has lost the player before their day. They get a new row soon, and it must still be erased.
        if (isAhead)
            await tables.Save(Table, Entry(key, deadline)).ConfigureAwait(false);
        return deadline;
    }

    /// <summary>A day that can't be read is no answer: nobody may be erased by a mistake in writing.</summary>
    private static DateTime Read(Row entry) =>
        DateTime.TryParseExact(
            entry.Text("Delete_Time").Split(' ')[0],
            "yyyy-MM-dd",
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var lastDay
        )
            ? EndOf(lastDay)
            : throw new NotDoneException(Outcome.Refused, $"{Table}: Delete_Time is no day");

    /// <summary>Rows of one player are joined at times: the entry belongs to the one that goes on.</summary>
    private static async Task<Row> KeyOf(ITables tables, string player) =>
        new() { ["Unique_Id"] = await new AccountRows(tables).Find(player).ConfigureAwait(false) ?? player };

    private static Row Entry(Row key, DateTime deadline) =>
        new(key) { ["GameName"] = "Pelloria", ["Delete_Time"] = DateText.WriteForReports(deadline) };
}
