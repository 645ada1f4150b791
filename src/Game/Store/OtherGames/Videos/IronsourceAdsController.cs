using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For editions in a browser: there, another page shows videos for a reward. It tells here whether it has one, and
/// whether the player has seen it to its end.
/// </summary>
public sealed class IronsourceAdsController : Component
{
    public static IronsourceAdsController? Instance { get; private set; }

    public static event Action<bool>? OnVideoCompleted;

    /// <summary>A video was seen to its end, and nobody has taken that result yet.</summary>
    private bool hasCompletedVideo;

    public bool IsReady { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <summary>The page calls this by its name.</summary>
    /// <param name="eventName">A name of <see cref="IronsourceStatus"/>. Any other is passed over.</param>
    public void WebViewScriptNotify(string eventName)
    {
        if (!Enum.TryParse(eventName, out IronsourceStatus status))
            return;
        switch (status)
        {
            case IronsourceStatus.READY:
                IsReady = true;
                break;
            case IronsourceStatus.INIT_ERROR or IronsourceStatus.NO_CAMPAIGNS or IronsourceStatus.AD_BLOCK:
                IsReady = false;
                break;
            case IronsourceStatus.COMPLETION:
                IsReady = false;
                hasCompletedVideo = true;
                OnVideoCompleted?.Invoke(true);
                break;
        }
    }

    /// <returns>Whether a video was seen to its end since somebody asked last.</returns>
    public bool TakeCompletedVideo()
    {
        var result = hasCompletedVideo;
        hasCompletedVideo = false;
        return result;
    }

    /// <summary>Without a page there is nothing to show.</summary>
    public void ShowAds() => Log.Info("No page shows videos here");
}
