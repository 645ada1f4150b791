namespace Pelloria.Game;

/// <summary>
/// Goes on with a synchronisation when the player's row has answered: takes over what it says, or makes a row if there
/// is none, and then has the levels fetched.
/// </summary>
internal static class ProfileAnswer
{
    /// <param name="answer">Without a value if the player has no row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    internal static void Handle(Answer<AccountSyncResult?> answer, bool isFirstSync)
    {
        if (!answer.IsDone)
            return;

        // First, for ProfileAdoption reads the row as it will be after these changes.
        SendPendingChanges(answer.Value);
        ErasureWatch.SyncDeadline();

        if (answer.Value is { } account)
            ApplyRow(account, isFirstSync);
        else
            ProfileUpload.MakeRow();
    }

    private static void SendPendingChanges(AccountSyncResult? account)
    {
        // The guest who played here has become the player of an account, which has a name of its own.
        var hasGuestsRowEnded = FirstAccount.IsTakingOver && account is { HasMovedToHeir: true };
        if (hasGuestsRowEnded)
            PendingChanges.RemoveGuestName();
        if (account is not null)
            FirstAccount.EndTakeover();
        PendingUpload.SendAll(account?.Row);
    }

    private static void ApplyRow(AccountSyncResult account, bool isFirstSync)
    {
        // Whoever has played here before has their own files again, and is not new.
        ProfileAdoption.Apply(account, isNewHere: isFirstSync && !DeviceHandover.HasReturned);
        CoinDownload.NotifyFetched();
        LevelDownload.Sync();
    }
}
