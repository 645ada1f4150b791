using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps asking the cloud for what the game still lacks, such as the player's progress after a start without a network:
/// less and less often, until all is there. <see cref="MissingCloudData"/> says in each frame what that is.
/// </summary>
internal sealed class CatchUp
{
    /// <summary>
    /// Seconds for which the network must have been there before anything is asked for: for most players, and for those
    /// who are logged in to the friends' network.
    /// </summary>
    private const float UsualDelay = 1,
        SocialDelay = 0.5f;

    /// <summary>Nothing is asked for before the first session or login.</summary>
    private bool hasBegun;

    private readonly RetryPause pause = new();

    /// <summary>Seconds that the network has been there.</summary>
    private float networkSeconds;

    /// <summary>How many sessions have begun since the start.</summary>
    internal int Sessions { get; private set; }

    /// <summary>The game was started, or the player has come back to it.</summary>
    internal void BeginSession()
    {
        hasBegun = true;
        SyncState.MarkPending();
        Sessions++;
        pause.EndNow();
        networkSeconds = 0;
    }

    /// <summary>
    /// Somebody has logged in, and the login itself asks for their progress. If that does not come, this asks again.
    /// </summary>
    internal void WatchLogin()
    {
        hasBegun = true;
        pause.BeginFirst();
    }

    /// <summary>
    /// Something new is missing, or the cloud answers again: all that is missing is asked for in a few seconds, however
    /// long the pause has become.
    /// </summary>
    internal void RetrySoon() => pause.ShortenToFirst();

    internal void OnFrame()
    {
        if (!hasBegun || !GameSwitches.IsCloudEnabled)
            return;

        CountTime();
        if (!MissingCloudData.Any)
        {
            pause.StartOverUnlessAsking();
            return;
        }

        // Events that have just opened are asked for at once, so that the next level counts for them.
        if (!MissingCloudData.LacksProgress && EventSearchSchedule.HasUnlockedEvents)
            pause.EndNow();
        if (!IsTimeToAsk)
            return;

        // If this brings nothing, the next try comes after a longer pause.
        pause.BeginTwiceAsLong();
        MissingCloudData.RequestAgain();
    }

    private void CountTime()
    {
        pause.CountTime(Clock.StepTime, hasOpenRequests: Online.Current.OpenRequestCount > 0);
        if (Internet.IsReachable)
        {
            networkSeconds += Clock.StepTime;
            return;
        }

        networkSeconds = 0;
        // A network that comes and goes is no reason to ask less and less often.
        pause.ShortenToFirst();
    }

    private bool IsTimeToAsk
    {
        get
        {
            var networkDelay = FacebookManager.Instance.IsLoggedIn() ? SocialDelay : UsualDelay;
            var isNetworkSteady = networkSeconds >= networkDelay;
            var isGameReady = UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;
            return pause.IsOver && isNetworkSteady && isGameReady;
        }
    }
}
