using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes the prize of a ranked tournament. The cloud gives it to one device, once. What was asked for is stored before,
/// so that a game that is closed before the answer can still pay it at the next start.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>Settings key: a prize that was asked for and is not paid, as "player tournament prize".</summary>
    private const string NotedClaimKey = "TournamentClaim";

    public IReadOnlyList<RewardItem> Prizes => PrizesOf(Settings.GetText(PrizeKey));

    private static List<RewardItem> PrizesOf(string text) => [.. RewardTexts.Read(text).DistinctBy(one => one.Kind)];

    public void ClaimPrize(Action<CloudGateway.RequestStatus>? callback)
    {
        var id = TournamentId;
        if (id == 0 || !Settings.Has(PrizeKey))
        {
            callback?.Invoke(CloudGateway.RequestStatus.Failure);
            return;
        }

        Settings.SetText(
            Key(NotedClaimKey),
            string.Create(CultureInfo.InvariantCulture, $"{UserProfile.PlayerId} {id} {Settings.GetText(PrizeKey)}")
        );
        SendClaim(status =>
        {
            if (status == CloudGateway.RequestStatus.Success)
                PayNoted(id);
            else if (status == CloudGateway.RequestStatus.TakenElsewhere)
                OnClaimedElsewhere(id);
            callback?.Invoke(status);
        });
    }

    /// <summary>The player has asked for the prize here, but another device has been faster.</summary>
    private void OnClaimedElsewhere(int id)
    {
        // An earlier answer may have settled it.
        if (NotedClaim(id) is null)
            return;
        DeleteNotedClaim(id);
        if (TournamentId == id)
            EndWithPrizeElsewhere();
    }

    public void EndWithoutPrize(Action<CloudGateway.RequestStatus>? callback)
    {
        if (TournamentId == 0)
            return;
        SendClaim(status => callback?.Invoke(status));
        OnSettled();
        ResetTournament();
    }

    /// <summary>
    /// The prize that whoever plays has asked for; null if they have not. They may have another id by now.
    /// </summary>
    private string? NotedClaim(int id)
    {
        if (Settings.GetText(Key(NotedClaimKey)).Split(' ', 3) is not [var player, var tournament, var prize])
            return null;
        return tournament.ToIntOrDefault(0) == id && KnownRows.Current.Has(player) ? prize : null;
    }

    /// <summary>Pays the prize that was asked for. However many answers come, it is paid once.</summary>
    /// <returns>False if there was nothing to pay.</returns>
    private bool PayNoted(int id)
    {
        if (NotedClaim(id) is not { } prize)
            return false;
        Settings.Delete(Key(NotedClaimKey));
        UserProfile.Instance.GiveRewards(PrizesOf(prize));
        OnSettled();
        if (TournamentId == id)
            ResetTournament();
        return true;
    }

    /// <summary>
    /// The cloud says that the prize is taken: by the last session, which could not pay it any more, or by another
    /// device.
    /// </summary>
    private void SettleTakenPrize()
    {
        var isPaidNow = PayNoted(TournamentId);
        if (isPaidNow)
            OnPaidLate();
        else
            EndWithPrizeElsewhere();
    }

    private void EndWithPrizeElsewhere()
    {
        OnTakenElsewhere();
        ResetTournament();
    }

    /// <summary>Another device has been faster: what was asked for here must not be paid as well.</summary>
    private void DeleteNotedClaim(int id)
    {
        if (NotedClaim(id) is not null)
            Settings.Delete(Key(NotedClaimKey));
    }
}
