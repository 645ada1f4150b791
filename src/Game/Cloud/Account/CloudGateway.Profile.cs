using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes the player's row in the cloud, and brings it up to date. <c>CloudGateway.ProfileExchange</c> sends it, and
/// <c>CloudGateway.ProfileValues</c> says what is written there.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Makes the player's row, for which the cloud was asked in vain.</summary>
    private void InsertProfile()
    {
        // Once a player's data is to be erased, a new row would outlive it.
        if (ErasureRequest.IsDue || !CanSendCoins || WaitsForUser(InsertProfile))
            return;
        OwnOffer.SetNoDate();
        var report = CountAndReport() with { NewRow = FirstProfileRow(), Updates = TakeUpdates() };
        SyncProfile("make profile", report, answer =>
        {
            if (answer.IsDone)
                SyncLevels();
        });
    }

    /// <summary>Brings the player's row up to date.</summary>
    /// <param name="endsWait">The answer takes away the waiting sign that was begun under this method's name.</param>
    /// <param name="callback">Not told if the row had to be made.</param>
    /// <param name="opensNextLevel">The next level is about to be opened: the row counts it already.</param>
    public void UpdateProfile(
        bool endsWait = false,
        Action<RequestStatus>? callback = null,
        bool opensNextLevel = false
    )
    {
        Note(nameof(UpdateProfile));
        if (!CanSendCoins)
        {
            unsent.NoteProfile(hasArrived: false);
            callback?.Invoke(RequestStatus.Failure);
            return;
        }

        // If the last save failed, this one gets more tries.
        var retries = unsent.IsProfileUnsent ? MaxRetries : 0;
        if (WaitsForUser(() => UpdateProfile(endsWait, callback, opensNextLevel)))
            return;

        var report = CountAndReport() with { Updates = TakeUpdates(opensNextLevel) };
        SyncProfile("save profile", report, TakeAnswer, retries);

        void TakeAnswer(Answer<AccountAnswer?> answer)
        {
            unsent.NoteProfile(answer.IsDone);
            var hasNoRow = answer.IsDone && answer.Value is null;
            if (hasNoRow)
            {
                InsertProfile();
                return;
            }

            if (endsWait)
                EndWait(nameof(UpdateProfile));
            if (answer.Value is { } account)
                FollowUpdatedProfile(account);
            callback?.Invoke(answer.IsDone ? RequestStatus.Success : RequestStatus.Failure);
        }
    }

    private void FollowUpdatedProfile(AccountAnswer account)
    {
        hasGrantedCoins = false;
        FetchOwnLevels(account.Row);
        UpdatePayingPlayer();
        // The row that goes on knows more than its coins.
        if (account.OwnEnded is not null)
            BeginSync(UserProfile.PlayerId);
    }

    /// <summary>
    /// Takes the coins that the player's row has, before some are spent: another device may have won more.
    /// </summary>
    public void FetchCoins()
    {
        if (!CanSendCoins || WaitsForUser(FetchCoins))
            return;
        SyncProfile("load coins", CountAndReport() with { DropsFirstCoins = true }, answer =>
        {
            if (answer.Value is not null)
                TellCoinsFetched();
        });
    }
}
