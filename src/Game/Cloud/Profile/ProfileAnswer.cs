namespace Pelloria.Game;

/// <summary>
/// Follows the player's row after a synchronisation has fetched it: takes over what it says, and goes on with the
/// levels.
/// </summary>
internal static class ProfileAnswer
{
    /// <summary>
    /// The player's row has answered. Makes one if there is none; otherwise takes what it says, and goes on with the
    /// levels.
    /// </summary>
    /// <param name="answer">The row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    internal static void Take(Answer<AccountAnswer?> answer, bool isFirstSync)
    {
        if (!answer.IsDone)
            return;

        // Before the pending changes are uploaded, which would write the guest's name into the account's row.
        var isFirstAccount = FirstAccount.IsTakingOver;
        var hasGuestsRowEnded = isFirstAccount && answer.Value?.FormerRow is not null;
        if (hasGuestsRowEnded)
            PendingChanges.ForgetGuestName();

        PendingUpload.SendAll(answer.Value?.Row);
        ErasureWatch.FollowList();
        if (isFirstSync)
            OfferPhases.EndOfferOfLastPlayer();
        if (answer.Value is not { } account)
        {
            ProfileUpload.Insert();
            return;
        }

        if (isFirstAccount)
            FirstAccount.NoteHasTakenOver();
        ProfileAdoption.Take(account, isFirstSync);
        CoinDownload.TellFetched();
        LevelDownload.Sync();
    }
}
