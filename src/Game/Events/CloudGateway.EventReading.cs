using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reads the tables in which the cloud announces events, and counts there who takes part.</summary>
public sealed partial class CloudGateway
{
    /// <summary>With less time left, an event is not worth beginning.</summary>
    internal static readonly TimeSpan ShortestEvent = TimeSpan.FromHours(2);

    /// <summary>For the log: who runs the game may have taken a date for a number.</summary>
    private const string WhatIdsAre = "An event's Id is a whole number from 1 to 2147483647";

    private static DateTime Now => CloudSession.GetUtcNow();

    /// <summary>A text that is no time counts as long past.</summary>
    private static DateTime TimeOf(string text) => TryReadTime(text, out var time) ? time : DateTime.MinValue;

    /// <summary>Stored times may have another form than those of tables.</summary>
    private static bool TryReadTime(string text, out DateTime time) =>
        DateTime.TryParse(
            text,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out time
        );

    /// <summary>Reads all events of a table that run now.</summary>
    /// <param name="table">Its name.</param>
    /// <param name="gather">Adds a row to the list, if the event is for this version of the game.</param>
    /// <param name="begin">Gets the whole list. Not called if a part of the table could not be read: then events are
    /// looked for again.</param>
    private void ReadEvents<T>(string table, Action<List<T>, Row> gather, Action<List<T>> begin)
    {
        List<T> running = [];
        ReadTable(
            table,
            RunningNow(),
            row => gather(running, row),
            IfSamePlayer<int>(_ => begin(running)),
            _ => isEventLookDue = true
        );
    }

    /// <summary>Adds an event to the list, if it is for this version of the game and its rewards can be read.</summary>
    private static void Gather<T>(List<T> events, Row row)
        where T : NumberedEventRow, new()
    {
        if (IsExcluded(row))
            return;
        var announced = RowMapper.FromRow<T>(row);
        if (CanReadRewards(row.Text("Rewards")))
            events.Add(announced);
        else
            Log.Warn(
                $"{typeof(T).Name} {announced.Id} does not begin until its rewards can be read: \"{announced.Rewards}\""
            );
    }

    /// <summary>
    /// A game in which an event has begun keeps its rewards as they were then, and would not see them put right. An
    /// event without rewards may begin.
    /// </summary>
    private static bool CanReadRewards(string rewards) =>
        rewards.Length == 0 || Array.TrueForAll(rewards.Split(';'), RewardTexts.CanBeRead);

    /// <summary>Adds 1 to a counter of an event's row.</summary>
    /// <param name="table">The table of the event.</param>
    /// <param name="eventId">0 for an event that the cloud does not know: there is nothing to count.</param>
    /// <param name="counter">The column.</param>
    /// <param name="done">Called once nothing is left to tell: the cloud has counted, or the event is long over and its
    /// row is gone.</param>
    private void CountInEvent(string table, int eventId, string counter, Action? done = null)
    {
        // Ids below 0 exist: those events began while the clock stood before 2024.
        if (eventId == 0)
        {
            done?.Invoke();
            return;
        }

        if (!IsCloudAvailable)
            return;
        var key = new Row { ["Id"] = eventId };
        Online.Ask(
            $"count in {table}",
            services => services.Tables.Update(table, key, [Change.Add(counter)], MustExist(key)),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(counter, $"{table}: {answer.Outcome}");
                if (done is null || this == null)
                    return;
                var isRowGone = answer.Outcome == Outcome.ConditionFailed;
                if (answer.IsDone || isRowGone)
                    done();
                else if (answer.Outcome == Outcome.Unreachable)
                    // The next look for events counts again.
                    isEventLookDue = true;
            }
        );
    }
}
