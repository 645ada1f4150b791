using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins to measure play once the player has agreed to it, and holds the values that the makers can tune.
/// </summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    private const float PropertiesDelay = 2;

    public RemoteConfig Config = null!;

    /// <summary>Measuring has begun in this run.</summary>
    public bool IsInitialized { get; private set; }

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
            UserProperty.AdvertConsent,
            consent.AllowsPersonalData ? "Personalize" : "NonPersonalize"
        );
        Analytics.Instance.SetUserProperty(UserProperty.ConsentRegion, consent.IsInEurope ? "GDPRUser" : "NonGDPRUser");
    }

    public void TellConfigReady() => Listeners.Call(OnConfigReady);
}
