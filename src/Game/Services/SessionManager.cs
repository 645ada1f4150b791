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

    public float PauseStartTime, PauseEndTime;

    public bool WasPaused;

    // Players who go on winning in a row: noted once a session.
    public bool IsFullStreakLogged;
    public int FullStreakSession, FullStreakStart, FullStreakWins;

    /// <summary>Those since the profile was last read from the cloud, and before.</summary>
    public int GetNewSessionsCount() => Settings.GetInt(NewCountKey);

    protected override void OnStart() => StartSession();

    public void StartSession()
    {
        SessionCount = Settings.GetInt(CountKey) + 1;
        Settings.SetInt(CountKey, SessionCount);
        Settings.SetInt(NewCountKey, GetNewSessionsCount() + 1);
        Analytics.Instance.UpdateVideoCount(false);
        AdsAttemptCounter.OnSessionUpdate(SessionCount);
    }

    protected override void OnPause(bool paused)
    {
        if (WasPaused == paused) return;
        WasPaused = paused;
        OnPauseChanged(paused);
    }

    public void OnPauseChanged(bool isPaused)
    {
        var now = MathF.Ceiling(Clock.Real);
        if (isPaused)
        {
            PauseStartTime = now;
            return;
        }

        PauseEndTime = now;
        if (now - PauseStartTime > SessionDuration) UpdateSession();
        InitializeAnalytics();
    }

    public void UpdateSession()
    {
        StartSession();
        // A player who is still reading the terms has no profile yet, and what follows needs one.
        if (UserProfile.Instance == null) return;
        UserProfile.Instance.PowerComboCount = 1;
        OfferController.Instance.ResetPopupShowCount();
        AdMobController.Instance.ResetAdsSessionCount();
        StarterPackController.Instance.UpdateAvailability();
        if (Clock.Real < FreshTime || !Constants.IsCloudEnabled) return;
        CloudGateway.Instance.BeginSession();
        // The player may have played on another device meanwhile.
        CloudGateway.Instance.CatchUp.BeginSession();
    }

    /// <summary>Measuring begins as soon as it may.</summary>
    public void InitializeAnalytics()
    {
        if (UserProfile.Instance == null || !Internet.IsReachable) return;
        Online.FollowConsent();
        FirebaseController.Instance.InitializeIfAllowed();
    }
}
