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
                MarkUnsent(record.LevelNo);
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
        var fresh = RowMapper.ToRow(new LevelRecord());
        AskWithRetries(
            "save level",
            async services =>
            {
                if (looksFirst && await services.Tables.Load(LevelTable, key).ConfigureAwait(false) is { } stored)
                {
                    // The sessions of the first win stand.
                    foreach (var kept in (string[])["StartSession", "EndSession"])
                        row.Remove(kept);
                    foreach (var best in (string[])["LevelScore", "LevelStar"])
                        row[best] = Math.Max(row.Number(best), stored.Number(best));
                }
                else
                {
                    foreach (var own in OwnColumns.Where(name => !row.ContainsKey(name)))
                        row[own] = fresh[own];
                }

                await services.Tables.Save(LevelTable, row).ConfigureAwait(false);
                return true;
            },
            IfSamePlayer<Answer<bool>>(answer =>
            {
                if (!answer.IsDone)
                {
                    MarkUnsent(record.LevelNo);
                    return;
                }

                // The player may have done better while this result was on its way, and that one may not have arrived:
                // then the level stays noted.
                if (HasBetterResultThan(row))
                    return;
                // What else has failed may arrive now, too.
                if (unsentLevels.Remove(record.LevelNo))
                    CatchUp.LookSoon();
            }),
            retries
        );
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
        var known = records.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        UploadNextLevels([.. numbers.Distinct().Where(known.ContainsKey).Select(number => known[number])]);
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
                    MarkUnsent(left.Select(record => record.LevelNo));
            }
        );
    }

    /// <summary>Gives the row all levels in which these records are better. Runs beside the game.</summary>
    private static async Task GiveLevels(ITables tables, string id, IReadOnlyList<LevelRecord> levels)
    {
        var known = new Dictionary<int, LevelRecord>();
        foreach (var row in await RowsOf(tables, LevelTable, id).ConfigureAwait(false))
            known[row.Number("LevelNo")] = ReadLevel(row);
        var rows = levels
            .Where(IsBetter)
            .DistinctBy(mine => mine.LevelNo)
            .Select(mine => new Row(RowOf(mine, typeIfMissing: "0"))
            {
                [IdColumn] = id,
                ["LevelNo"] = mine.LevelNo,
                ["LevelScore"] = Math.Max(mine.LevelScore, known.GetValueOrDefault(mine.LevelNo)?.LevelScore ?? 0),
                ["LevelStar"] = Math.Max(mine.LevelStar, known.GetValueOrDefault(mine.LevelNo)?.LevelStar ?? 0),
            });
        foreach (var batch in rows.Chunk(RowsAtOnce))
            await tables.Put(LevelTable, batch).ConfigureAwait(false);

        bool IsBetter(LevelRecord mine) =>
            known.GetValueOrDefault(mine.LevelNo) is not { } theirs
            || theirs.LevelScore < mine.LevelScore
            || theirs.LevelStar < mine.LevelStar;
    }

    // ---- What has not arrived ----

    /// <summary>
    /// Numbers of levels whose results the account lacks, since the start: the first synchronisation finds those of
    /// before. Each goes when its result has arrived; a synchronisation and another player on this device clear them
    /// all.
    /// </summary>
    private readonly HashSet<int> unsentLevels = [];

    /// <summary>The player's row does not say yet what this device last had to say.</summary>
    private bool isProfileUnsent;

    internal bool HasUnsent => (isProfileUnsent || unsentLevels.Count > 0) && !ErasureRequest.IsDue;

    private void MarkUnsent(params IEnumerable<int> levels)
    {
        var known = unsentLevels.Count;
        unsentLevels.UnionWith(levels);
        if (unsentLevels.Count > known)
            CatchUp.LookSoon();
    }

    /// <summary>Notes whether the player's row has heard all.</summary>
    private void NoteProfile(bool isTold)
    {
        if (isTold == isProfileUnsent)
            CatchUp.LookSoon();
        isProfileUnsent = !isTold;
    }

    /// <summary>
    /// Sends again what has not arrived, each level by itself: where every fourth request is lost, many in one would
    /// never arrive.
    /// </summary>
    internal void SendUnsent()
    {
        foreach (var level in unsentLevels.Take(RowsAtOnce).ToArray())
            if (UserProfile.Instance.GetLevelRecord(level, "") is { } record)
                SaveLevel(record, looksFirst: true, MaxRetries);
            else
                unsentLevels.Remove(level);
        if (isProfileUnsent)
            UpdateProfile();
    }

    /// <summary>The levels of this device belong to an account now.</summary>
    public void SetFacebookIdOfLevels(string fbId)
    {
        foreach (var record in UserProfile.LevelRecords)
        {
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, fbId);
            UserProfile.Instance.StoreRecord(record, false, "");
        }
    }
}
