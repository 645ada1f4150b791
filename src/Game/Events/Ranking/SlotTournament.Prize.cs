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
            if (status == RequestStatus.Success)
                TryPayClaim(id);
            else if (status == RequestStatus.TakenElsewhere && UnpaidClaim.Remove(id) is not null)
                EndAfterOtherDevice(id);
            callback?.Invoke(status);
        });
    }

    /// <summary>Pays the prize that was asked for. However many answers come, it is paid once.</summary>
    /// <returns>False if there was nothing to pay.</returns>
    private bool TryPayClaim(int id)
    {
        if (UnpaidClaim.Remove(id) is not { } prize)
            return false;
        RewardGiver.Give(PrizesOf(prize));
        EndHere(id);
        return true;
    }

    public void EndWithoutPrize()
    {
        if (TournamentId == 0)
            return;
        // It makes no difference here whether this reaches the cloud.
        Cloud.ClaimPrize(TournamentId, _ => { });
        EndHere(TournamentId);
    }

    /// <summary>The tournament is settled on this device.</summary>
    private void EndHere(int id)
    {
        OnSettled(id);
        if (TournamentId == id)
            ResetTournament();
    }

    // ---- The prize is taken already ----

    /// <summary>
    /// As the game starts, the cloud says that the prize is taken: by the last session, which could not pay it any
    /// more, or by another device.
    /// </summary>
    private void SettleTakenPrize()
    {
        var id = TournamentId;
        if (TryPayClaim(id))
            OnPaidAfterRestart();
        else
            EndAfterOtherDevice(id);
    }

    private void EndAfterOtherDevice(int id)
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
