using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in an event's row of the cloud, for example who takes part.</summary>
internal static class EventCounter
{
    /// <summary>Adds 1 to a counter of an event's row.</summary>
    /// <param name="table">The table of the event.</param>
    /// <param name="eventId">0 for an event that the cloud does not know: there is nothing to count.</param>
    /// <param name="counter">The column.</param>
    /// <param name="done">Called once nothing is left to tell: the cloud has counted, or the event is long over and its
    /// row is gone. Not called if somebody else plays by then: they have reports of their own.</param>
    internal static void Increment(string table, int eventId, string counter, Action? done = null)
    {
        // Ids below 0 exist: those events began while the clock stood before 2024.
        if (eventId == 0)
        {
            done?.Invoke();
            return;
        }

        // Callers that have to be told when it is done count again at a later look for events.
        if (!CloudAccess.IsAvailable)
            return;
        var key = new Row { ["Id"] = eventId };
        Online.Send(
            $"count in {table}",
            services => services.Tables.Update(table, key, [Change.AddOrCreate(counter)], CloudRow.MustExist(key)),
            DeviceHandover.OnlyForSamePlayer<Answer<bool>>(answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure($"{counter} in {table}", answer.Outcome);
                if (done is null)
                    return;
                var isRowGone = answer.Outcome == Outcome.ConditionFailed;
                if (answer.IsDone || isRowGone)
                    done();
                else if (answer.Outcome == Outcome.Unreachable)
                    // The next look for events counts again.
                    EventSearchSchedule.RequestSearch();
            })
        );
    }
}
