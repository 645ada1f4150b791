using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reads the tables in which the cloud announces events.</summary>
internal static class EventAnnouncements
{
    /// <summary>For the log. A date with the time, for example, is too large for an id.</summary>
    internal const string WhatIdsAre = "An event's Id is a whole number from 1 to 2147483647";

    /// <summary>Reads all events of a table that run now.</summary>
    /// <param name="table">Its name.</param>
    /// <param name="read">Reads a row; null if the event can't begin in this version of the game.</param>
    /// <param name="start">Gets the whole list. Not called if a part of the table could not be read: then events are
    /// looked for again.</param>
    internal static void Read<T>(string table, Func<Row, T?> read, Action<List<T>> start)
        where T : class
    {
        List<T> running = [];
        TableReader.Scan(
            table,
            RunningNow(),
            TakeRow,
            ended: DeviceHandover.OnlyForSamePlayer<int>(_ => start(running)),
            failed: _ => EventSearchSchedule.RequestSearch()
        );

        void TakeRow(Row row)
        {
            if (read(row) is { } announced)
                running.Add(announced);
        }
    }

    /// <summary>Events that have begun and not ended. The order of these texts is that of the times.</summary>
    private static Test[] RunningNow()
    {
        var now = WorldTime.Write(Clock.UtcNow);
        return [new Test("StartDate", Comparison.AtMost, now), new Test("EndDate", Comparison.Above, now)];
    }

    /// <summary>
    /// Whether a row is not meant for this version of the game. 1.8.80 in the row's list excludes 1.8.8, too:
    /// src/Game/Cloud/README.md tells the makers so.
    /// </summary>
    internal static bool IsExcluded(Row row) =>
        row.Text(nameof(EventRow.GoogleExcludeVersions)) is { Length: > 0 } versions
        && versions.Contains(BuildInfo.Version, StringComparison.Ordinal);

    /// <returns>Null if the event is not for this version of the game, or its rewards can't be read.</returns>
    internal static T? ReadEvent<T>(Row row)
        where T : NumberedEventRow, new()
    {
        if (IsExcluded(row))
            return null;
        var announced = RowMapper.FromRow<T>(row);
        if (CanReadRewards(row.Text("Rewards")))
            return announced;
        Log.Warn(
            $"{typeof(T).Name} {announced.Id} does not begin until its rewards can be read: \"{announced.Rewards}\""
        );
        return null;
    }

    /// <summary>
    /// Whether an event may begin with these rewards. The device stores them as it begins, and would not see them put
    /// right later. An event without rewards may begin.
    /// </summary>
    private static bool CanReadRewards(string rewards) =>
        rewards.Length == 0 || Array.TrueForAll(rewards.Split(';'), RewardTexts.IsValid);
}
