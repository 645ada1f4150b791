using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Tells the cloud of changes in <see cref="PendingChanges"/>. Each stays in that list, and is told again, until it has
/// arrived.
/// </summary>
internal static class PendingUpload
{
    /// <summary>Tells the cloud of a change, which is pending until it has arrived.</summary>
    /// <param name="change">If it has arrived meanwhile, or a newer one has replaced it, nothing is sent.</param>
    /// <param name="told">Hears how it ended.</param>
    internal static void Send(PendingChange change, Action<Outcome>? told = null)
    {
        // Without an id there is no row yet.
        if (UserProfile.PlayerId is not { Length: > 0 } player || !PendingChanges.All.Contains(change))
            return;
        var takeAnswer = DeviceHandover.IfSamePlayer<Answer<string?>>(answer => End(change, answer));
        Online.Ask(
            $"tell {change.Table}",
            services => change.Upload(services.Tables, player),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure($"tell {change.Table}", answer.Outcome);
                takeAnswer(answer);
                told?.Invoke(answer.Outcome);
            },
            isWrite: true
        );
    }

    /// <summary>Drops a change that has arrived. Any other stays pending, and is told again later.</summary>
    /// <param name="change">What was sent.</param>
    /// <param name="answer">The id of a row that must be joined with the player's first, if there is one.</param>
    private static void End(PendingChange change, Answer<string?> answer)
    {
        if (answer.Value is { } rowToJoin)
        {
            // The change is told again once the two rows are one.
            KnownRows.AddToMerge(rowToJoin);
            SyncState.Require();
            return;
        }

        // Without a row there is nothing to update: one that is made later will have all this.
        var isSettled = answer.Outcome is Outcome.Done or Outcome.ConditionFailed;
        if (!isSettled)
            return;
        PendingChanges.Drop(change);
        if (answer.IsDone && change.Table == AccountRow.Table)
            LeagueInCloud.NoteKnown(RowJson.Read(change.Values));
    }

    /// <summary>Tells again all changes that may not have arrived.</summary>
    /// <param name="stored">The player's row, if there is one.</param>
    internal static void SendAll(Row? stored)
    {
        if (stored is not null)
            LeagueInCloud.KeepHigher(stored);
        foreach (var change in PendingChanges.All)
            Send(change);
    }
}
