using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the prize of the player's place in a tournament. Each place pays once, on the device that asks
/// first.
/// </summary>
/// <param name="table">That of the leagues' places or that of the ghosts'.</param>
/// <param name="tournamentId">The tournament.</param>
/// <param name="device">The name of this device, which the place gets with the claim.</param>
/// <param name="isSaved">This device has stored that the player has asked for the prize.</param>
/// <param name="callback">Told whether this device may pay the prize. If another device has,
/// <see cref="RequestStatus.TakenElsewhere"/>.</param>
internal sealed class PrizeClaim(
    string table,
    int tournamentId,
    string device,
    Task<bool> isSaved,
    Action<RequestStatus> callback
)
{
    private enum Result
    {
        /// <summary>This device may pay the prize.</summary>
        Claimed,

        /// <summary>
        /// Two accounts of the player have become one, and the place has moved to the id of the other. It has to be
        /// claimed again there.
        /// </summary>
        PlaceMoved,
    }

    private readonly string player = UserProfile.PlayerId;

    private readonly Row place = TournamentTables.PlaceKeyOf(tournamentId);

    internal static void Claim(string table, int tournamentId, Action<RequestStatus> callback)
    {
        if (!CloudAccess.IsAvailable)
        {
            CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        // Comes first, for a device that gets its name only now stores it.
        var device = NameThisDevice();
        var isSaved = PlayerFiles.Current.WhenSaved();
        new PrizeClaim(table, tournamentId, device, isSaved, callback).Send();
    }

    /// <summary>The name by which this device counts the player's coins. If it has none yet, it gets one.</summary>
    internal static string NameThisDevice() => CoinLedger.Current.CountChanges().Device;

    private void Send() => Online.Ask("take a prize", ClaimOnceSaved, TakeAnswer, isWrite: true);

    private void TakeAnswer(Answer<Result> answer)
    {
        if (answer is { IsDone: true, Value: Result.PlaceMoved })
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

    // ---- Beside the game ----

    /// <summary>If the game were closed before the claim is stored here, nobody would pay the prize.</summary>
    private async Task<Result> ClaimOnceSaved(Services services)
    {
        if (!await isSaved.ConfigureAwait(false))
            throw new NotDoneException(Outcome.Refused, "the claim could not be saved here");
        return await TryClaim(services.Tables).ConfigureAwait(false);
    }

    /// <summary>
    /// Marks the prize as taken by this device. Throws <see cref="Outcome.ConditionFailed"/> if another device has been
    /// faster.
    /// </summary>
    private async Task<Result> TryClaim(ITables tables)
    {
        const string isTaken = SlotPlaceRow.PrizeTakenColumn,
            claimer = nameof(SlotPlaceRow.ClaimedBy);
        Change[] changes = [Change.Set(isTaken, 1), Change.Set(claimer, device)];
        Test[] conditions = [.. CloudRow.MustExist(place), new Test(isTaken, Comparison.Is, 0)];
        try
        {
            await tables.Update(table, place, changes, conditions).ConfigureAwait(false);
            return Result.Claimed;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            var row = await tables.Load(table, place).ConfigureAwait(false);
            // This device has asked before, and the answer got lost.
            if (row?.Text(claimer) == device)
                return Result.Claimed;
            if (row is null && await MergedAccount.HasEnded(tables, player).ConfigureAwait(false))
                return Result.PlaceMoved;
            throw;
        }
    }
}
