using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Clips that pay a reward. Whoever offers one enables its button while <see cref="IsAdAvailable(AdPlacement)"/>, calls
/// <see cref="ShowRewardedVideo"/> with its placement and grants the reward itself when <see cref="OnAdVideoCompleted"/> comes
/// and <see cref="currentAd"/> is still its own placement: the event goes to all who listen.
/// </summary>
public sealed partial class AdMobController : Singleton<AdMobController>
{
    /// <summary>Where a clip is shown from.</summary>
    public enum AdPlacement
    {
        Rescue = 1,
        LifeScreen = 2,
        BoostScreen = 3,
        Other = 4,
        DoubleDailyRewards = 5,
        FreeCoins = 6,
        FreePower = 7,
        ReMatchEvent = 8,
        FreeMoves = 9,
        PowerCombo = 10,
        InAppFailCoins = 11,
    }

    /// <summary>Settings key: clips that the player has seen to the end.</summary>
    internal const string ShownKey = "TotalAdsShown";

    private const float OutcomeDelay = 0.2f, NextClipDelay = 2;

    /// <summary>The clip was seen to its end, or not. Exactly one of them comes for each clip that was shown.</summary>
    public static event Action? OnAdVideoCompleted, OnAdVideoFailed;

    /// <summary>A clip has been loaded and can be offered.</summary>
    public static event Action? OnClipReady;

    /// <summary>Placement of the latest clip.</summary>
    public AdPlacement currentAd = AdPlacement.Other;

    /// <summary>A clip was shown and its outcome has not been told.</summary>
    public bool isAdClicked;

    public bool isWatchSuccessfully, isWatchfailed;

    /// <summary>How many clips buyers have seen to the end in this session, by place.</summary>
    public int powerAdShownCount, lifeAdShownCount, rescueAdShownCount;

    /// <summary>From the player's row in the cloud; only kept there.</summary>
    public bool IsAdvertEnabledFromServer = true;

    /// <summary>The player has bought the game free of advertising. Clips with a reward are still offered.</summary>
    public int removeAds
    {
        get => Settings.GetInt(AdRemoval.Key);
        set => Settings.SetInt(AdRemoval.Key, value);
    }

    /// <summary>Whether a video button may be pressed. All placements share one clip.</summary>
    public bool IsAdAvailable(AdPlacement adFrom) => Constants.isAdMobAdsEnable && Internet.IsReachable && isClipLoaded;

    /// <summary>Shows the clip that is ready. Without one nothing happens, and no event comes.</summary>
    public void ShowRewardedVideo(AdPlacement placement)
    {
        currentAd = placement;
        if (!isClipLoaded) return;
        isClipLoaded = false;
        FirebaseController.Instance.LogCrashlyticsLogs("admob_video_show");
        isAdClicked = true;
        Online.Ask("show clip", services => services.Ads.Show(AdKind.Rewarded), OnClipEnded, RequestTimeout.Player);
    }

    private void OnClipEnded(Answer<AdEnd> answer)
    {
        if (answer is { IsDone: true, Value: AdEnd.Earned }) OnRewardEarned();
        OnClipClosed();
    }

    private void OnRewardEarned()
    {
        if (isAdClicked) isWatchSuccessfully = true;
        FirebaseController.Instance.LogCrashlyticsLogs("admob_video_rewarded");
    }

    private void OnClipClosed()
    {
        if (isAdClicked)
        {
            isWatchfailed = !isWatchSuccessfully;
            CallLater(nameof(SuccessfullyAdDisplay), OutcomeDelay);
        }

        FirebaseController.Instance.LogCrashlyticsLogs("admob_video_close");
    }

    /// <summary>Tells the outcome and gets the next clip.</summary>
    public void SuccessfullyAdDisplay()
    {
        if (isWatchSuccessfully)
        {
            AdsSuccessfullyCallback();
            Analytics.Instance.Firebase_SetuserAdwatchCount(true);
        }
        else if (isWatchfailed)
        {
            AdsfailedCallback();
        }

        isAdClicked = isWatchSuccessfully = isWatchfailed = false;
        Analytics.Instance.Firebase_UpdateAdLoadedFlag();
        LoadAgainIn(NextClipDelay);
    }

    public void AdsSuccessfullyCallback()
    {
        Listeners.Call(OnAdVideoCompleted);
        if (UserProfile.GetTotalInAppCount() > 0) CountForBuyer();
        Settings.CountUp(ShownKey);
        Settings.SetInt("WatchVideoSession", SessionManager.instance.SessionCount);
    }

    public void AdsfailedCallback() => Listeners.Call(OnAdVideoFailed);

    // ---- Videos of other services ----

    public static bool showAdsForWindowStore() => false;

    /// <summary>Their outcome goes the way of every clip.</summary>
    public void ResultFromIronSourceController(bool result, bool isIronsource)
    {
        (isWatchSuccessfully, isWatchfailed) = (result, !result);
        SuccessfullyAdDisplay();
    }

    public void StaticVideoAdsSucessfully() => ResultFromIronSourceController(result: true, isIronsource: true);

    public void StaticVideoAdsFailed() => ResultFromIronSourceController(result: false, isIronsource: true);

    public void CheckSuccessfullyVideoCompleted()
    {
        if (IronsourceAdsController.Instance is not { isVideoCompleted: true } page || page == null) return;
        page.isVideoCompleted = false;
        StaticVideoAdsSucessfully();
    }

    // ---- Counts ----

    /// <summary>A new session begins.</summary>
    public void ResetAdsSessionCount() => powerAdShownCount = lifeAdShownCount = rescueAdShownCount = 0;

    public int GetTotalAdsShown() => Settings.GetInt(ShownKey);

    public float GetAvgAdsPerSession() => (float)GetTotalAdsShown() / Math.Max(SessionManager.instance.SessionCount, 1);

    private void CountForBuyer()
    {
        if (currentAd == AdPlacement.Rescue) rescueAdShownCount++;
        else if (currentAd == AdPlacement.BoostScreen) powerAdShownCount++;
        else if (currentAd == AdPlacement.LifeScreen) lifeAdShownCount++;
    }
}
