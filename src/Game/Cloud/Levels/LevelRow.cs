using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How the result of a level stands in the cloud: each player has a row for each level.</summary>
internal static class LevelRow
{
    internal const string Table = "PL_LevelData";

    /// <summary>
    /// Columns whose values stay on this device. Only the player's id is in every row. A new row that is sent by itself
    /// has the others, too, with the values of an empty record.
    /// </summary>
    private static readonly string[] DeviceColumns =
    [
        LevelRecord.PlayerColumn,
        LevelRecord.SocialColumn,
        nameof(LevelRecord.EpisodeNumber),
        LevelRecord.StatusColumn,
        nameof(LevelRecord.Theme),
    ];

    internal static Row KeyOf(string playerId, int level) =>
        new() { [LevelRecord.PlayerColumn] = playerId, [nameof(LevelRecord.LevelNo)] = level };

    internal static LevelRecord ToRecord(Row row) => new()
    {
        PlayerId = row.Text(LevelRecord.PlayerColumn),
        LevelNo = row.Number(nameof(LevelRecord.LevelNo)),
        LevelScore = row.Number(nameof(LevelRecord.LevelScore)),
        LevelStar = row.Number(nameof(LevelRecord.LevelStar)),
    };

    /// <summary>A record as the cloud keeps it: no value is empty there.</summary>
    /// <param name="typeIfMissing">Stands for the type of a level that has none.</param>
    internal static Row FromRecord(LevelRecord record, string playerId, string typeIfMissing = CloudRow.MissingText)
    {
        var row = RowMapper.ToRow(record);
        foreach (var name in DeviceColumns)
            row.Remove(name);
        foreach (var (name, value) in row.ToArray())
            if (value.IsNone || value.Text.Length == 0)
                row[name] = ValueIfMissing(name);
        row[LevelRecord.PlayerColumn] = playerId;
        return row;

        string ValueIfMissing(string name) =>
            name switch
            {
                nameof(LevelRecord.StartTime) or LevelRecord.FirstWinColumn => "0",
                nameof(LevelRecord.LevelType) => typeIfMissing,
                _ => CloudRow.MissingText,
            };
    }

    /// <summary>Whether a record has a higher score or more stars than a stored row.</summary>
    internal static bool IsBetter(LevelRecord record, Row stored) =>
        record.LevelScore > stored.Number(nameof(LevelRecord.LevelScore))
        || record.LevelStar > stored.Number(nameof(LevelRecord.LevelStar));

    /// <summary>Raises score and stars of a row that is to be written over a better one.</summary>
    internal static void KeepBetterResults(Row row, Row stored)
    {
        KeepHigher(nameof(LevelRecord.LevelScore));
        KeepHigher(nameof(LevelRecord.LevelStar));

        void KeepHigher(string name) => row[name] = Math.Max(row.Number(name), stored.Number(name));
    }

    /// <summary>
    /// Leaves the sessions out of a row that is to be written: the cloud keeps those with which the row was made.
    /// </summary>
    internal static void LeaveOutSessions(Row row)
    {
        row.Remove(nameof(LevelRecord.StartSession));
        row.Remove(nameof(LevelRecord.EndSession));
    }

    /// <summary>For a new row that is sent by itself: it is to have all columns.</summary>
    internal static void AddDeviceColumns(Row row)
    {
        var emptyRecord = RowMapper.ToRow(new LevelRecord());
        foreach (var name in DeviceColumns)
            row.TryAdd(name, emptyRecord[name]);
    }
}
