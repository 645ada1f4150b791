using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Settles a ranked tournament that is over: the player claims their prize, or sees that there is none, and then the
/// tournament is forgotten. The cloud gives each prize to one device, once. A claim is stored until the cloud answers,
/// so that the next session can still pay it if the game is closed before.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private UnpaidClaim UnpaidClaim => field ??= new UnpaidClaim(Names.SettingsPrefix + "TournamentClaim");

    public IReadOnlyList<RewardItem> Prizes => PrizesOf(Result.StoredPrize);

    private static List<RewardItem> PrizesOf(string text) => [.. RewardTexts.Read(text).DistinctBy(one => one.Kind)];

    // ---- The player has seen the result ----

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
            else if (status == RequestStatus.TakenElsewhere && UnpaidClaim.TakeOut(id) is not null)
                EndWithPrizeElsewhere(id);
            callback?.Invoke(status);
        });
    }

    public void EndWithoutPrize()
    {
        if (TournamentId == 0)
            return;
        // It makes no difference here whether this reaches the cloud.
        Cloud.ClaimPrize(TournamentId, _ => { });
        End(TournamentId);
    }

    // ---- Found when the game starts ----

    /// <summary>
    /// The cloud says that the prize is taken: by the last session, which could not pay it any more, or by another
    /// device.
    /// </summary>
    private void SettleTakenPrize()
    {
        var id = TournamentId;
        if (TryPayClaim(id))
            OnPaidAfterRestart();
        else
            EndWithPrizeElsewhere(id);
    }

    // ---- The end ----

    /// <summary>Pays the prize that was asked for. However many answers come, it is paid once.</summary>
    /// <returns>False if there was nothing to pay.</returns>
    private bool TryPayClaim(int id)
    {
        if (UnpaidClaim.TakeOut(id) is not { } prize)
            return false;
        RewardGiver.Give(PrizesOf(prize));
        End(id);
        return true;
    }

    private void End(int id)
    {
        OnSettled(id);
        if (TournamentId == id)
            ResetTournament();
    }

    private void EndWithPrizeElsewhere(int id)
    {
        if (TournamentId != id)
            return;
        OnTakenElsewhere();
        ResetTournament();
    }

    // ---- What each kind may add ----

    /// <summary>The player has taken the prize here, or seen that there is none.</summary>
    protected virtual void OnSettled(int tournamentId) { }

    /// <summary>Called after <see cref="OnSettled"/> if no window is there that would tell the news.</summary>
    protected virtual void OnPaidAfterRestart() { }

    /// <summary>Another device has paid the prize, and told the news.</summary>
    protected virtual void OnTakenElsewhere() { }
}
