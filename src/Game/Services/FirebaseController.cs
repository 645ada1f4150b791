using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins to measure play once the player has agreed to it, notes what a crash report would say, and holds the values
/// that the makers can tune.
/// </summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    private const float PropertiesDelay = 2;

    public RemoteConfig Config = null!;

    /// <summary>Measuring has begun in this run.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>What a crash report would say last.</summary>
    public string LastCrashLog { get; private set; } = "";

    public static event Action? OnInitialized;

    /// <summary>New values have come from the makers, and stand in <see cref="Config"/>.</summary>
    public static event Action? OnConfigReady;

    protected override void OnCreate()
    {
        base.OnCreate();
        Config = Object.GetOrAdd<RemoteConfig>();
    }

    protected override void OnStart() => InitializeIfAllowed();

    /// <summary>May be called at any time: measuring begins once, and not without the player's consent.</summary>
    public void InitializeIfAllowed()
    {
        if (IsInitialized || !ConsentController.AllowsAnalytics)
            return;
        IsInitialized = true;
        Analytics.Instance.LogInstallation();
        Listeners.Call(OnInitialized);
        CallLater(nameof(SendUserProperties), PropertiesDelay);
    }

    public void SendUserProperties()
    {
        var consent = ConsentController.Consent;
        Analytics.Instance.SetUserProperty(
            UserProperty.Ads_UserType,
            consent.AllowsPersonalData ? "Personalize" : "NonPersonalize"
        );
        Analytics.Instance.SetUserProperty(UserProperty.GDPR_UserType, consent.IsInEurope ? "GDPRUser" : "NonGDPRUser");
    }

    public void TellConfigReady() => Listeners.Call(OnConfigReady);

    // ---- For crash reports ----

    /// <summary>Notes what the player has just done, or what has just happened.</summary>
    public void LogForCrashReport(string logMessage)
    {
        LastCrashLog = logMessage;
        Online.Telemetry.Breadcrumb(logMessage);
    }

    /// <summary>Notes something that stays true for a while, such as the screen that is shown.</summary>
    public void SetCustomKey(string key, string value) => Online.Telemetry.Key(key, value);
}
