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

    /// <summary>Nothing is asked for before the first session or login.</summary>
    private bool hasBegun;

    /// <summary>How many sessions have begun since the start.</summary>
    internal int Sessions { get; private set; }

    private readonly RetryPause pause = new();

    /// <summary>Seconds that the network has been there.</summary>
    private float networkSeconds;

    /// <summary>The game was started, or the player has come back to it.</summary>
    internal void BeginSession()
    {
        hasBegun = true;
        CloudGateway.Instance.RequireSync();
        Sessions++;
        pause.End();
        networkSeconds = 0;
    }

    /// <summary>Somebody has logged in, and what follows is on its way.</summary>
    internal void SeeLoginThrough()
    {
        hasBegun = true;
        pause.BeginFirst();
    }

    /// <summary>
    /// Something new is missing: it is asked for soon, also if something else has been failing for long.
    /// </summary>
    internal void LookSoon() => pause.Shorten();

    internal void OnFrame()
    {
        if (!hasBegun || !Constants.IsCloudEnabled)
            return;

        CountTime();
        if (LacksNothing)
        {
            // What is on its way may still fail: until it is answered, the pause stays as long as it has become.
            if (!pause.IsAnswerOnItsWay)
                pause.Reset();
            return;
        }

        // Events that have just opened are asked for at once, so that the next level counts for them.
        if (!LacksProgress && EventSearch.HasOpenedEvents)
            pause.End();
        if (!IsTimeToAsk)
            return;

        pause.BeginNext();
        if (LacksProgress)
            AskForProgress();
        else
            AskForTheRest();
    }

    private void CountTime()
    {
        pause.Count(Clock.Step, hasOpenRequests: Online.Current.OpenRequests > 0);
        if (Internet.IsReachable)
        {
            networkSeconds += Clock.Step;
            return;
        }

        networkSeconds = 0;
        // A network that comes and goes is no reason to ask less and less often.
        pause.Shorten();
    }

    private bool IsTimeToAsk
    {
        get
        {
            var isNetworkSteady = networkSeconds >= (HasAccount ? AccountDelay : GuestDelay);
            var isGameReady = UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;
            return pause.IsOver && isNetworkSteady && isGameReady;
        }
    }

    // ---- What is missing ----

    private static CloudGateway Cloud => CloudGateway.Instance;

    private static FacebookManager Social => FacebookManager.Instance;

    private static bool HasAccount => Social.IsLoggedIn();

    private static bool LacksAccount => HasAccount && !Social.MayFetchFriends;

    private static bool LacksProgress => LacksAccount || CloudGateway.Instance.IsSyncPending;

    private static bool LacksFriends => HasAccount && Social.LacksFriends;

    private static bool LacksNothing =>
        !LacksProgress && !LacksFriends && !EventSearch.LacksEvents && !UnsentProgress.MustBeSent;

    // ---- Asking for it ----

    /// <summary>Looking up an account brings its progress and its friends, too.</summary>
    private static void AskForProgress()
    {
        MakersConstants.Fetch();
        if (LacksAccount)
        {
            Social.LookUpAccount();
            return;
        }

        ProfileSync.Begin(UserProfile.PlayerId);
        Social.RefreshFriends();
    }

    private static void AskForTheRest()
    {
        if (LacksFriends)
            Social.RefreshFriends();
        if (EventSearch.LacksEvents)
            EventSearch.LookForAll();
        if (UnsentProgress.MustBeSent)
            LevelUpload.SendUnsent();
    }
}
