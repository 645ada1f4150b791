namespace Pelloria.Game;

/// <summary>
/// Begins a synchronisation of this device with the player's account in the cloud: first their row is read and written,
/// then <see cref="ProfileAnswer"/> takes over what it says, and goes on with the levels.
/// </summary>
public static class ProfileSync
{
    public static void Begin()
    {
        // If it cannot begin now, it stays due. A session or an id that it waits for calls this again.
        SyncState.MarkPending();
        if (
            !ProfileExchange.CanSend
            || CloudAccess.DeferUntilSessionOpens(Begin)
            || PlayerIdentity.DeferUntilIdKnown(Begin)
        )
            return;

        LevelRecordIds.Update();
        var isFirstSync = DeviceHandover.AwaitsFirstSync;
        var report = MakeReport(isFirstSync);

        // If other rows are known to be the player's, each synchronisation merges one of them. Usually none is, and
        // only the cloud may know one, by the social account.
        if (KnownRows.Current.ToMerge is [var otherRow, ..])
            ProfileMerge.Begin(otherRow, report, TakeAnswer);
        else
            ProfileExchange.Synchronise(
                "load profile",
                report,
                tables => new SocialAccountSync(tables).SyncAndMergeOne(report),
                TakeAnswer
            );

        void TakeAnswer(Answer<AccountSyncResult?> answer) => ProfileAnswer.Handle(answer, isFirstSync);
    }

    private static DeviceReport MakeReport(bool isFirstSync) =>
        ProfileExchange.CountAndReport() with
        {
            // Whoever is new on this device has the coins of their row already, and must not get them twice.
            DropsFirstCoins = isFirstSync && !DeviceHandover.HasReturned,
            SocialId = ProfileValues.SocialId,
            Inherited = KnownRows.Current.Inherited,
        };
}
