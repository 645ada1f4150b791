using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's levels go up: one after it was played, or all that the account lacks. A synchronisation ends here.</summary>
public sealed partial class DataBaseManager
{
    private const int RowsAtOnce = 25;

    /// <summary>What only the records of this device keep.</summary>
    private static readonly string[] OwnColumns = [nameof(LevelData.Unique_Id), nameof(LevelData.FB_Id), nameof(LevelData.EpisodeNumber), nameof(LevelData.status), nameof(LevelData.Theme)];

    /// <summary>A level was played. Its row keeps a better result, of which this device may not have heard yet.</summary>
    public void UpdateUserLevelData(LevelData updatedLevelData)
    {
        Note($"{nameof(UpdateUserLevelData)} {updatedLevelData.LevelNo}");
        Send();

        void Send()
        {
            if (!Internet.IsReachable) MarkUnsent(updatedLevelData.LevelNo);
            if (MayAsk && !WaitsForUser(Send) && !WaitsForId(Send)) SaveLevel(updatedLevelData, true);
        }
    }

    /// <summary>The row of a level that the cloud does not know.</summary>
    public void InsertLevelData(LevelData levelData)
    {
        if (Internet.IsReachable && !WaitsForUser(() => InsertLevelData(levelData))) SaveLevel(levelData, false);
    }

    private void SaveLevel(LevelData record, bool looksFirst, int retries = 0)
    {
        if (ErasureRequest.IsDue) return;
        var key = new Row(PlayerKey) { ["LevelNo"] = record.LevelNo };
        var row = RowOf(record, None);
        foreach (var (name, value) in key) row[name] = value;
        var fresh = RowMapper.ToRow(new LevelData());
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
            var isLatest = UserProfile.instance.GetLevelData(record.LevelNo, "") is not { } latest
                || (latest.LevelScore <= row.Number("LevelScore") && latest.LevelStar <= row.Number("LevelStar"));
            if (!answer.IsDone) MarkUnsent(record.LevelNo);
            // What else has failed may arrive now, too.
            else if (isLatest && unsentLevels.Remove(record.LevelNo)) CatchUp.LookSoon();
        }), retries);
    }

    /// <param name="record">Of this device.</param>
    /// <param name="missing">What to write for a level without a type.</param>
    private static Row RowOf(LevelData record, string missing)
    {
        var row = RowMapper.ToRow(record);
        foreach (var name in OwnColumns) row.Remove(name);
        foreach (var (name, value) in row.ToArray())
            if (value.IsNone || value.Text.Length == 0) row[name] = name is "StartTime" or "CompTime" ? "0" : name == "LevelType" ? missing : None;
        return row;
    }

    // ---- Many at once ----

    /// <summary>Sends the listed levels, 25 at a time, each after the ones before it have arrived.</summary>
    public void UploadUserLevelData(List<int> lstserverLevelNo, List<LevelData> lstLocalData)
    {
        var known = lstLocalData.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        UploadUserLevelDataHelper([.. lstserverLevelNo.Distinct()], known, 0);
    }

    private void UploadUserLevelDataHelper(List<int> numbers, Dictionary<int, LevelData> records, int loopStart)
    {
        var player = UserProfile.uniqueId;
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
                if (this == null || player != UserProfile.uniqueId) return;
                if (answer.IsDone) UploadUserLevelDataHelper(numbers, records, end);
                else MarkUnsent(left);
            });
            return;
        }
    }

    /// <summary>Gives the row all levels in which these records are better. Runs beside the game.</summary>
    private static async Task GiveLevels(ITables tables, string id, IReadOnlyList<LevelData> levels)
    {
        var known = new Dictionary<int, LevelData>();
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

    internal bool HasUntold => (isProfileUnsent || unsentLevels.Count > 0) && !ErasureRequest.IsDue;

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
            if (UserProfile.instance.GetLevelData(level, "") is { } record) SaveLevel(record, true, MaxRetries);
            else unsentLevels.Remove(level);
        if (isProfileUnsent) UpdateUserProfileData();
    }

    // ---- The end of a synchronisation ----

    public void SyncCompleted()
    {
        var (profile, social) = (UserProfile.instance, FacebookManager.instance);
        social.isUserChanged = false;
        // One row joins with each synchronisation.
        isSyncInProgress = KnownRows.Current.Joining.Count > 0;
        EnableSyncSuccessIcon();
        DisableCommonSync(LoginWait, false);
        isSyncBefore = true;
        Settings.SetInt(LevelComplete.BragLevelKey, UserProfile.LastUnlokedLevel);
        NoteEndOfGame(profile);
        if (UserProfile.GetTotalInAppCount() > 0) GetCurrentUserInapp();
        StartupOfferController.Instance.CheckforStartupOffer();
        if (totalLevelsToBeDownloaded < 1 || isExtraGoldAdded || lastUnlockedBeforeSync < UserProfile.LastUnlokedLevel) UpdateUserProfileData();
        else profile.ReadPurchaseDetails(true);
        CalledFirstTime = false;
        CheckForTournaments();
        profile.CheckIfOtherGameInstalled(true);
    }

    private static void NoteEndOfGame(UserProfile profile)
    {
        var total = UserProfile.TotalLevels;
        if (UserProfile.LastUnlokedLevel != total)
        {
            Settings.SetInt(EpisodeScreen.CompleteKey, 0);
            return;
        }

        if (profile.GetLevelData(total, "") is null) profile.CreatenodeWithDefaultValue(total, "");
        if (profile.GetLevelData(total, "") is not { LevelScore: > 0 }) return;
        Settings.SetInt(EpisodeScreen.CompleteKey, total);
        LevelComplete.NoteEnd(total);
    }

    /// <summary>The levels of this device belong to an account now.</summary>
    public void SetLocalLevelsFbId(string fbId)
    {
        foreach (var record in UserProfile.LevelDetails)
        {
            (record.Unique_Id, record.FB_Id) = (UserProfile.uniqueId, fbId);
            UserProfile.instance.UpdateXmlData(record, false, "");
        }

        foreach (var score in FacebookManager.instance.lstFriendsLevelData)
            if (score.FB_Id == FacebookManager.DefaultId) score.FB_Id = fbId;
    }
}
