using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds the values that can be tuned from outside, and begins the measuring once the player has agreed to it.</summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    private const float PropertiesDelay = 2;

    public RemoteConfig remoteConfig = null!;

    /// <summary>Measuring has begun in this run.</summary>
    public bool FirebaseInitializedLocal;

    /// <summary>What a crash report would say last.</summary>
    public string LastCrashLog { get; private set; } = "";

    public static event Action? OnFirebaseInitializedEvent;

    /// <summary>Values from outside have come and hold.</summary>
    public static event Action? OnFirebaseRemoteConfigServiceReady;

    protected override void OnCreate()
    {
        base.OnCreate();
        remoteConfig = Object.GetOrAdd<RemoteConfig>();
    }

    protected override void OnStart() => FirebaseInIt();

    /// <summary>May be asked at any time; it begins once, and not without consent.</summary>
    public void FirebaseInIt()
    {
        if (!FirebaseInitializedLocal && GDPRController.AllowsAnalytics) InitFirebase();
    }

    public void InitFirebase()
    {
        FirebaseInitializedLocal = true;
        Analytics.Instance.LogAttempt_Copy_Event();
        Listeners.Call(OnFirebaseInitializedEvent);
        CallLater(nameof(UpdateAnalyticsEvent), PropertiesDelay);
    }

    public void UpdateAnalyticsEvent()
    {
        var consent = GDPRController.UserGDPR_Data;
        Analytics.Instance.SetUserProperty(UserProperty.Ads_UserType, consent.ads_personalized_status ? "Personalize" : "NonPersonalize");
        Analytics.Instance.SetUserProperty(UserProperty.GDPR_UserType, consent.GDPR_user ? "GDPRUser" : "NonGDPRUser");
    }

    public void SetRemoteConfigServiceReady() => Listeners.Call(OnFirebaseRemoteConfigServiceReady);

    /// <summary>A line for the report of a crash.</summary>
    public void LogCrashlyticsLogs(string logMessage)
    {
        LastCrashLog = logMessage;
        Online.Telemetry.Breadcrumb(logMessage);
    }

    public void SetCustomKey(string key, string value) => Online.Telemetry.Key(key, value);

    // ---- What runs, for the names of places ----

    /// <summary>The place, and every event that runs.</summary>
    public string CurrentRunningTournaments(string _prefix) =>
        _prefix
        + (TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.TrophyTournament) && Trophy_Timer.Instance.TrophyTime > 0 ? "_trophy" : "")
        + RunningScores()
        + (LevelGiftEventTimerController.Instance.RemainingTime > 0 ? "_gift" : "");

    /// <summary>The same on the map of an event with levels of its own.</summary>
    public string CurrentRunningTournaments_LevelEvent(string _prefix) =>
        _prefix + (TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.Level_5) ? "_level5" : "_level10") + RunningScores();

    private static string RunningScores() =>
        (TournamentTimerController.Instance.TournamentRemainingTime > 0 ? "_blast" : "")
        + (StarTournamentTimerController.Instance.TournamentRemainingTime > 0 ? "_star" : "")
        + (CandyTournamentTimerController.Instance.TournamentRemainingTime > 0 ? "_season" : "");
}
