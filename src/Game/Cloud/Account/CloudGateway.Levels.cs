using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's levels come down, and each side gets what it lacks.</summary>
public sealed partial class CloudGateway
{
    private const string LevelTable = "PL_LevelData";
    private const int MaxRetries = 3, HighestFirstLevels = 20;

    /// <summary>Units of work: what fits into a frame, and what storing or inventing a record takes. Comparing a level is 1.</summary>
    private const int WorkOfFrame = 1200, WorkOfStoring = 20, WorkOfInventing = 60;

    public bool HasComparedLevels { get; private set; }

    private Routine? comparing;

    /// <summary>Fetches all of the player's levels; the comparison follows.</summary>
    public void SyncLevels(string playerId)
    {
        if (WaitsForUser(() => SyncLevels(playerId)) || !Internet.IsReachable) return;
        if (KnownRows.Current.Ended is [var ended, ..])
        {
            BringFrom(ended, () => SyncLevels(playerId));
            return;
        }

        var player = UserProfile.PlayerId;
        FetchLevels(playerId, levels =>
        {
            if (player != UserProfile.PlayerId) return;
            TakeFetchedLevels(levels);
        });
    }

    /// <summary>All levels of a row. Far players have many pages, so only the one that does not come is asked for again.</summary>
    private void FetchLevels(string id, Action<List<LevelRecord>> done)
    {
        List<LevelRecord> levels = [];
        FetchPage(null);

        void FetchPage(Row? from, int retries = 0) => Online.Ask("load levels", async services =>
        {
            var page = await services.Tables.Query(LevelTable, null, new Row { ["Unique_Id"] = id }, from).ConfigureAwait(false);
            return (Levels: page.Rows.Select(ReadLevel).ToArray(), page.Next);
        }, answer =>
        {
            if (this == null) return;
            if (!answer.IsDone)
            {
                if (retries < MaxRetries && Internet.IsReachable) FetchPage(from, retries + 1);
                else EndWait(LoginWait, false);
                return;
            }

            levels.AddRange(answer.Value.Levels);
            if (answer.Value.Next is { } next) FetchPage(next);
            else done(levels);
        });
    }

    private static LevelRecord ReadLevel(Row row) => new()
    {
        Unique_Id = row.Text("Unique_Id"),
        LevelNo = row.Number("LevelNo"),
        LevelScore = row.Number("LevelScore"),
        LevelStar = row.Number("LevelStar"),
    };

    /// <summary>What was reached and bought for a row that has ended belongs to this one now.</summary>
    private void BringFrom(string ended, Action done)
    {
        var player = UserProfile.PlayerId;
        Online.Ask("bring places along", services => BringPlaces(services.Tables, ended, player), answer =>
        {
            if (this == null || player != UserProfile.PlayerId) return;
            if (answer.IsDone) FetchLevels(ended, BringLevels);
            else EndWait(LoginWait, false);
        });

        void BringLevels(List<LevelRecord> levels)
        {
            if (player != UserProfile.PlayerId) return;
            MovePurchases(ended, player);
            var open = FirstOpenLand;
            // This device's own results from here on: the comparison gives them to the row.
            var merge = new LevelMerge(UserProfile.LevelRecords, 0, UserProfile.TotalLevels, static _ => (0, 0));
            RunInFrames(Take(merge, levels), () =>
            {
                MarkLands(open, FirstOpenLand);
                KnownRows.NoteInherited(ended);
                done();
            });
        }
    }

    private void TakeFetchedLevels(List<LevelRecord> account)
    {
        if (UserProfile.LastUnlockedLevel > 0)
        {
            CompareLevels(account);
            return;
        }

        ShowSyncSuccess();
        IsSyncPending = false;
    }

    /// <summary>Both sides get what they lack; then all that depends on the last open level follows.</summary>
    /// <param name="account">All levels of the player's row.</param>
    public void CompareLevels(List<LevelRecord> account)
    {
        HasComparedLevels = true;
        // All that the account lacks is found here.
        unsentLevels.Clear();
        var player = UserProfile.PlayerId;
        var lastBefore = UserProfile.LevelRecords is [.., var last] ? last.LevelNo : 1;
        var open = FirstOpenLand;
        var merge = new LevelMerge(UserProfile.LevelRecords, UserProfile.LastUnlockedLevel, UserProfile.TotalLevels, InventResult);
        RunInFrames(Take(merge, account), () =>
        {
            // Another account has come in between.
            if (player != UserProfile.PlayerId) return;
            var upload = merge.Upload.Order().ToList();
            var isOpened = UnlockNextLevel(upload);
            if (upload.Count > 0) UploadLevels(upload, UserProfile.LevelRecords);
            MarkLands(open, FirstOpenLand);
            // What was won here meanwhile is no news.
            FollowLastLevel(isOpened || merge.Changed.Exists(one => one.LevelNo > lastBefore), merge.Changed.Count > 0);
            AskForNewEpisodes();
            FinishSync(lastBefore);
        });
    }

    /// <summary>Compares and stores. Each record is saved in the frame that changes it.</summary>
    private static IEnumerable<int> Take(LevelMerge merge, List<LevelRecord> account)
    {
        foreach (var isLong in merge.Compare(account)) yield return isLong ? WorkOfInventing : 1;
        foreach (var record in merge.Changed)
        {
            if (record.EpisodeNumber == 0) record.EpisodeNumber = UserProfile.Instance.GetEpisodeNumber(record.LevelNo, "");
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, FacebookManager.Instance.MyId);
            UserProfile.Instance.UpdateLevelRecord(record, true, "");
            yield return WorkOfStoring;
        }
    }

    private void RunInFrames(IEnumerable<int> work, Action done)
    {
        StopRoutine(comparing);
        comparing = StartRoutine(Run());

        IEnumerator<Wait> Run()
        {
            var sum = 0;
            foreach (var step in work)
            {
                if ((sum += step) < WorkOfFrame) continue;
                sum = 0;
                yield return Wait.Frame;
            }

            // What follows goes through all levels as well.
            if (sum > WorkOfFrame / 4) yield return Wait.Frame;
            done();
        }
    }

    /// <summary>A result for a level that was won though no record says so; none if it has no file.</summary>
    private static (int Score, int Stars) InventResult(int level)
    {
        var targets = MapContentLoader.Instance.LoadNormalLevel($"Level-{level}")?.Root?.Element("Star")?.Value.Split(',');
        if (targets is not [var one, var two, var three, ..] || one.ToIntOrDefault(0) is not (> 0 and var first)
            || two.ToIntOrDefault(0) is not (> 0 and var second) || three.ToIntOrDefault(0) is not (> 0 and var third)) return (0, 0);
        if (level <= HighestFirstLevels) return (Chance.Range(third, 3 * third), 3);
        var score = (int)Chance.Range((float)first, 1.5f * third);
        return (score, score >= third ? 3 : score >= second ? 2 : 1);
    }

    /// <summary>Whoever has won the last open level may go on.</summary>
    private static bool UnlockNextLevel(List<int> upload)
    {
        var last = UserProfile.LevelRecords.Count;
        if (UserProfile.LastUnlockedLevel != last || UserProfile.Instance.GetLevelRecord(last, "") is not { LevelScore: > 0 }) return false;
        if (!upload.Contains(last)) upload.Add(last);
        if (last >= UserProfile.TotalLevels) return false;
        UserProfile.Instance.AddLevelRecord(last + 1, "");
        return true;
    }

    /// <param name="isFurther">The player has come further elsewhere, or a level has just opened.</param>
    /// <param name="hasNews">Levels were won or played better elsewhere.</param>
    private void FollowLastLevel(bool isFurther, bool hasNews)
    {
        // A level may have been opened while all others were compared.
        var last = Math.Min(Math.Max(UserProfile.LastUnlockedLevel, UserProfile.LevelRecords.Count == 0 ? 1 : UserProfile.LevelRecords[^1].LevelNo), UserProfile.TotalLevels);
        UserProfile.SetLastUnlockedLevel(last);
        var episode = UserProfile.Instance.GetEpisodeNumber(last, "");
        Settings.SetInt(EpisodeUnlock.ShownKey, episode);
        if (hasPlayerChanged || isFurther) RefreshMap();
        else if (hasNews) DrawRoad(false);
        if (last > 1) Settings.SetInt("StoryStep1Completed", 1);
        Settings.SetInt(LevelComplete.LeadKey, 1);
    }

    /// <summary>
    /// The first land that the records of this device do not end: the treasures of those before it are paid here, or wait. A new device may
    /// not know the last lands yet, so it is counted.
    /// </summary>
    private static int FirstOpenLand =>
        UserProfile.LevelRecords is [.., var last] ? (last.LevelScore > 0 ? last.LevelNo : last.LevelNo - 1) / UserProfile.LevelsPerEpisode + 1 : 1;

    /// <summary>Lands that were finished elsewhere pay no treasure here.</summary>
    private static void MarkLands(int from, int to)
    {
        for (var land = from; land < to; land++) Settings.SetInt(EpisodeRewards.TakenKey(land), 1);
    }

    /// <param name="follows">Goes to the player's newest level, too.</param>
    private static void DrawRoad(bool follows)
    {
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree) road.RedrawButtons(follows);
    }

    private static void RefreshMap()
    {
        var map = MapController.Instance;
        if (map == null || !map.Object.ActiveInTree || (LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning)) return;
        map.State.ShowNewestEpisode();
        var road = MapRoad.Instance;
        if (road != null && road.Object.ActiveInTree)
        {
            // The way to another land would lead over bare sky.
            if (MapController.IsMapOnTop && !road.ShowsEpisodeOf(UserProfile.LastUnlockedLevel)) GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
            road.ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: true);
        }

        map.StartRoutine(nameof(MapController.RunReturn));
        map.UpdateSaleButton();
    }
}
