using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks again for what a failing network has not brought, less and less often, until all is there. In each frame
/// it looks whether <see cref="MissingAnswers"/> has any.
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
        SyncState.Require();
        Sessions++;
        pause.WaitNoLonger();
        networkSeconds = 0;
    }

    /// <summary>Somebody has logged in, and what follows is on its way.</summary>
    internal void SeeLoginThrough()
    {
        hasBegun = true;
        pause.BeginShort();
    }

    /// <summary>
    /// Something new is missing: it is asked for soon, also if something else has been failing for long.
    /// </summary>
    internal void LookSoon() => pause.WaitFiveSecondsAtMost();

    internal void OnFrame()
    {
        if (!hasBegun || !Constants.IsCloudEnabled)
            return;

        CountTime();
        if (!MissingAnswers.Any)
        {
            // What is on its way may still fail: until it is answered, the pause stays as long as it has become.
            if (!pause.IsAnswerOnItsWay)
                pause.WaitFiveSeconds();
            return;
        }

        // Events that have just opened are asked for at once, so that the next level counts for them.
        if (!MissingAnswers.LacksProgress && EventsDue.HasOpenedEvents)
            pause.WaitNoLonger();
        if (!IsTimeToAsk)
            return;

        pause.BeginLonger();
        MissingAnswers.Ask();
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
        pause.WaitFiveSecondsAtMost();
    }

    private bool IsTimeToAsk
    {
        get
        {
            var isNetworkSteady = networkSeconds >= (FacebookManager.Instance.IsLoggedIn() ? AccountDelay : GuestDelay);
            var isGameReady = UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;
            return pause.IsOver && isNetworkSteady && isGameReady;
        }
    }
}
