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

    /// <summary>Asks when a player is erased; the answer has no value if they are not.</summary>
    /// <param name="player">Their id, as somebody wrote it down.</param>
    /// <param name="knownDeadline">The one that this device knows; null if it knows none.</param>
    internal static void AskDeadline(string player, DateTime? knownDeadline, Action<Answer<DateTime?>> onAnswer)
    {
        var isStillToCome = knownDeadline > MakersClock.Instance.Now;
        Online.Ask<DateTime?>(
            "see whether the wish for erasure holds",
            services => FindDeadlineAndMendList(services.Tables, player, knownDeadline, isStillToCome),
            onAnswer
        );
    }

    /// <summary>
    /// What the list says counts. A player who is not on it gets null if they have never asked or have withdrawn their
    /// wish, and otherwise the known deadline. If that is still to come, the player is put on the list again.
    /// </summary>
    /// <param name="isStillToCome">The known deadline is not over.</param>
    private static async Task<DateTime?> FindDeadlineAndMendList(
        ITables tables,
        string player,
        DateTime? knownDeadline,
        bool isStillToCome
    )
    {
        var key = await KeyOf(tables, player).ConfigureAwait(false);
        var entry = await tables.Load(Table, key).ConfigureAwait(false);
        if (entry is not null)
            return ReadDeadline(entry);

        var hasNeverAsked = knownDeadline is null;
        if (hasNeverAsked)
            return null;

        // Who has withdrawn still has a row in the cloud. It is looked for after the list, not before: the cloud may be
        // erasing the player at this moment.
        var hasWithdrawn = await new AccountFinder(tables).Find(player).ConfigureAwait(false) is not null;
        if (hasWithdrawn)
            return null;

        // A player whose row has gone before their day was not erased, but lost by the cloud: they get a new row soon,
        // and it must still be erased.
        if (isStillToCome)
            await tables.Save(Table, Entry(key, knownDeadline!.Value)).ConfigureAwait(false);
        return knownDeadline;
    }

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
            throw new NotDoneException(Outcome.Refused, $"{Table}: {DayColumn} is no day");
        return ErasureDeadline.EndOf(lastDay);
    }

    /// <summary>Rows of one player are joined at times: the entry belongs to the one that goes on.</summary>
    private static async Task<Row> KeyOf(ITables tables, string player) =>
        new() { ["Unique_Id"] = await new AccountFinder(tables).Find(player).ConfigureAwait(false) ?? player };

    private static Row Entry(Row key, DateTime deadline) =>
        new(key) { ["GameName"] = "Pelloria", [DayColumn] = DateText.WriteForReports(deadline) };
}
