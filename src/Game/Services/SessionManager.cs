using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the player's sessions: one at the start, and one whenever the game was left alone for a while.</summary>
public sealed partial class SessionManager : Singleton<SessionManager>
{
    internal const string CountKey = "SessionCount", NewCountKey = "NewSessionCount";

    /// <summary>Seconds after the start in which everything has only just been fetched.</summary>
    private const float FreshTime = 60;

    /// <summary>Seconds away after which a return begins a session.</summary>
    private const float LongestAbsence = 120;

    private float leftAt;
    private bool wasPaused;

    /// <summary>The number of this session: 1 in the first one.</summary>
    public int SessionCount => Math.Max(Settings.GetInt(CountKey), 1);

    /// <summary>Those since the profile was last read from the cloud, and before.</summary>
    public int GetNewSessionsCount() => Settings.GetInt(NewCountKey);

    protected override void OnStart() => StartSession();

    public void StartSession()
    {
        Settings.SetInt(CountKey, Settings.GetInt(CountKey) + 1);
        Settings.SetInt(NewCountKey, GetNewSessionsCount() + 1);
        Analytics.Instance.NoteSessionBegun();
        AdsAttemptCounter.OnSessionUpdate(SessionCount);
    }

    protected override void OnPause(bool paused)
    {
        if (wasPaused == paused) return;
        wasPaused = paused;
        OnPauseChanged(paused);
    }

    public void OnPauseChanged(bool isPaused)
    {
        var now = MathF.Ceiling(Clock.Real);
        if (isPaused)
        {
            leftAt = now;
            return;
        }

        if (now - leftAt > LongestAbsence) UpdateSession();
        InitializeAnalytics();
    }

    public void UpdateSession()
    {
        StartSession();
        // A player who is still reading the terms has no profile yet, and what follows needs one.
        if (UserProfile.Instance == null) return;
        OfferController.Instance.ResetPopupShowCount();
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
