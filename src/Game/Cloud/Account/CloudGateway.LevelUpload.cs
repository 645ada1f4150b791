using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's levels go up: one after it was played, or all that the account lacks. A synchronisation ends here.</summary>
public sealed partial class CloudGateway
{
    private const int RowsAtOnce = 25;

    /// <summary>What only the records of this device keep.</summary>
    private static readonly string[] OwnColumns = [nameof(LevelRecord.Unique_Id), nameof(LevelRecord.FB_Id), nameof(LevelRecord.EpisodeNumber), nameof(LevelRecord.status), nameof(LevelRecord.Theme)];

    /// <summary>A level was played. Its row keeps a better result, of which this device may not have heard yet.</summary>
    public void UpdateLevel(LevelRecord updatedLevelData)
    {
        Note($"{nameof(UpdateLevel)} {updatedLevelData.LevelNo}");
        Send();

        void Send()
        {
            if (!Internet.IsReachable) MarkUnsent(updatedLevelData.LevelNo);
            if (IsCloudAvailable && !WaitsForUser(Send) && !WaitsForId(Send)) SaveLevel(updatedLevelData, true);
        }
    }

    /// <summary>The row of a level that the cloud does not know.</summary>
    public void InsertLevel(LevelRecord levelData)
    {
        if (Internet.IsReachable && !WaitsForUser(() => InsertLevel(levelData))) SaveLevel(levelData, false);
    }

    private void SaveLevel(LevelRecord record, bool looksFirst, int retries = 0)
    {
        if (ErasureRequest.IsDue) return;
        var key = new Row(PlayerKey) { ["LevelNo"] = record.LevelNo };
        var row = RowOf(record, None);
        foreach (var (name, value) in key) row[name] = value;
        var fresh = RowMapper.ToRow(new LevelRecord());
        AskWithRetries("save level", async services =>
        {
            if (looksFirst && await services.Tables.Load(LevelTable, key).ConfigureAwait(false) is { } stored)
            {
                // The sessions of the first win stand.
                foreach (var kept in (string[])["StartSession", "EndSession"]) row.Remove(kept);
                foreach (var best in (string[])["LevelScore", "LevelStar"]) row[best] = Math.Max(row.Number(best), stored.Number(best));
            }
            else
            {
                foreach (var own in OwnColumns.Where(name => !row.ContainsKey(name))) row[own] = fresh[own];
            }

            await services.Tables.Save(LevelTable, row).ConfigureAwait(false);
            return true;
        }, IfSamePlayer<Answer<bool>>(answer =>
        {
            // A better result may have been lost while this one was on its way.
            var isLatest = UserProfile.Instance.GetLevelRecord(record.LevelNo, "") is not { } latest
                || (latest.LevelScore <= row.Number("LevelScore") && latest.LevelStar <= row.Number("LevelStar"));
            if (!answer.IsDone) MarkUnsent(record.LevelNo);
            // What else has failed may arrive now, too.
            else if (isLatest && unsentLevels.Remove(record.LevelNo)) CatchUp.LookSoon();
        }), retries);
    }

    /// <param name="record">Of this device.</param>
    /// <param name="missing">What to write for a level without a type.</param>
    private static Row RowOf(LevelRecord record, string missing)
    {
        var row = RowMapper.ToRow(record);
        foreach (var name in OwnColumns) row.Remove(name);
        foreach (var (name, value) in row.ToArray())
            if (value.IsNone || value.Text.Length == 0) row[name] = name is "StartTime" or "CompTime" ? "0" : name == "LevelType" ? missing : None;
        return row;
    }

    // ---- Many at once ----

    /// <summary>Sends the listed levels, 25 at a time, each after the ones before it have arrived.</summary>
    public void UploadLevels(List<int> numbers, List<LevelRecord> records)
    {
        var known = records.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        UploadNextLevels([.. numbers.Distinct()], known, 0);
    }

    private void UploadNextLevels(List<int> numbers, Dictionary<int, LevelRecord> records, int loopStart)
    {
        var player = UserProfile.PlayerId;
        while (loopStart < numbers.Count)
        {
            var left = numbers[loopStart..];
            var end = Math.Min(loopStart + RowsAtOnce, numbers.Count);
            var rows = numbers[loopStart..end].Where(records.ContainsKey)
                .Select(number => new Row(RowOf(records[number], "0")) { ["Unique_Id"] = player, ["LevelNo"] = number }).ToArray();
            loopStart = end;
            // The service refuses an empty list.
            if (rows.Length == 0) continue;
            Online.Ask("save levels", services => services.Tables.Put(LevelTable, rows), answer =>
            {
                if (this == null || player != UserProfile.PlayerId) return;
                if (answer.IsDone) UploadNextLevels(numbers, records, end);
                else MarkUnsent(left);
            });
            return;
        }
    }

    /// <summary>Gives the row all levels in which these records are better. Runs beside the game.</summary>
    private static async Task GiveLevels(ITables tables, string id, IReadOnlyList<LevelRecord> levels)
    {
        var known = new Dictionary<int, LevelRecord>();
        foreach (var row in await RowsOf(tables, LevelTable, id).ConfigureAwait(false)) known[row.Number("LevelNo")] = ReadLevel(row);
        var rows = levels.Where(one => known.GetValueOrDefault(one.LevelNo) is not { } theirs || theirs.LevelScore < one.LevelScore || theirs.LevelStar < one.LevelStar).DistinctBy(one => one.LevelNo)
            .Select(one => (Mine: one, Theirs: known.GetValueOrDefault(one.LevelNo)))
            .Select(one => new Row(RowOf(one.Mine, "0"))
            {
                ["Unique_Id"] = id,
                ["LevelNo"] = one.Mine.LevelNo,
                ["LevelScore"] = Math.Max(one.Mine.LevelScore, one.Theirs?.LevelScore ?? 0),
                ["LevelStar"] = Math.Max(one.Mine.LevelStar, one.Theirs?.LevelStar ?? 0),
            });
        foreach (var batch in rows.Chunk(RowsAtOnce)) await tables.Put(LevelTable, batch).ConfigureAwait(false);
    }

    // ---- What has not arrived ----

    /// <summary>Levels whose results the account lacks. Those of before the start are found by the first synchronisation.</summary>
    private readonly HashSet<int> unsentLevels = [];

    /// <summary>The player's row does not say yet what this device last had to say.</summary>
    private bool isProfileUnsent;

    internal bool HasUnsent => (isProfileUnsent || unsentLevels.Count > 0) && !ErasureRequest.IsDue;

    private void MarkUnsent(params IEnumerable<int> levels)
    {
        var known = unsentLevels.Count;
        unsentLevels.UnionWith(levels);
        if (unsentLevels.Count > known) CatchUp.LookSoon();
    }

    private void NoteProfile(bool isTold)
    {
        if (isTold == isProfileUnsent) CatchUp.LookSoon();
        isProfileUnsent = !isTold;
    }

    /// <summary>Saves them again, each level by itself: where every fourth request is lost, many in one would never arrive.</summary>
    internal void SendUnsent()
    {
        foreach (var level in unsentLevels.Take(RowsAtOnce).ToArray())
            if (UserProfile.Instance.GetLevelRecord(level, "") is { } record) SaveLevel(record, true, MaxRetries);
            else unsentLevels.Remove(level);
        if (isProfileUnsent) UpdateProfile();
    }

    // ---- The end of a synchronisation ----

    /// <param name="lastBefore">The last level that had a record on this device before.</param>
    private void FinishSync(int lastBefore)
    {
        var profile = UserProfile.Instance;
        hasPlayerChanged = false;
        // One row joins with each synchronisation.
        IsSyncPending = KnownRows.Current.Joining.Count > 0;
        ShowSyncSuccess();
        EndWait(LoginWait, false);
        IsFirstSyncDone = true;
        Settings.SetInt(LevelComplete.BragLevelKey, UserProfile.LastUnlockedLevel);
        NoteEndOfGame(profile);
        if (UserProfile.GetPurchaseCount() > 0) FetchPurchases();
        StarterPackController.Instance.UpdateAvailability();
        if (OwnLevelsToCome < 1 || hasGrantedCoins || lastBefore < UserProfile.LastUnlockedLevel) UpdateProfile();
        else profile.UpdatePayingUserType(true);
        LookForEvents();
        profile.NoteInstalledGames(true);
    }

    private static void NoteEndOfGame(UserProfile profile)
    {
        var total = UserProfile.TotalLevels;
        if (UserProfile.LastUnlockedLevel != total)
        {
            Settings.SetInt(MapScreen.CompleteKey, 0);
            return;
        }

        if (profile.GetLevelRecord(total, "") is null) profile.AddLevelRecord(total, "");
        if (profile.GetLevelRecord(total, "") is not { LevelScore: > 0 }) return;
        Settings.SetInt(MapScreen.CompleteKey, total);
        LevelComplete.NoteEnd(total);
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
