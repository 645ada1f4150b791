using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the prize of the player's place in a tournament. Each place pays once, on the device that asks
/// first. <see cref="PrizeMark"/> sees to that in the cloud.
/// </summary>
/// <param name="table">That of the leagues' places or that of the ghosts'.</param>
/// <param name="callback">Told whether this device may pay the prize. If another device has,
/// <see cref="RequestStatus.TakenElsewhere"/>.</param>
internal sealed class PrizeClaim(string table, int tournamentId, Action<RequestStatus> callback)
{
    /// <summary>The id by which the player is known as the claim is sent.</summary>
    private readonly string player = UserProfile.PlayerId;

    internal static void Claim(string table, int tournamentId, Action<RequestStatus> callback)
    {
        if (CloudAccess.IsAvailable)
            new PrizeClaim(table, tournamentId, callback).Send();
        else
            CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
    }

    /// <summary>The name by which this device counts the player's coins. If it has none yet, it gets one.</summary>
    internal static string NameThisDevice() => CoinLedger.Current.CountChanges().Device;

    private void Send()
    {
        // The name comes first: a device that gets one only now stores it with the claim.
        var mark = new PrizeMark(table, TournamentTables.PlaceKeyOf(tournamentId), NameThisDevice(), player);
        var isSaved = PlayerFiles.Current.WhenSaved();
        Online.Ask("take a prize", MarkOnceSaved, TakeAnswer, isWrite: true);

        // If the game were closed before the claim is stored here, nobody would pay the prize.
        async Task<PrizeMark.Result> MarkOnceSaved(Services services)
        {
            if (!await isSaved.ConfigureAwait(false))
                throw new NotDoneException(Outcome.Refused, "the claim could not be saved here");
            return await mark.Write(services.Tables).ConfigureAwait(false);
        }
    }

    private void TakeAnswer(Answer<PrizeMark.Result> answer)
    {
        if (answer is { IsDone: true, Value: PrizeMark.Result.PlaceMoved })
            MergedAccount.SwitchFrom(player, ClaimUnderNewId);
        else if (answer.Outcome == Outcome.ConditionFailed)
            callback(RequestStatus.TakenElsewhere);
        else
            callback(answer.Outcome.ToStatus());
    }

    private void ClaimUnderNewId(bool hasSwitched)
    {
        if (hasSwitched)
            Claim(table, tournamentId, callback);
        else
            callback(RequestStatus.Failure);
    }
}
