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
    internal static string EnsureDeviceName() => CoinSync.Current.CountChanges().Device;

    private void Send()
    {
        // The name may be new, and has to be saved together with the claim: so it comes first.
        var device = EnsureDeviceName();
        var saving = PlayerFiles.Current.WhenSaved();
        var mark = new PrizeMark(table, TournamentTables.PlaceKeyOf(tournamentId), device, player);
        Online.Send(
            "take a prize",
            services => MarkOnceSaved(mark, saving, services.Tables),
            HandleAnswer,
            isWrite: true
        );
    }

    /// <summary>
    /// The cloud hears of the claim when this device has saved it. If the game were closed before, nobody would pay the
    /// prize.
    /// </summary>
    private static async Task<PrizeMark.Result> MarkOnceSaved(PrizeMark mark, Task<bool> saving, ITables tables)
    {
        var isSaved = await saving.ConfigureAwait(false);
        if (!isSaved)
            throw new RequestFailedException(Outcome.Refused, "the claim could not be saved here");
        return await mark.Write(tables).ConfigureAwait(false);
    }

    private void HandleAnswer(Answer<PrizeMark.Result> answer)
    {
        var hasPlaceMoved = answer is { IsDone: true, Value: PrizeMark.Result.PlaceMoved };
        if (hasPlaceMoved)
            MergedAccount.SwitchFrom(player, ClaimUnderNewId);
        else if (answer.Outcome == Outcome.ConditionFailed)
            callback(RequestStatus.TakenElsewhere);
        else
            callback(answer.Outcome.ToStatus());
    }

    /// <summary>The player's place goes on under another id, which this device takes over first.</summary>
    private void ClaimUnderNewId(bool hasSwitched)
    {
        if (hasSwitched)
            Claim(table, tournamentId, callback);
        else
            callback(RequestStatus.Failure);
    }
}
