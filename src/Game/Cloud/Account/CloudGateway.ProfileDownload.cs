using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins a synchronisation: brings this device and the player's row in the cloud together, and goes on with their
/// levels. <c>CloudGateway.ProfileAdoption</c> takes over what the row says.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// Settings key: 1 while the first account of this device takes over a guest's progress, and 2 after that.
    /// </summary>
    private const string FirstAccountKey = "IsDefaultLogin";

    private static bool IsFirstAccountTakingOver => Settings.GetInt(FirstAccountKey) == 1;

    private static void NoteFirstAccountTakesOver() => Settings.SetInt(FirstAccountKey, 1);

    private static void NoteFirstAccountHasTakenOver() => Settings.SetInt(FirstAccountKey, 2);

    /// <summary>Begins a synchronisation: first the player's row, then their levels.</summary>
    /// <param name="playerId">The player's own row, or another one that belongs to them too. Empty if their id is not
    /// known yet.</param>
    public void BeginSync(string playerId)
    {
        // Without a network it is still due.
        RequireSync();
        if (!CanSendCoins || WaitsForUser(() => BeginSync(playerId)))
            return;
        if (playerId.Length > 0)
            BeginWithRow(playerId);
        else if (!WaitsForId(() => BeginWithRow(UserProfile.PlayerId)))
            BeginWithRow(UserProfile.PlayerId);
    }

    private void BeginWithRow(string rowId)
    {
        PrepareLocalLevels();
        // A row that still waits to become one with the player's comes first.
        var isOwnRow = rowId == UserProfile.PlayerId;
        FetchProfile(isOwnRow && KnownRows.Current.Joining is [var rowToJoin, ..] ? rowToJoin : rowId);
    }

    /// <summary>Brings this device and the player's row together.</summary>
    /// <param name="rowId">The player's own row. Another one becomes one with it.</param>
    private void FetchProfile(string rowId)
    {
        var isFirstSync = handover.AwaitsFirstSync;
        var report = ReportForSync(isFirstSync);
        if (rowId == UserProfile.PlayerId)
            SyncOwnRow(report, isFirstSync);
        // Somebody who has played here without an account turns out to have one.
        else if (!WaitsForId(() => FetchProfile(rowId)))
            JoinProfiles(report, rowId, isFirstSync);
    }

    private DeviceReport ReportForSync(bool isFirstSync) =>
        CountAndReport() with
        {
            // Whoever is new on this device has been given the coins of their row.
            DropsFirstCoins = isFirstSync && !handover.HasReturned,
            HasReturned = handover.HasReturned,
            SocialId = SocialId,
            Inherited = KnownRows.Current.Inherited,
        };

    private void SyncOwnRow(DeviceReport report, bool isFirstSync) =>
        Exchange(
            "load profile",
            report,
            rows => rows.SyncAll(report),
            answer => TakeProfile(answer, isFirstSync),
            MaxRetries
        );

    /// <summary>Makes another row of the player one with their own.</summary>
    /// <param name="report">Of this device, to the player's own row.</param>
    /// <param name="rowId">The other row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    private void JoinProfiles(DeviceReport report, string rowId, bool isFirstSync)
    {
        report = report with { NewRow = ErasureRequest.IsDue ? null : FirstProfileRow(), Updates = TakeUpdates() };
        // If a player has returned to a device that a guest used, the guest's files now lie beside those of other
        // players.
        var isGuests = PlayerArchive.Players.Any(one => one.PlayerId == rowId);
        Exchange(
            "join profiles",
            report,
            Join,
            answer =>
            {
                // If the player's own row has ended, they have the id of the one that goes on by now. If that is a
                // third row, this one still waits.
                var hasFollowedThird = answer.Value?.OwnEnded is not null && rowId != UserProfile.PlayerId;
                if (answer.IsDone && !hasFollowedThird)
                    KnownRows.ForgetJoining(rowId);
                TakeProfile(answer, isFirstSync);
            },
            MaxRetries
        );

        async Task<AccountAnswer?> Join(AccountRows rows)
        {
            var isThere = await rows.Find(rowId).ConfigureAwait(false) is not null;
            return await (isThere ? rows.Join(report, rowId, isGuests) : rows.SyncAll(report)).ConfigureAwait(false);
        }
    }

    /// <summary>
    /// The player's row has answered. Makes one if there is none; otherwise takes what it says, and goes on with the
    /// levels.
    /// </summary>
    /// <param name="answer">The row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    private void TakeProfile(Answer<AccountAnswer?> answer, bool isFirstSync)
    {
        if (!answer.IsDone)
            return;

        // Before UploadPendingChanges, which would write the guest's name into the account's row.
        var isFirstAccount = IsFirstAccountTakingOver;
        var hasGuestsRowEnded = isFirstAccount && answer.Value?.OwnEnded is not null;
        if (hasGuestsRowEnded)
            ForgetGuestName();

        UploadPendingChanges(answer.Value?.Row);
        ErasureWatch.FollowList();
        if (isFirstSync)
            EndOfferOfLastPlayer();
        if (answer.Value is not { } account)
        {
            InsertProfile();
            return;
        }

        if (isFirstAccount)
            NoteFirstAccountHasTakenOver();
        TakeValues(account, isFirstSync);
        TellCoinsFetched();
        SyncLevels();
    }
}
