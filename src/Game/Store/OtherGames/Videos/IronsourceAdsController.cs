using Pelloria.Engine;

namespace Pelloria.Game;

public enum IronsourceStatus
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

    public static event Action<bool>? OnVideoCompleted;

    public IronsourceStatus Status;

    public bool IsReady, IsVideoCompleted;

    protected override void OnCreate() => Instance = this;

    public void WebViewScriptNotify(string eventName)
    {
        Status = Enum.TryParse(eventName, out IronsourceStatus told) && Enum.IsDefined(told) ? told : IronsourceStatus.NONE;
        if (Status is IronsourceStatus.INIT_ERROR or IronsourceStatus.NO_CAMPAIGNS or IronsourceStatus.AD_BLOCK or IronsourceStatus.COMPLETION) IsReady = false;
        if (Status == IronsourceStatus.READY) IsReady = true;
        if (Status != IronsourceStatus.COMPLETION) return;
        IsVideoCompleted = true;
        OnVideoCompleted?.Invoke(true);
    }

    public void ShowAds() => Log.Info("No page shows videos here");
}
