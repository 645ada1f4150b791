using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The makers' list, in the cloud, of players who want their data erased, each with their last day. It decides who is
/// erased, and when. The deadline that a device knows counts only if the player's entry and their row have both gone
/// from the cloud.
/// </summary>
internal static class ErasureList
{
    internal const string Table = "Personalizedata_DeleteReq_Info";

    /// <summary>The last day on which the player has their data, such as "2027-03-31 23:59:00".</summary>
    private const string DayColumn = "Delete_Time";

    internal static async Task Add(ITables tables, string player, DateTime deadline)
    {
        var key = await KeyOf(tables, player).ConfigureAwait(false);
        await tables.Save(Table, Entry(key, deadline)).ConfigureAwait(false);
    }

    internal static async Task Remove(ITables tables, string player)
    {
        var key = await KeyOf(tables, player).ConfigureAwait(false);
        await tables.Delete(Table, key).ConfigureAwait(false);
    }

    /// <summary>
    /// Asks when a player is erased; the answer has no value if they are not. If their entry has been lost with their
    /// row in the cloud, this writes it again.
    /// </summary>
    /// <param name="player">Their id, as this device knows it. Their row may have another one by now.</param>
    /// <param name="knownDeadline">The one that this device knows; null if it knows none.</param>
    internal static void FetchDeadline(string player, DateTime? knownDeadline, Action<Answer<DateTime?>> onAnswer)
    {
        var now = ServerClock.Instance.Now;
        Online.Send<DateTime?>(
            "see whether the wish for erasure holds",
            services => FindOrRestoreDeadline(services.Tables, player, knownDeadline, now),
            onAnswer
        );
    }

    private static async Task<DateTime?> FindOrRestoreDeadline(
        ITables tables,
        string player,
        DateTime? knownDeadline,
        DateTime now
    )
    {
        var key = await KeyOf(tables, player).ConfigureAwait(false);
        if (await tables.Load(Table, key).ConfigureAwait(false) is { } entry)
            return ReadDeadline(entry);

        // Neither the list nor this device knows of a wish.
        if (knownDeadline is not { } deadline)
            return null;
        if (await HasWithdrawn(tables, player).ConfigureAwait(false))
            return null;

        // The player's row has gone from the cloud. If that was before their day, they were not erased, but lost: they
        // get a new row soon, which must still be erased.
        if (deadline > now)
            await tables.Save(Table, Entry(key, deadline)).ConfigureAwait(false);
        return deadline;
    }

    /// <summary>
    /// A player who is not on the list any more, but still has a row in the cloud, has taken the wish back. To be asked
    /// after the list, not before: the cloud may be erasing the player at this moment.
    /// </summary>
    private static async Task<bool> HasWithdrawn(ITables tables, string player) =>
        await new AccountFinder(tables).FindId(player).ConfigureAwait(false) is not null;

    /// <summary>A day that can't be read is no answer: nobody may be erased by a mistake in writing.</summary>
    private static DateTime ReadDeadline(Row entry)
    {
        var day = entry.Text(DayColumn).Split(' ')[0];
        var isDay = DateTime.TryParseExact(
            day,
            "yyyy-MM-dd",
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var lastDay
        );
        if (!isDay)
            throw new RequestFailedException(Outcome.Refused, $"{Table}: {DayColumn} is no day");
        return ErasureDeadline.EndOf(lastDay);
    }

    /// <summary>Rows of one player are joined at times: the entry belongs to the one that goes on.</summary>
    private static async Task<Row> KeyOf(ITables tables, string player) =>
        new() { ["Unique_Id"] = await new AccountFinder(tables).FindId(player).ConfigureAwait(false) ?? player };

    private static Row Entry(Row key, DateTime deadline) =>
        new(key) { ["GameName"] = "Pelloria", [DayColumn] = DateText.WriteForReports(deadline) };
}
