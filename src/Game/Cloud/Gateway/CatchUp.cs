using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks again for what a failing network has not brought, less and less often, until all is there. It keeps no list of
/// failed requests: in each frame it looks what is missing, and asks for the first thing. What depends on that follows
/// by itself, or is found missing the next time.
/// </summary>
internal sealed class CatchUp
{
    /// <summary>
    /// Seconds for which the network must have been there, for a player without an account and for one with it.
    /// </summary>
    private const float GuestDelay = 1,
        AccountDelay = 0.5f;

    /// <summary>
    /// Seconds between the first request and the second. Each further pause is twice as long, up to
    /// <see cref="CloudGateway.LongestPause"/>.
    /// </summary>
    private const float FirstPause = 5;

    /// <summary>Nothing is asked for before the first session or login.</summary>
    private bool hasBegun;

    /// <summary>How many sessions have begun since the start.</summary>
    internal int Sessions { get; private set; }

    /// <summary>
    /// Seconds until the next request. 0 for the first one, which need not wait for others that are on their way.
    /// </summary>
    private float pause;

    /// <summary>Seconds since the last open request of anybody was answered.</summary>
    private float quiet;

    /// <summary>
    /// Seconds without an open request, in total since this class last asked. The pause is measured in these.
    /// </summary>
    private float idle;

    /// <summary>Seconds that the network has been there.</summary>
    private float steady;

    /// <summary>The game was started, or the player has come back to it.</summary>
    internal void BeginSession()
    {
        hasBegun = true;
        Cloud.RequireSync();
        Sessions++;
        (pause, steady) = (0, 0);
    }

    /// <summary>Somebody has logged in, and what follows is on its way.</summary>
    internal void SeeLoginThrough()
    {
        hasBegun = true;
        (pause, quiet, idle) = (FirstPause, 0, 0);
    }

    /// <summary>
    /// Something new is missing: it is asked for soon, also if something else has been failing for long.
    /// </summary>
    internal void LookSoon() => pause = Math.Min(pause, FirstPause);

    internal void OnFrame()
    {
        if (!hasBegun || !Constants.IsCloudEnabled)
            return;
        CountSeconds();
        // A network that comes and goes is no reason to ask less and less often.
        if (pause > 0 && !Internet.IsReachable)
            pause = FirstPause;
        if (LacksNothing)
        {
            // What is on its way may still fail.
            if (quiet > 0)
                pause = FirstPause;
            return;
        }

        // Events that have just opened are asked for at once, so that the next level counts for them.
        if (!LacksProgress && Cloud.HasOpenedEvents)
            pause = 0;
        if (!IsTimeToAsk)
            return;
        (pause, quiet, idle) = (Math.Clamp(pause * 2, FirstPause, CloudGateway.LongestPause), 0, 0);
        if (LacksProgress)
            AskForProgress();
        else
            AskForTheRest();
    }

    private void CountSeconds()
    {
        (quiet, idle) = Online.Current.OpenRequests == 0 ? (quiet + Clock.Step, idle + Clock.Step) : (0, idle);
        steady = Internet.IsReachable ? steady + Clock.Step : 0;
    }

    private bool IsTimeToAsk
    {
        get
        {
            var isPauseOver = idle >= pause && quiet >= Math.Min(pause, FirstPause);
            var isNetworkSteady = steady >= (HasAccount ? AccountDelay : GuestDelay);
            var isGameReady = UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;
            return isPauseOver && isNetworkSteady && isGameReady;
        }
    }

    // ---- What is missing ----

    private static CloudGateway Cloud => CloudGateway.Instance;

    private static FacebookManager Social => FacebookManager.Instance;

    private static bool HasAccount => Social.IsLoggedIn();

    private static bool LacksAccount => HasAccount && !Social.MayFetchFriends;

    private static bool LacksProgress => LacksAccount || Cloud.IsSyncPending;

    private static bool LacksFriends => HasAccount && Social.LacksFriends;

    private static bool LacksNothing => !LacksProgress && !LacksFriends && !Cloud.LacksEvents && !Cloud.HasUnsent;

    // ---- Asking for it ----

    /// <summary>Looking up an account brings its progress and its friends, too.</summary>
    private static void AskForProgress()
    {
        Cloud.FetchConstants();
        if (LacksAccount)
        {
            Social.LookUpAccount();
            return;
        }

        Cloud.BeginSync(UserProfile.PlayerId);
        Social.RefreshFriends();
    }

    private static void AskForTheRest()
    {
        if (LacksFriends)
            Social.RefreshFriends();
        if (Cloud.LacksEvents)
            Cloud.LookForEvents();
        if (Cloud.HasUnsent)
            Cloud.SendUnsent();
    }
}
