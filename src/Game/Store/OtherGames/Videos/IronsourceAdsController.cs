using Pelloria.Engine;

namespace Pelloria.Game;

public enum IronRVStatus
{
    NONE = 0,
    INIT_ERROR = 1,
    READY = 2,
    OPEN = 3,
    CLOSE = 4,
    COMPLETION = 5,
    NO_CAMPAIGNS = 6,
    AD_BLOCK = 7,
}

/// <summary>Hears from a page that shows videos how they are getting on. The desktop has no such page.</summary>
public sealed class IronsourceAdsController : Component
{
    public static IronsourceAdsController? Instance;

    public static event Action<bool>? OnIronSourceAdVideoCompleted;

    public IronRVStatus status;

    public bool isReady, isVideoCompleted;

    protected override void OnCreate() => Instance = this;

    public void WebViewScriptNotify(string eventName)
    {
        status = Enum.TryParse(eventName, out IronRVStatus told) && Enum.IsDefined(told) ? told : IronRVStatus.NONE;
        if (status is IronRVStatus.INIT_ERROR or IronRVStatus.NO_CAMPAIGNS or IronRVStatus.AD_BLOCK or IronRVStatus.COMPLETION) isReady = false;
        if (status == IronRVStatus.READY) isReady = true;
        if (status != IronRVStatus.COMPLETION) return;
        isVideoCompleted = true;
        OnIronSourceAdVideoCompleted?.Invoke(true);
    }

    public void ShowAds() => Log.Info("No page shows videos here");
}
