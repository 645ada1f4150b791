using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends results of levels to the player's account: one after it was played, or all that the account lacks. What does
/// not arrive is noted, and <see cref="CatchUp"/> has it sent again.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The cloud takes no more rows in one request.</summary>
    private const int RowsAtOnce = 25;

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

    // ---- Many at once ----

    /// <summary>
    /// Sends the listed levels, 25 at a time, each batch after the one before it has arrived. If one does not, the rest
    /// is noted as unsent.
    /// </summary>
    public void UploadLevels(List<int> numbers, List<LevelRecord> records)
    {
        var byNumber = records.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        UploadNextLevels([.. numbers.Distinct().Where(byNumber.ContainsKey).Select(number => byNumber[number])]);
    }

    private void UploadNextLevels(LevelRecord[] left)
    {
        if (left.Length == 0)
            return;
        var player = UserProfile.PlayerId;
        var rows = left.Take(RowsAtOnce)
            .Select(record => new Row(RowOf(record, typeIfMissing: "0"))
            {
                [IdColumn] = player,
                ["LevelNo"] = record.LevelNo,
            })
            .ToArray();
        Online.Ask(
            "save levels",
            services => services.Tables.Put(LevelTable, rows),
            answer =>
            {
                if (this == null || player != UserProfile.PlayerId)
                    return;
                if (answer.IsDone)
                    UploadNextLevels(left[rows.Length..]);
                else
                    unsent.AddLevels(left.Select(record => record.LevelNo));
            }
        );
    }

    /// <summary>Gives the row all levels in which these records are better. Runs beside the game.</summary>
    private static async Task GiveLevels(ITables tables, string id, IReadOnlyList<LevelRecord> levels)
    {
        var stored = new Dictionary<int, LevelRecord>();
        foreach (var row in await RowsOf(tables, LevelTable, id).ConfigureAwait(false))
            stored[row.Number("LevelNo")] = ReadLevel(row);

        var rows = levels
            .Where(IsBetter)
            .DistinctBy(mine => mine.LevelNo)
            .Select(mine => new Row(RowOf(mine, typeIfMissing: "0"))
            {
                [IdColumn] = id,
                ["LevelNo"] = mine.LevelNo,
                ["LevelScore"] = Math.Max(mine.LevelScore, stored.GetValueOrDefault(mine.LevelNo)?.LevelScore ?? 0),
                ["LevelStar"] = Math.Max(mine.LevelStar, stored.GetValueOrDefault(mine.LevelNo)?.LevelStar ?? 0),
            });
        foreach (var batch in rows.Chunk(RowsAtOnce))
            await tables.Put(LevelTable, batch).ConfigureAwait(false);

        bool IsBetter(LevelRecord mine) =>
            stored.GetValueOrDefault(mine.LevelNo) is not { } theirs
            || theirs.LevelScore < mine.LevelScore
            || theirs.LevelStar < mine.LevelStar;
    }

    // ---- What has not arrived ----

    internal bool HasUnsent => unsent.HasAny && !ErasureRequest.IsDue;

    /// <summary>
    /// Sends again what has not arrived, each level by itself: where every fourth request is lost, many in one would
    /// never arrive.
    /// </summary>
    internal void SendUnsent()
    {
        foreach (var level in unsent.Levels.Take(RowsAtOnce).ToArray())
        {
            if (UserProfile.Instance.GetLevelRecord(level, "") is { } record)
                SaveLevel(record, looksFirst: true, MaxRetries);
            else
                unsent.DropLevel(level);
        }

        if (unsent.IsProfileUnsent)
            UpdateProfile();
    }

    /// <summary>The levels of this device belong to a social account now.</summary>
    public void SetFacebookIdOfLevels(string fbId)
    {
        foreach (var record in UserProfile.LevelRecords)
        {
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, fbId);
            UserProfile.Instance.StoreRecord(record, false, "");
        }
    }
}
