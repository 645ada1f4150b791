using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the prize of the player's place in a tournament. Each place pays once, on the device that asks
/// first.
/// </summary>
public sealed partial class CloudGateway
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
    public void ClaimLeaguePrize(string tournamentId, Action<RequestStatus>? callback) =>
        ClaimPrize(LeagueSlotTable, tournamentId, callback);

    private void ClaimPrize(string table, string tournamentId, Action<RequestStatus>? callback)
    {
        if (!IsCloudAvailable)
        {
            if (callback is not null)
                AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        var (player, key, device) = (UserProfile.PlayerId, SlotKeyOf(tournamentId), CoinLedger.Current.Seal().Device);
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
                if (answer is not { IsDone: true, Value: ClaimResult.PlaceMoved })
                {
                    callback?.Invoke(
                        answer.Outcome == Outcome.ConditionFailed
                            ? RequestStatus.TakenElsewhere
                            : StatusOf(answer.Outcome)
                    );
                    return;
                }

                FollowRow(player, isDone =>
                {
                    if (isDone)
                        ClaimPrize(table, tournamentId, callback);
                    else
                        callback?.Invoke(RequestStatus.Failure);
                });
            },
            isWrite: true
        );
    }

    /// <summary>
    /// Marks the prize as taken by this device. Throws <see cref="Outcome.ConditionFailed"/> if another device has been
    /// faster.
    /// </summary>
    private static async Task<ClaimResult> TryClaim(ITables tables, string table, Row key, string player, string device)
    {
        const string claimer = nameof(LeaguePlaceRow.ClaimedBy);
        try
        {
            await tables
                .Update(
                    table,
                    key,
                    [Change.Set("isClaim", 1), Change.Set(claimer, device)],
                    [.. MustExist(key), new Test("isClaim", Comparison.Is, 0)]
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
            if (place is null && await HasMoved(tables, player).ConfigureAwait(false))
                return ClaimResult.PlaceMoved;
            throw;
        }
    }
}
