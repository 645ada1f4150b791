namespace Pelloria.Game;

/// <summary>
/// Makes the player's row in the cloud, and brings it up to date. <see cref="ProfileExchange"/> sends it, and
/// <see cref="ProfileValues"/> says what is written there.
/// </summary>
internal static class ProfileUpload
{
    /// <summary>
    /// Makes the player's row, as the cloud has answered that there is none, and goes on with their levels.
    /// </summary>
    internal static void MakeRow()
    {
        // Once a player's data is to be erased, a new row would outlive it.
        if (ErasureRequest.IsDue || !ProfileExchange.CanSend || CloudAccess.WaitsForSession(MakeRow))
            return;
        CloudOffer.Own.SetNoDate();
        var report = ProfileExchange.CountAndReport() with
        {
            NewRow = ProfileValues.FirstRow(),
            Updates = ProfileValues.CollectUpdates(),
        };
        ProfileExchange.Send("make profile", report, answer =>
        {
            if (answer.IsDone)
                LevelDownload.Sync();
        });
    }

    /// <summary>Brings the player's row up to date.</summary>
    /// <param name="callback">Hears whether it has worked. Not called if the row had to be made first.</param>
    /// <param name="opensNextLevel">The next level is about to be opened, and the row is to count it already.</param>
    internal static void Update(Action<RequestStatus>? callback = null, bool opensNextLevel = false)
    {
        CloudGateway.Instance.Note("UpdateProfile");
        if (!ProfileExchange.CanSend)
        {
            UnsentProgress.NoteProfileFailed();
            callback?.Invoke(RequestStatus.Failure);
            return;
        }

        // If the last save failed, this one gets more tries.
        var retries = UnsentProgress.IsProfileUnsent ? RepeatedRequest.MaxRetries : 0;
        if (CloudAccess.WaitsForSession(() => Update(callback, opensNextLevel)))
            return;

        var report = ProfileExchange.CountAndReport() with { Updates = ProfileValues.CollectUpdates(opensNextLevel) };
        ProfileExchange.Send("save profile", report, TakeAnswer, retries);

        void TakeAnswer(Answer<AccountAnswer?> answer)
        {
            if (answer.IsDone)
                UnsentProgress.NoteProfileArrived();
            else
                UnsentProgress.NoteProfileFailed();
            // An answer without a row: the cloud has none yet.
            var hasNoRow = answer.IsDone && answer.Value is null;
            if (hasNoRow)
            {
                MakeRow();
                return;
            }

            if (answer.Value is { } account)
                FollowUpdate(account);
            callback?.Invoke(answer.IsDone ? RequestStatus.Success : RequestStatus.Failure);
        }
    }

    private static void FollowUpdate(AccountAnswer account)
    {
        ProfileExchange.NoteRowWritten();
        OwnLevels.FetchNamedIn(account.Row);
        PayingPlayerUpload.SendIfPaying();
        // The player has another row now, of which only the coins have come.
        if (account.FormerRow is not null)
            ProfileSync.Begin();
    }
}
