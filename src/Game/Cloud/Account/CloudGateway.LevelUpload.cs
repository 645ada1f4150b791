using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the result of a level to the player's account after it was played. What does not arrive is noted in
/// <see cref="UnsentProgress"/>, and <see cref="CatchUp"/> has it sent again.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// What only the records of this device keep. A new row gets the values of an empty record there, and its player's
    /// id.
    /// </summary>
    private static readonly string[] OwnColumns =
    [
        nameof(LevelRecord.Unique_Id),
        nameof(LevelRecord.FB_Id),
        nameof(LevelRecord.EpisodeNumber),
        nameof(LevelRecord.status),
        nameof(LevelRecord.Theme),
    ];

    /// <summary>Tells the account that a level was played. A better result from another device stays there.</summary>
    public void UpdateLevel(LevelRecord record)
    {
        Note($"{nameof(UpdateLevel)} {record.LevelNo}");
        Send();

        void Send()
        {
            if (!Internet.IsReachable)
                unsent.AddLevels(record.LevelNo);
            if (IsCloudAvailable && !WaitsForUser(Send) && !WaitsForId(Send))
                SaveLevel(record, looksFirst: true);
        }
    }

    /// <summary>Writes the row of a level that the cloud does not know yet.</summary>
    public void InsertLevel(LevelRecord record)
    {
        if (Internet.IsReachable && !WaitsForUser(() => InsertLevel(record)))
            SaveLevel(record, looksFirst: false);
    }

    /// <summary>Writes the row of a level, and notes it as unsent if that fails.</summary>
    /// <param name="record">Of this device.</param>
    /// <param name="looksFirst">Looks at the row that is there, and keeps its results where they are better.</param>
    /// <param name="retries">How often to ask again if no answer comes.</param>
    private void SaveLevel(LevelRecord record, bool looksFirst, int retries = 0)
    {
        if (ErasureRequest.IsDue)
            return;
        var key = new Row(PlayerKey) { ["LevelNo"] = record.LevelNo };
        var row = RowOf(record, typeIfMissing: None);
        foreach (var (name, value) in key)
            row[name] = value;
        AskWithRetries(
            "save level",
            async services =>
            {
                var stored = looksFirst ? await services.Tables.Load(LevelTable, key).ConfigureAwait(false) : null;
                if (stored is not null)
                    KeepBetterResults(row, stored);
                else
                    FillOwnColumns(row);
                await services.Tables.Save(LevelTable, row).ConfigureAwait(false);
                return true;
            },
            IfSamePlayer<Answer<bool>>(answer =>
            {
                if (!answer.IsDone)
                {
                    unsent.AddLevels(record.LevelNo);
                    return;
                }

                // The player may have done better while this result was on its way, and that one may not have arrived:
                // then the level stays noted.
                if (!HasBetterResultThan(row))
                    unsent.NoteLevelArrived(record.LevelNo);
            }),
            retries
        );
    }

    /// <summary>Changes a row that is to be written over the stored one.</summary>
    private static void KeepBetterResults(Row row, Row stored)
    {
        // The sessions of the first win stand.
        row.Remove("StartSession");
        row.Remove("EndSession");
        row["LevelScore"] = Math.Max(row.Number("LevelScore"), stored.Number("LevelScore"));
        row["LevelStar"] = Math.Max(row.Number("LevelStar"), stored.Number("LevelStar"));
    }

    /// <summary>Gives a row that is made now the columns that only this device knows, with empty values.</summary>
    private static void FillOwnColumns(Row row)
    {
        var emptyRecord = RowMapper.ToRow(new LevelRecord());
        foreach (var name in OwnColumns)
            row.TryAdd(name, emptyRecord[name]);
    }

    /// <summary>Whether this device knows a better result than the row that was sent.</summary>
    private static bool HasBetterResultThan(Row sent) =>
        UserProfile.Instance.GetLevelRecord(sent.Number("LevelNo"), "") is { } latest
        && (latest.LevelScore > sent.Number("LevelScore") || latest.LevelStar > sent.Number("LevelStar"));

    /// <summary>A record as the cloud keeps it: no value is empty there.</summary>
    private static Row RowOf(LevelRecord record, string typeIfMissing)
    {
        var row = RowMapper.ToRow(record);
        foreach (var name in OwnColumns)
            row.Remove(name);
        foreach (var (name, value) in row.ToArray())
            if (value.IsNone || value.Text.Length == 0)
                row[name] = ValueIfMissing(name);
        return row;

        string ValueIfMissing(string name) =>
            name switch
            {
                "StartTime" or "CompTime" => "0",
                "LevelType" => typeIfMissing,
                _ => None,
            };
    }

    // ---- What has not arrived ----

    /// <summary>How many requests for single levels may be on their way together.</summary>
    private const int MostUnsentAtOnce = 25;

    internal bool HasUnsent => unsent.HasAny && !ErasureRequest.IsDue;

    /// <summary>
    /// Sends again what has not arrived, each level by itself: where every fourth request is lost, many in one would
    /// never arrive.
    /// </summary>
    internal void SendUnsent()
    {
        foreach (var level in unsent.Levels.Take(MostUnsentAtOnce).ToArray())
        {
            if (UserProfile.Instance.GetLevelRecord(level, "") is { } record)
                SaveLevel(record, looksFirst: true, MaxRetries);
            else
                unsent.DropLevel(level);
        }

        if (unsent.IsProfileUnsent)
            UpdateProfile();
    }
}
