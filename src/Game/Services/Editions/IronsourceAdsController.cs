using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For editions in a browser, where the page around the game shows the videos that pay a reward. It tells here whether
/// it has one, and whether the player has seen it to its end.
/// </summary>
public sealed class IronsourceAdsController : Component
{
    /// <summary>A video was seen to its end, and its reward has not been paid yet.</summary>
    private bool owesReward;

    /// <summary>The page has a video that it can show.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The page calls this by its name.</summary>
    /// <param name="eventName">What has happened, in the page's own words. Any others are passed over.</param>
    public void WebViewScriptNotify(string eventName)
    {
        switch (eventName)
        {
            case "READY":
                IsReady = true;
                break;
            case "INIT_ERROR" or "NO_CAMPAIGNS" or "AD_BLOCK":
                IsReady = false;
                break;
            case "COMPLETION":
                IsReady = false;
                owesReward = true;
                break;
        }
    }

    /// <summary>Lets the window that has offered the video pay its reward, once for each video.</summary>
    public void PayReward()
    {
        if (!owesReward)
            return;
        owesReward = false;
        AdMobController.Instance.ReportClipOfOtherService();
    }
}
