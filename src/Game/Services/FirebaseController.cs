using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds the values that the makers can tune without a new version of the game, and begins to measure play once the
/// player has agreed to it.
/// </summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    /// <summary>
    /// Seconds between the report of a new installation and the facts about its player: by then the service knows it.
    /// </summary>
    private const float PropertiesDelay = 2;

    private bool isMeasuring;

    public RemoteConfig Config { get; private set; } = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Config = Object.GetOrAdd<RemoteConfig>();
    }

    protected override void OnStart() => StartAnalyticsIfAllowed();

    /// <summary>May be called at any time: measuring begins once, and not without the player's consent.</summary>
    public void StartAnalyticsIfAllowed()
    {
        if (isMeasuring || !ConsentController.AllowsUseOfData)
            return;
        isMeasuring = true;
        Analytics.Instance.LogInstallation();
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
}
