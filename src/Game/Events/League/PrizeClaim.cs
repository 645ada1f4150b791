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

    /// <param name="tournamentId">The tournament.</param>
    /// <param name="callback">"Success": this device may pay the prize. "TakenElsewhere": another device has.</param>
    internal static void ClaimLeague(int tournamentId, Action<RequestStatus>? callback) =>
        Claim(TournamentTables.LeaguePlaces, tournamentId, callback);

    internal static void Claim(string table, int tournamentId, Action<RequestStatus>? callback)
    {
        if (!CloudAccess.IsAvailable)
        {
            if (callback is not null)
                CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        var player = UserProfile.PlayerId;
        var key = TournamentTables.PlaceKeyOf(tournamentId);
        var device = CoinLedger.Current.CountChanges().Device;
        // The cloud must not know of a prize that this device could forget.
        var saved = PlayerFiles.Current.WhenSaved();
        Online.Ask(
            "take a prize",
            async services =>
            {
                if (!await saved.ConfigureAwait(false))
                    throw new NotDoneException(Outcome.Refused, "the claim could not be saved here");
                return await TryClaim(services.Tables, table, key, player, device).ConfigureAwait(false);
            },
            answer =>
            {
                if (answer is { IsDone: true, Value: ClaimResult.PlaceMoved })
                    EndedRowSwitch.Switch(player, ClaimAgain);
                else if (answer.Outcome == Outcome.ConditionFailed)
                    callback?.Invoke(RequestStatus.TakenElsewhere);
                else
                    callback?.Invoke(answer.Outcome.ToStatus());
            },
            isWrite: true
        );

        void ClaimAgain(bool hasSwitched)
        {
            if (hasSwitched)
                Claim(table, tournamentId, callback);
            else
                callback?.Invoke(RequestStatus.Failure);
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
        try
        {
            await tables
                .Update(
                    table,
                    key,
                    [Change.Set(isTaken, 1), Change.Set(claimer, device)],
                    [.. CloudRow.MustExist(key), new Test(isTaken, Comparison.Is, 0)]
                )
                .ConfigureAwait(false);
            return ClaimResult.Claimed;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            var place = await tables.Load(table, key).ConfigureAwait(false);
            // This device has asked before, and the answer got lost.
            if (place?.Text(claimer) == device)
                return ClaimResult.Claimed;
            if (place is null && await EndedRowSwitch.HasRowEnded(tables, player).ConfigureAwait(false))
                return ClaimResult.PlaceMoved;
            throw;
        }
    }
}
