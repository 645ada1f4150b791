using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the player's sessions: one at the start, and one whenever the game was left alone for a while.</summary>
public sealed partial class SessionManager : Singleton<SessionManager>
{
    internal const string CountKey = "SessionCount", NewCountKey = "NewSessionCount";

    /// <summary>Seconds after the start in which everything has only just been fetched.</summary>
    private const float FreshTime = 60;

    /// <summary>Seconds away after which a return begins a session.</summary>
    public float SessionDuration = 120;

    public int SessionCount = 1;

    public float pauseStartTime, pauseEndTime;

    public bool isPauseCalled;

    // Players who go on winning in a row: noted once a session.
    public bool isTrophy_UserProperty_Logged;
    public int UserProperty_logged_session, _start_trophy_count, trophyCount;

    public static SessionManager instance => Instance;

    /// <summary>Those since the profile was last read from the cloud, and before.</summary>
    public int GetNewSessionsCount() => Settings.GetInt(NewCountKey);

    protected override void OnStart() => StartSession();

    public void StartSession()
    {
        SessionCount = Settings.GetInt(CountKey) + 1;
        Settings.SetInt(CountKey, SessionCount);
        Settings.SetInt(NewCountKey, GetNewSessionsCount() + 1);
        Analytics.Instance.Firebase_SetuserAdwatchCount(false);
        AdsAttemptCounter.OnSessionUpdate(SessionCount);
    }

    protected override void OnPause(bool paused)
    {
        if (isPauseCalled == paused) return;
        isPauseCalled = paused;
        CallFromPause(paused);
    }

    public void CallFromPause(bool IsPaused)
    {
        var now = MathF.Ceiling(Clock.Real);
        if (IsPaused)
        {
            pauseStartTime = now;
            return;
        }

        pauseEndTime = now;
        if (now - pauseStartTime > SessionDuration) UpdateSession();
        CheckForPluginInti();
    }

    public void UpdateSession()
    {
        StartSession();
        // A player who is still reading the terms has no profile yet, and what follows needs one.
        if (UserProfile.instance == null) return;
        UserProfile.instance.PowerComboPerSessionCount = 1;
        OfferController.Instance.ResetPopupShowCount();
        AdMobController.Instance.ResetAdsSessionCount();
        StartupOfferController.Instance.CheckforStartupOffer();
        if (Clock.Real < FreshTime || !Constants.AWSSync) return;
        DataBaseManager.instance.CallOnSessionUpdate();
        // The player may have played on another device meanwhile.
        DataBaseManager.instance.CatchUp.BeginSession();
    }

    /// <summary>Measuring begins as soon as it may.</summary>
    public void CheckForPluginInti()
    {
        if (UserProfile.instance == null || !Internet.IsReachable) return;
        Online.FollowConsent();
        FirebaseController.Instance.FirebaseInIt();
    }
}
