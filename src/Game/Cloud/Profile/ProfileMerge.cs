using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Merges another row of the player with their own, as a part of a synchronisation: they may have played under two ids
/// before they logged in.
/// </summary>
internal static class ProfileMerge
{
    /// <param name="otherRow">The id of the other row.</param>
    /// <param name="report">Of this device, to the player's own row.</param>
    /// <param name="answered">Hears what the player's row says then. Also called if the request has failed.</param>
    internal static void Begin(string otherRow, DeviceReport report, Action<Answer<AccountSyncResult?>> answered)
    {
        var fullReport = report with
        {
            NewRow = ErasureRequest.IsDue ? null : ProfileValues.CollectNewRow(),
            GetUpdates = ProfileValues.PrepareUpdates(),
        };
        var isOtherGuests = IsGuestsRow(otherRow);
        ProfileExchange.Synchronise(
            "join profiles",
            fullReport,
            tables => MergeIfThere(tables, otherRow, isOtherGuests, fullReport),
            TakeAnswer
        );

        void TakeAnswer(Answer<AccountSyncResult?> answer)
        {
            // The answer may only say that the player has another row by now. Unless that is the very one which was to
            // be merged, the next synchronisation does it.
            var hasOnlyMoved = answer.Value is { HasMovedToHeir: true } account && account.Id != otherRow;
            var isMerged = answer.IsDone && !hasOnlyMoved;
            if (isMerged)
                KnownRowStore.RemoveRowToMerge(otherRow);
            answered(answer);
        }
    }

    /// <summary>
    /// Only guests leave files here under a row that is to be merged: they have made room for whoever plays now.
    /// </summary>
    private static bool IsGuestsRow(string row) => ArchiveOwners.All.Any(one => one.PlayerId == row);

    /// <summary>Runs beside the game. Without the other row this is a synchronisation like any other.</summary>
    private static async Task<AccountSyncResult?> MergeIfThere(
        ITables tables,
        string otherRow,
        bool isOtherGuests,
        DeviceReport report
    )
    {
        var isThere = await new AccountFinder(tables).FindId(otherRow).ConfigureAwait(false) is not null;
        return isThere
            ? await new AccountMerge(tables).Merge(report, otherRow, isOtherGuests).ConfigureAwait(false)
            : await new SocialAccountSync(tables).SyncAndMergeOne(report).ConfigureAwait(false);
    }
}
