using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes the prize of a ranked tournament. The cloud gives it to one device, once. If the game is closed before the
/// cloud answers, the next session pays what was asked for. <see cref="ClaimPrize"/> is called by the window
/// with the prize, <see cref="SettleTakenPrize"/> if the cloud says that the prize is taken already, and
/// <see cref="EndWithoutPrize"/> for players who have won nothing.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private UnpaidClaim Claim => field ??= new UnpaidClaim(Prefix + "TournamentClaim");

    public IReadOnlyList<RewardItem> Prizes => PrizesOf(Result.StoredPrize);

    private static List<RewardItem> PrizesOf(string text) => [.. RewardTexts.Read(text).DistinctBy(one => one.Kind)];

    public void ClaimPrize(Action<RequestStatus>? callback)
    {
        var id = TournamentId;
        if (id == 0 || !Result.IsPrizeStored)
        {
            callback?.Invoke(RequestStatus.Failure);
            return;
        }

        Claim.Store(id, Result.StoredPrize);
        SendClaim(status =>
        {
            if (status == RequestStatus.Success)
                TryPayClaim(id);
            else if (status == RequestStatus.TakenElsewhere)
                OnOtherDeviceFaster(id);
            callback?.Invoke(status);
        });
    }

    /// <summary>Pays the prize that was asked for. However many answers come, it is paid once.</summary>
    /// <returns>False if there was nothing to pay.</returns>
    private bool TryPayClaim(int id)
    {
        if (Claim.PrizeOf(id) is not { } prize)
            return false;
        Claim.TryDelete(id);
        RewardGiver.Give(PrizesOf(prize));
        OnSettled();
        if (TournamentId == id)
            ResetTournament();
        return true;
    }

    /// <summary>The player has asked for the prize here, but another device had it already.</summary>
    private void OnOtherDeviceFaster(int id)
    {
        // An earlier answer may have settled it.
        var wasClaimOpen = Claim.TryDelete(id);
        if (wasClaimOpen && TournamentId == id)
            EndWithPrizeElsewhere();
    }

    /// <summary>
    /// The cloud says that the prize is taken: by the last session, which could not pay it any more, or by another
    /// device.
    /// </summary>
    private void SettleTakenPrize()
    {
        var isPaidNow = TryPayClaim(TournamentId);
        if (isPaidNow)
            OnPaidAfterRestart();
        else
            EndWithPrizeElsewhere();
    }

    private void EndWithPrizeElsewhere()
    {
        OnTakenElsewhere();
        ResetTournament();
    }

    public void EndWithoutPrize()
    {
        if (TournamentId == 0)
            return;
        // It makes no difference here whether this reaches the cloud.
        SendClaim(_ => { });
        OnSettled();
        ResetTournament();
    }

    // ---- What each kind may add ----

    /// <summary>The player has settled this tournament here, and its row may still be on the way.</summary>
    protected virtual bool IsSettled => false;

    /// <summary>The player has taken the prize, or seen that there is none.</summary>
    protected virtual void OnSettled() { }

    /// <summary>Another device has paid the prize, and told the news.</summary>
    protected virtual void OnTakenElsewhere() { }

    /// <summary>
    /// The last session had asked for the prize, and this one pays it. The window that would have told the news is
    /// gone.
    /// </summary>
    protected virtual void OnPaidAfterRestart() { }
}
