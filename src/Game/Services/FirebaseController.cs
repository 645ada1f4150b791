using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds the values that can be tuned from outside, and begins the measuring once the player has agreed to it.</summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    private const float PropertiesDelay = 2;

    public RemoteConfig Config = null!;

    /// <summary>Measuring has begun in this run.</summary>
    public bool IsInitialized;

    /// <summary>What a crash report would say last.</summary>
    public string LastCrashLog { get; private set; } = "";

    public static event Action? OnInitialized;

    /// <summary>Values from outside have come and hold.</summary>
    public static event Action? OnConfigReady;

    protected override void OnCreate()
    {
        base.OnCreate();
        Config = Object.GetOrAdd<RemoteConfig>();
    }

    protected override void OnStart() => InitializeIfAllowed();

    /// <summary>May be asked at any time; it begins once, and not without consent.</summary>
    public void InitializeIfAllowed()
    {
        if (!IsInitialized && ConsentController.AllowsAnalytics) Initialize();
    }

    public void Initialize()
    {
        IsInitialized = true;
        Analytics.Instance.LogInstallation();
        Listeners.Call(OnInitialized);
        CallLater(nameof(SendUserProperties), PropertiesDelay);
    }

    public void SendUserProperties()
    {
        var consent = ConsentController.Consent;
        Analytics.Instance.SetUserProperty(UserProperty.Ads_UserType, consent.ads_personalized_status ? "Personalize" : "NonPersonalize");
        Analytics.Instance.SetUserProperty(UserProperty.GDPR_UserType, consent.GDPR_user ? "GDPRUser" : "NonGDPRUser");
    }

    public void TellConfigReady() => Listeners.Call(OnConfigReady);

    /// <summary>A line for the report of a crash.</summary>
    public void LogForCrashReport(string logMessage)
    {
        LastCrashLog = logMessage;
        Online.Telemetry.Breadcrumb(logMessage);
    }

    public void SetCustomKey(string key, string value) => Online.Telemetry.Key(key, value);

    // ---- What runs, for the names of places ----

    /// <summary>The place, and every event that runs.</summary>
    public string AppendRunningEvents(string place) =>
        place
        + (TournamentManager.Instance.RunningEvents.Contains(TournamentType.TrophyTournament) && TrophyClock.Instance.RemainingTime > 0 ? "_trophy" : "")
        + RunningScores()
        + (LevelGiftEventClock.Instance.RemainingTime > 0 ? "_gift" : "");

    /// <summary>The same on the map of an event with levels of its own.</summary>
    public string AppendRunningLevelEvent(string place) =>
        place + (TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5) ? "_level5" : "_level10") + RunningScores();

    private static string RunningScores() =>
        (BlastTournamentClock.Instance.RemainingTime > 0 ? "_blast" : "")
        + (StarTournamentClock.Instance.RemainingTime > 0 ? "_star" : "")
        + (GhostTournamentClock.Instance.RemainingTime > 0 ? "_season" : "");
}
