using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Compares the player's levels in the cloud with those on this device, and gives each side the better results of the
/// other. <see cref="LevelMerge"/> has the rules.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Up to this level a player is taken to have won three stars if nobody knows their result.</summary>
    private const int LastEasyLevel = 20;

    /// <summary>How much work fits into a frame. The unit is the time that it takes to compare one level.</summary>
    private const int WorkPerFrame = 1200;

    private const int WorkOfComparing = 1,
        WorkOfStoring = 20,
        WorkOfInventing = 60;

    /// <summary>The levels have been compared since the start. The makers' server may ask for it once.</summary>
    public bool HasComparedLevels { get; private set; }

    /// <summary>The comparison that runs. Another player on this device ends it.</summary>
    private Routine? comparing;

    /// <summary>
    /// Gives this device and the account the better results of each other. Then the map and all else that depends on
    /// the last open level follow.
    /// </summary>
    /// <param name="account">All levels of the player's row.</param>
    public void CompareLevels(List<LevelRecord> account)
    {
        HasComparedLevels = true;
        // All that the account lacks is found here.
        unsent.ForgetLevels();
        var playerBefore = UserProfile.PlayerId;
        var lastBefore = UserProfile.LevelRecords is [.., var last] ? last.LevelNo : 1;
        var firstOpenBefore = FirstOpenLand;
        var merge = new LevelMerge(
            UserProfile.LevelRecords,
            UserProfile.LastUnlockedLevel,
            UserProfile.TotalLevels,
            InventResult
        );
        RunInFrames(Merge(merge, account), () =>
        {
            // Another account has come in between.
            if (playerBefore != UserProfile.PlayerId)
                return;

            var upload = merge.Upload.Order().ToList();
            var hasOpenedLevel = UnlockNextLevel(upload);
            if (upload.Count > 0)
                UploadLevels(upload, UserProfile.LevelRecords);
            MarkTreasuresOfOthers(firstOpenBefore);

            // What was won here meanwhile is no news.
            var hasComeFurther = hasOpenedLevel || merge.Changed.Exists(one => one.LevelNo > lastBefore);
            FollowLastLevel(hasComeFurther, hasBetterResults: merge.Changed.Count > 0);
            AskForNewEpisodes();
            FinishSync(lastBefore);
        });
    }

    /// <summary>
    /// Compares the levels, and stores those here in which the account is better. Each record is saved in the frame
    /// that changes it.
    /// </summary>
    /// <returns>How much work each step was, for <see cref="RunInFrames"/>.</returns>
    private static IEnumerable<int> Merge(LevelMerge merge, List<LevelRecord> account)
    {
        foreach (var isLong in merge.Compare(account))
            yield return isLong ? WorkOfInventing : WorkOfComparing;
        foreach (var record in merge.Changed)
        {
            if (record.EpisodeNumber == 0)
                record.EpisodeNumber = UserProfile.Instance.GetEpisodeNumber(record.LevelNo, "");
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, FacebookManager.Instance.MyId);
            UserProfile.Instance.UpdateLevelRecord(record, true, "");
            yield return WorkOfStoring;
        }
    }

    /// <summary>Does long work a part in each frame, so that the game goes on.</summary>
    /// <param name="work">Each step does something, and says how much work it was.</param>
    /// <param name="done">Called at the end.</param>
    private void RunInFrames(IEnumerable<int> work, Action done)
    {
        StopRoutine(comparing);
        comparing = StartRoutine(Run());

        IEnumerator<Wait> Run()
        {
            var doneInFrame = 0;
            foreach (var step in work)
            {
                doneInFrame += step;
                if (doneInFrame < WorkPerFrame)
                    continue;
                doneInFrame = 0;
                yield return Wait.Frame;
            }

            // What follows goes through all levels as well, and needs most of a frame.
            if (doneInFrame > WorkPerFrame / 4)
                yield return Wait.Frame;
            done();
        }
    }

    /// <summary>Makes up a result for a level that was won though no record says how.</summary>
    /// <returns>0 and 0 if the level has no file, or that does not say which scores bring stars.</returns>
    private static (int Score, int Stars) InventResult(int level)
    {
        // The scores for one, two and three stars are written like "15500,27000,33500".
        var file = MapContentLoader.Instance.LoadNormalLevel($"Level-{level}");
        var scores = file?.Root?.Element("Star")?.Value.Split(',');
        if (scores is not [var one, var two, var three, ..])
            return (0, 0);

        var (forOne, forTwo, forThree) = (one.ToIntOrDefault(0), two.ToIntOrDefault(0), three.ToIntOrDefault(0));
        if (forOne <= 0 || forTwo <= 0 || forThree <= 0)
            return (0, 0);

        if (level <= LastEasyLevel)
            return (Chance.Range(forThree, 3 * forThree), 3);

        var score = (int)Chance.Range((float)forOne, 1.5f * forThree);
        if (score >= forThree)
            return (score, 3);
        return (score, score >= forTwo ? 2 : 1);
    }

    /// <summary>Opens the level after the last one, if that was won.</summary>
    /// <param name="upload">Levels to be sent to the account: gets the one that was won.</param>
    /// <returns>Whether a level was opened.</returns>
    private static bool UnlockNextLevel(List<int> upload)
    {
        var last = UserProfile.LevelRecords.Count;
        var isLastWon = UserProfile.Instance.GetLevelRecord(last, "") is { LevelScore: > 0 };
        if (UserProfile.LastUnlockedLevel != last || !isLastWon)
            return false;
        if (!upload.Contains(last))
            upload.Add(last);
        if (last >= UserProfile.TotalLevels)
            return false;
        UserProfile.Instance.AddLevelRecord(last + 1, "");
        return true;
    }
}
