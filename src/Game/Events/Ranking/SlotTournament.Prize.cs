using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Settles a ranked tournament that is over, in one of three ways: this device pays the prize, there is none, or
/// another device has paid it. Then the tournament is forgotten. The cloud gives each prize to one device, once. A
/// claim is stored until the cloud answers, so that the next session can still pay it if the game is closed before.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private UnpaidClaim UnpaidClaim => field ??= new UnpaidClaim(Names.SettingsPrefix + "TournamentClaim");

    // ---- What windows show of the prize ----

    public void RequestPrize(int rank) => Cloud.RequestPrize(rank);

    public IReadOnlyList<RewardItem> Prizes => PrizesOf(Result.StoredPrize);

    private static List<RewardItem> PrizesOf(string text) => [.. RewardTexts.Read(text).DistinctBy(one => one.Kind)];

    // ---- The player takes the prize, or sees that there is none ----

    public void ClaimPrize(Action<RequestStatus>? callback)
    {
        var id = TournamentId;
        if (id == 0 || !Result.IsPrizeStored)
        {
            callback?.Invoke(RequestStatus.Failure);
            return;
        }

        UnpaidClaim.Store(id, Result.StoredPrize);
        Cloud.ClaimPrize(id, status =>
        {
            // Two taps bring two answers. The first one removes the stored claim, so the second settles nothing.
            if (status == RequestStatus.Success)
                TryPayClaim(id);
            else if (status == RequestStatus.TakenElsewhere && UnpaidClaim.Remove(id) is not null)
                SettleElsewhere(id);
            callback?.Invoke(status);
        });
    }

    /// <returns>False if there is no claim to pay, or it has been paid already.</returns>
    private bool TryPayClaim(int id)
    {
        if (UnpaidClaim.Remove(id) is not { } prize)
            return false;
        RewardGiver.Give(PrizesOf(prize));
        SettleHere(id);
        return true;
    }

    public void EndWithoutPrize()
    {
        if (TournamentId == 0)
            return;
        // It makes no difference here whether this reaches the cloud.
        Cloud.ClaimPrize(TournamentId, _ => { });
        SettleHere(TournamentId);
    }

    /// <summary>The prize is paid here, or there is none.</summary>
    private void SettleHere(int id)
    {
        OnSettled(id);
        if (TournamentId == id)
            ResetTournament();
    }

    // ---- The prize is taken already ----

    /// <summary>
    /// The cloud says that the prize is taken already. If this device has asked for it, but not paid it yet, it pays
    /// now.
    /// </summary>
    private void SettleTakenPrize()
    {
        var id = TournamentId;
        if (TryPayClaim(id))
            OnPaidAfterRestart();
        else
            SettleElsewhere(id);
    }

    /// <summary>Another device has paid the prize.</summary>
    private void SettleElsewhere(int id)
    {
        if (TournamentId != id)
            return;
        OnPrizeClaimedElsewhere();
        ResetTournament();
    }

    // ---- What each kind may add ----

    /// <summary>The player has taken the prize here, or seen that there is none.</summary>
    protected virtual void OnSettled(int tournamentId) { }

    /// <summary>Called after <see cref="OnSettled"/> if no window is there that would tell the news.</summary>
    protected virtual void OnPaidAfterRestart() { }

    /// <summary>Another device has paid the prize, and told the news. This comes instead of the others.</summary>
    protected virtual void OnPrizeClaimedElsewhere() { }
}
