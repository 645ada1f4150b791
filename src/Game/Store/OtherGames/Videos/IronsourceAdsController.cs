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
    public static IronsourceAdsController? Instance { get; private set; }

    public static event Action<bool>? OnVideoCompleted;

    /// <summary>A video was seen to its end, and that has not been told.</summary>
    private bool hasCompletedVideo;

    public bool IsReady { get; private set; }

    protected override void OnCreate() => Instance = this;

    public void WebViewScriptNotify(string eventName)
    {
        var status = Enum.TryParse(eventName, out IronsourceStatus told) && Enum.IsDefined(told) ? told : IronsourceStatus.NONE;
        if (status is IronsourceStatus.INIT_ERROR or IronsourceStatus.NO_CAMPAIGNS or IronsourceStatus.AD_BLOCK or IronsourceStatus.COMPLETION) IsReady = false;
        if (status == IronsourceStatus.READY) IsReady = true;
        if (status != IronsourceStatus.COMPLETION) return;
        hasCompletedVideo = true;
        OnVideoCompleted?.Invoke(true);
    }

    /// <returns>Whether a video was seen to its end since somebody asked last.</returns>
    public bool TakeCompletedVideo()
    {
        var result = hasCompletedVideo;
        hasCompletedVideo = false;
        return result;
    }

    public void ShowAds() => Log.Info("No page shows videos here");
}
