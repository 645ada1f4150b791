using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends changes in <see cref="PendingChanges"/> to the cloud. Each stays in that list, and is sent again with every
/// synchronisation, until it has arrived.
/// </summary>
internal static class PendingUpload
{
    /// <summary>Sends a change that is pending. If a newer one has replaced it, nothing is sent.</summary>
    /// <param name="ended">Hears how it ended. Not called if nothing is sent.</param>
    internal static void Send(PendingChange change, Action<Outcome>? ended = null)
    {
        // Without an id there is no row yet.
        if (UserProfile.PlayerId is not { Length: > 0 } player || !PendingChanges.All.Contains(change))
            return;
        var handoversBefore = DeviceHandover.Count;
        Online.Send(
            $"tell {change.Table}",
            services => new PendingChangeWriter(services.Tables).Write(change, player),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure($"tell {change.Table}", answer.Outcome);
                var isSamePlayer = DeviceHandover.Count == handoversBefore;
                if (isSamePlayer)
                    HandleAnswer(change, answer.Outcome, answer.Value?.RowToMerge);
                ended?.Invoke(answer.Outcome);
            },
            isWrite: true
        );
    }

    /// <summary>
    /// Drops a change that has arrived, or that will arrive with the player's new row. Any other stays pending.
    /// </summary>
    /// <param name="rowToMerge">The id of a row that must be merged with the player's first; null for none.</param>
    private static void HandleAnswer(PendingChange change, Outcome outcome, string? rowToMerge)
    {
        if (rowToMerge is not null)
        {
            // The synchronisation that does this also sends the change again.
            KnownRowStore.AddRowToMerge(rowToMerge);
            SyncState.MarkPending();
            return;
        }

        // The condition fails if the player has no row yet. That is made with all present values, so with these, too.
        var isNoRowThere = outcome == Outcome.ConditionFailed;
        if (outcome == Outcome.Done || isNoRowThere)
            PendingChanges.Remove(change);
        if (outcome == Outcome.Done)
            LeagueInCloud.OnChangeWritten(change);
    }

    /// <summary>Sends all changes that may not have arrived.</summary>
    /// <param name="stored">The player's row, if there is one.</param>
    internal static void SendAll(Row? stored)
    {
        if (stored is not null)
            LeagueInCloud.KeepHigher(stored);
        foreach (var change in PendingChanges.All)
            Send(change);
    }
}
