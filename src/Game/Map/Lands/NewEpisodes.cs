using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud how many levels there are by now: episodes are also published after release.</summary>
internal static class NewEpisodes
{
    private static bool isChecking;

    /// <summary>Waits for a network.</summary>
    private static Routine? waiting;

    /// <summary>
    /// The cloud has been asked since the game was started, and has answered: with the number of levels, or that
    /// nothing new has been published.
    /// </summary>
    internal static bool HasCloudAnswered { get; private set; }

    /// <summary>
    /// Called after a win that leaves only a few levels. Without a network the question waits, for there may be no
    /// further win after which to ask again.
    /// </summary>
    internal static void CheckWhenOnline()
    {
        CloudGateway.Instance.StopRoutine(waiting);
        waiting = CloudGateway.Instance.StartRoutine(WaitForInternetAndCheck());
    }

    private static IEnumerator<Wait> WaitForInternetAndCheck()
    {
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        Check();
    }

    /// <summary>
    /// Asks only for players who have come to the last episode of this build: others don't need new ones yet.
    /// </summary>
    internal static void Check()
    {
        var profile = UserProfile.Instance;
        // DeferUntilSessionOpens calls this again a frame later if the session has not woken up yet.
        if (profile == null || CloudAccess.DeferUntilSessionOpens(Check))
            return;
        if (isChecking || !HasReachedLastBuiltInEpisode(profile))
            return;

        isChecking = true;
        FetchLevelCount(BuildInfo.Version, BuildInfo.Platform);
    }

    private static bool HasReachedLastBuiltInEpisode(UserProfile profile)
    {
        var last = EpisodeInstaller.OnRoad(profile.Episodes.BuiltInCount);
        if (last is null)
            return false;
        var lastLevelBeforeIt = last.LastLevel - last.LevelCount;
        return UserProfile.LastUnlockedLevel > lastLevelBeforeIt;
    }

    /// <summary>Asks how many levels this version of the game may show.</summary>
    private static void FetchLevelCount(string appVersion, string platform)
    {
        var key = new Row { ["AppVersion"] = appVersion, ["Platform"] = platform };
        Online.Send(
            "how many levels there are",
            services => services.Tables.Load("PL_EpisodeUpdate", key),
            answer =>
            {
                isChecking = false;
                // After a request that has failed the next win asks again.
                if (answer.IsDone)
                    HasCloudAnswered = true;
                if (answer.Value is { } row)
                    AddedEpisodes.Instance.UpdateLevelCount(row.Number("TotalLevels"));
            }
        );
    }
}
