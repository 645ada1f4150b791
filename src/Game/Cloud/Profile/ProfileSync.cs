using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Begins a synchronisation of this device with the player's account in the cloud: first their row is read and written,
/// then <see cref="ProfileAnswer"/> takes over what it says, and goes on with the levels.
/// </summary>
public static class ProfileSync
{
    public static void Begin()
    {
        // If it cannot begin now, it stays due.
        SyncState.Require();
        if (!ProfileExchange.CanSend || CloudAccess.WaitsForSession(Begin) || PlayerIdentity.WaitsForId(Begin))
            return;

        LevelRecordIds.Update();
        var isFirstSync = DeviceHandover.AwaitsFirstSync;
        var report = MakeReport(isFirstSync);
        if (KnownRows.Current.ToMerge is [var otherRow, ..])
            MergeRow(otherRow, report, isFirstSync);
        else
            SyncOwnRow(report, isFirstSync);
    }

    private static DeviceReport MakeReport(bool isFirstSync) =>
        ProfileExchange.CountAndReport() with
        {
            // Whoever is new on this device has been given the coins of their row.
            DropsFirstCoins = isFirstSync && !DeviceHandover.HasReturned,
            HasReturned = DeviceHandover.HasReturned,
            SocialId = ProfileValues.SocialId,
            Inherited = KnownRows.Current.Inherited,
        };

    private static void SyncOwnRow(DeviceReport report, bool isFirstSync) =>
        ProfileExchange.Send(
            "load profile",
            report,
            answer => ProfileAnswer.Take(answer, isFirstSync),
            RepeatedRequest.MaxRetries,
            tables => new SocialAccountSync(tables).SyncAll(report)
        );

    /// <summary>
    /// Merges another row of the player with their own. The next synchronisation merges the next one.
    /// </summary>
    /// <param name="rowId">The other row.</param>
    /// <param name="report">Of this device, to the player's own row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    private static void MergeRow(string rowId, DeviceReport report, bool isFirstSync)
    {
        var fullReport = report with
        {
            NewRow = ErasureRequest.IsDue ? null : ProfileValues.FirstRow(),
            Updates = ProfileValues.CollectUpdates(),
        };
        // When a player returns to a device that a guest has used, the guest's files are put into the archive.
        var isGuests = ArchiveFolders.Players.Any(one => one.PlayerId == rowId);
        ProfileExchange.Send(
            "join profiles",
            fullReport,
            answer =>
            {
                if (answer.IsDone && !HasMovedToThirdRow(answer.Value, rowId))
                    KnownRows.RemoveRowToMerge(rowId);
                ProfileAnswer.Take(answer, isFirstSync);
            },
            RepeatedRequest.MaxRetries,
            tables => MergeIfThere(tables, fullReport, rowId, isGuests)
        );
    }

    /// <summary>
    /// The player's own row had ended, and its heir is not the row that was to be merged: that one still waits.
    /// </summary>
    private static bool HasMovedToThirdRow(AccountAnswer? account, string rowToMerge) =>
        account is { FormerRow: not null } && account.Id != rowToMerge;

    /// <summary>Merges the other row with the player's. If there is none with this id, only theirs is
    /// synchronised.</summary>
    private static async Task<AccountAnswer?> MergeIfThere(
        ITables tables,
        DeviceReport report,
        string rowId,
        bool isGuests
    )
    {
        var isThere = await new AccountFinder(tables).Find(rowId).ConfigureAwait(false) is not null;
        var merged = isThere
            ? new AccountMerge(tables).Merge(report, rowId, isGuests)
            : new SocialAccountSync(tables).SyncAll(report);
        return await merged.ConfigureAwait(false);
    }
}
