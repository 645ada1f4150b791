using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Compares the player's levels in the cloud with those on this device, and gives each side the better results of the
/// other. <see cref="LevelMerge"/> has the rules.
/// </summary>
public sealed partial class CloudGateway
{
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
        var merge = new LevelMerge(UserProfile.LevelRecords, UserProfile.LastUnlockedLevel, UserProfile.TotalLevels);
        RunInFrames(Merge(merge, account), () =>
        {
            var isSamePlayer = playerBefore == UserProfile.PlayerId;
            if (isSamePlayer)
                FinishComparison(merge, lastBefore, firstOpenBefore);
        });
    }

    /// <param name="lastBefore">The last level that had a record on this device before.</param>
    /// <param name="firstOpenBefore">The first land that had not been won before.</param>
    private void FinishComparison(LevelMerge merge, int lastBefore, int firstOpenBefore)
    {
        var newest = UserProfile.LevelRecords.Count;
        var isNewestWon =
            newest == UserProfile.LastUnlockedLevel
            && UserProfile.Instance.GetLevelRecord(newest) is { LevelScore: > 0 };
        var opensNextLevel = isNewestWon && newest < UserProfile.TotalLevels;

        var upload = merge.Upload.Order().ToList();
        if (isNewestWon && !upload.Contains(newest))
            upload.Add(newest);
        if (opensNextLevel)
            UserProfile.Instance.AddLevelRecord(newest + 1);
        if (upload.Count > 0)
            UploadLevels(upload, UserProfile.LevelRecords);
        MarkTreasuresOfOthers(firstOpenBefore);

        // What was won here meanwhile is no news.
        var hasComeFurther = opensNextLevel || merge.Changed.Exists(one => one.LevelNo > lastBefore);
        FollowLastLevel(hasComeFurther, hasBetterResults: merge.Changed.Count > 0);
        AskForNewEpisodes();
        FinishSync(lastBefore);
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
                record.EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(record.LevelNo);
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, FacebookManager.Instance.MyId);
            UserProfile.Instance.UpdateLevelRecord(record);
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
}
