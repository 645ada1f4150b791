using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the prize of the player's place in a tournament. Each place pays once, on the device that asks
/// first.
/// </summary>
internal static class PrizeClaim
{
    private enum ClaimResult
    {
        /// <summary>This device may pay the prize.</summary>
        Claimed,

        /// <summary>
        /// The place now belongs to another id of the player, under which it has to be claimed again.
        /// </summary>
        PlaceMoved,
    }

    /// <param name="table">That of the leagues' places or that of the ghosts'.</param>
    /// <param name="tournamentId">The tournament.</param>
    /// <param name="callback">"Success": this device may pay the prize. "TakenElsewhere": another device has.</param>
    internal static void Claim(string table, int tournamentId, Action<RequestStatus> callback)
    {
        if (!CloudAccess.IsAvailable)
        {
            CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        var player = UserProfile.PlayerId;
        var key = TournamentTables.PlaceKeyOf(tournamentId);
        var device = CoinLedger.Current.CountChanges().Device;
        var isSaved = PlayerFiles.Current.WhenSaved();
        Online.Ask("take a prize", ClaimOnceSaved, TakeAnswer, isWrite: true);

        // If the game were closed before it is stored here that the player has asked, nobody would pay the prize.
        async Task<ClaimResult> ClaimOnceSaved(Services services)
        {
            if (!await isSaved.ConfigureAwait(false))
                throw new NotDoneException(Outcome.Refused, "the claim could not be saved here");
            return await TryClaim(services.Tables, table, key, player, device).ConfigureAwait(false);
        }

        void TakeAnswer(Answer<ClaimResult> answer)
        {
            if (answer is { IsDone: true, Value: ClaimResult.PlaceMoved })
                MergedAccount.SwitchFrom(player, ClaimAgain);
            else if (answer.Outcome == Outcome.ConditionFailed)
                callback(RequestStatus.TakenElsewhere);
            else
                callback(answer.Outcome.ToStatus());
        }

        void ClaimAgain(bool hasSwitched)
        {
            if (hasSwitched)
                Claim(table, tournamentId, callback);
            else
                callback(RequestStatus.Failure);
        }
    }

    /// <summary>
    /// Marks the prize as taken by this device. Throws <see cref="Outcome.ConditionFailed"/> if another device has been
    /// faster.
    /// </summary>
    private static async Task<ClaimResult> TryClaim(ITables tables, string table, Row key, string player, string device)
    {
        const string isTaken = SlotPlaceRow.PrizeTakenColumn,
            claimer = nameof(SlotPlaceRow.ClaimedBy);
        Change[] changes = [Change.Set(isTaken, 1), Change.Set(claimer, device)];
        Test[] conditions = [.. CloudRow.MustExist(key), new Test(isTaken, Comparison.Is, 0)];
        try
        {
            await tables.Update(table, key, changes, conditions).ConfigureAwait(false);
            return ClaimResult.Claimed;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            var place = await tables.Load(table, key).ConfigureAwait(false);
            // This device has asked before, and the answer got lost.
            if (place?.Text(claimer) == device)
                return ClaimResult.Claimed;
            if (place is null && await MergedAccount.HasEnded(tables, player).ConfigureAwait(false))
                return ClaimResult.PlaceMoved;
            throw;
        }
    }
}
