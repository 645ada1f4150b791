using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Begins a synchronisation: brings this device and the player's row in the cloud together, and goes on with their
/// levels. <see cref="ProfileAdoption"/> takes over what the row says.
/// </summary>
public static class ProfileSync
{
    /// <summary>Begins a synchronisation: first the player's row, then their levels.</summary>
    /// <param name="playerId">The player's own row, or another one that belongs to them too. Empty if their id is not
    /// known yet.</param>
    public static void Begin(string playerId)
    {
        // Without a network it is still due.
        SyncState.Require();
        if (!ProfileExchange.CanSend || CloudAccess.WaitsForUser(() => Begin(playerId)))
            return;
        if (playerId.Length > 0)
            BeginWithRow(playerId);
        else if (!PlayerIdentity.WaitsForId(() => BeginWithRow(UserProfile.PlayerId)))
            BeginWithRow(UserProfile.PlayerId);
    }

    private static void BeginWithRow(string rowId)
    {
        LevelRecordIds.Update();
        // A row that still waits to become one with the player's comes first.
        var isOwnRow = rowId == UserProfile.PlayerId;
        SyncRow(isOwnRow && KnownRows.Current.ToMerge is [var rowToJoin, ..] ? rowToJoin : rowId);
    }

    /// <summary>Brings this device and the player's row together.</summary>
    /// <param name="rowId">The player's own row. Another one becomes one with it.</param>
    private static void SyncRow(string rowId)
    {
        var isFirstSync = DeviceHandover.AwaitsFirstSync;
        var report = MakeReport(isFirstSync);
        if (rowId == UserProfile.PlayerId)
            SyncOwnRow(report, isFirstSync);
        // Somebody who has played here without an account turns out to have one.
        else if (!PlayerIdentity.WaitsForId(() => SyncRow(rowId)))
            JoinRow(report, rowId, isFirstSync);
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
            tables => new SocialAccountSync(tables).SyncAll(report),
            answer => ProfileAnswer.Take(answer, isFirstSync),
            RepeatedRequest.MaxRetries
        );

    /// <summary>Makes another row of the player one with their own.</summary>
    /// <param name="report">Of this device, to the player's own row.</param>
    /// <param name="rowId">The other row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    private static void JoinRow(DeviceReport report, string rowId, bool isFirstSync)
    {
        report = report with
        {
            NewRow = ErasureRequest.IsDue ? null : ProfileValues.FirstRow(),
            Updates = ProfileValues.TakeUpdates(),
        };
        // If a player has returned to a device that a guest used, the guest's files now lie beside those of other
        // players.
        var isGuests = ArchiveFolders.Players.Any(one => one.PlayerId == rowId);
        ProfileExchange.Send(
            "join profiles",
            report,
            Join,
            answer =>
            {
                // If the player's own row has ended, they have the id of the one that goes on by now. If that is a
                // third row, this one still waits.
                var hasFollowedThird = answer.Value?.FormerRow is not null && rowId != UserProfile.PlayerId;
                if (answer.IsDone && !hasFollowedThird)
                    KnownRows.RemoveToMerge(rowId);
                ProfileAnswer.Take(answer, isFirstSync);
            },
            RepeatedRequest.MaxRetries
        );

        async Task<AccountAnswer?> Join(ITables tables)
        {
            var isThere = await new AccountFinder(tables).Find(rowId).ConfigureAwait(false) is not null;
            var joined = isThere
                ? new AccountMerge(tables).Merge(report, rowId, isGuests)
                : new SocialAccountSync(tables).SyncAll(report);
            return await joined.ConfigureAwait(false);
        }
    }
}
