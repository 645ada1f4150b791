using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Clips that pay a reward. Whoever offers one enables its button while <see cref="IsAdAvailable(AdPlacement)"/>, calls
/// <see cref="ShowRewardedVideo"/> with its placement and grants the reward itself when <see cref="OnAdVideoCompleted"/> comes
/// and <see cref="CurrentPlacement"/> is still its own placement: the event goes to all who listen.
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
        RepeatTournament = 8,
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
    public AdPlacement CurrentPlacement = AdPlacement.Other;

    /// <summary>A clip was shown and its outcome has not been told.</summary>
    public bool IsOutcomeAwaited;

    public bool IsClipWatched, HasClipFailed;

    /// <summary>How many clips buyers have seen to the end in this session, by place.</summary>
    public int PowerAdShownCount, LifeAdShownCount, RescueAdShownCount;

    /// <summary>From the player's row in the cloud; only kept there.</summary>
    public bool IsAdvertEnabledFromServer = true;

    /// <summary>The player has bought the game free of advertising. Clips with a reward are still offered.</summary>
    public int AdRemovalFlag
    {
        get => Settings.GetInt(AdRemoval.Key);
        set => Settings.SetInt(AdRemoval.Key, value);
    }

    /// <summary>Whether a video button may be pressed. All placements share one clip.</summary>
    public bool IsAdAvailable() => !GameEditor.IsMakingLevels && Internet.IsReachable && isClipLoaded;

    /// <summary>Shows the clip that is ready. Without one nothing happens, and no event comes.</summary>
    public void ShowRewardedVideo(AdPlacement placement)
    {
        CurrentPlacement = placement;
        if (!isClipLoaded) return;
        isClipLoaded = false;
        FirebaseController.Instance.LogForCrashReport("admob_video_show");
        IsOutcomeAwaited = true;
        Online.Ask("show clip", services => services.Ads.Show(AdKind.Rewarded), OnClipEnded, RequestTimeout.Player);
    }

    private void OnClipEnded(Answer<AdEnd> answer)
    {
        if (answer is { IsDone: true, Value: AdEnd.Earned }) OnRewardEarned();
        OnClipClosed();
    }

    private void OnRewardEarned()
    {
        if (IsOutcomeAwaited) IsClipWatched = true;
        FirebaseController.Instance.LogForCrashReport("admob_video_rewarded");
    }

    private void OnClipClosed()
    {
        if (IsOutcomeAwaited)
        {
            HasClipFailed = !IsClipWatched;
            CallLater(nameof(ReportOutcome), OutcomeDelay);
        }

        FirebaseController.Instance.LogForCrashReport("admob_video_close");
    }

    /// <summary>Tells the outcome and gets the next clip.</summary>
    public void ReportOutcome()
    {
        if (IsClipWatched)
        {
            ReportCompleted();
            Analytics.Instance.UpdateVideoCount(true);
        }
        else if (HasClipFailed)
        {
            ReportFailed();
        }

        IsOutcomeAwaited = IsClipWatched = HasClipFailed = false;
        Analytics.Instance.NoteVideoShown();
        LoadAgainIn(NextClipDelay);
    }

    public void ReportCompleted()
    {
        Listeners.Call(OnAdVideoCompleted);
        if (UserProfile.GetPurchaseCount() > 0) CountForBuyer();
        Settings.CountUp(ShownKey);
        Settings.SetInt("WatchVideoSession", SessionManager.Instance.SessionCount);
    }

    public void ReportFailed() => Listeners.Call(OnAdVideoFailed);

    // ---- Videos of other services ----

    public static bool HasWindowsStoreAds() => false;

    /// <summary>Their outcome goes the way of every clip.</summary>
    public void ReportOutsideOutcome(bool result)
    {
        (IsClipWatched, HasClipFailed) = (result, !result);
        ReportOutcome();
    }

    public void ReportHouseVideoCompleted() => ReportOutsideOutcome(result: true);

    public void ReportHouseVideoFailed() => ReportOutsideOutcome(result: false);

    public void TakeIronsourceOutcome()
    {
        if (IronsourceAdsController.Instance is not { IsVideoCompleted: true } page || page == null) return;
        page.IsVideoCompleted = false;
        ReportHouseVideoCompleted();
    }

    // ---- Counts ----

    /// <summary>A new session begins.</summary>
    public void ResetAdsSessionCount() => PowerAdShownCount = LifeAdShownCount = RescueAdShownCount = 0;

    public int GetTotalAdsShown() => Settings.GetInt(ShownKey);

    public float GetAverageAdsPerSession() => (float)GetTotalAdsShown() / Math.Max(SessionManager.Instance.SessionCount, 1);

    private void CountForBuyer()
    {
        if (CurrentPlacement == AdPlacement.Rescue) RescueAdShownCount++;
        else if (CurrentPlacement == AdPlacement.BoostScreen) PowerAdShownCount++;
        else if (CurrentPlacement == AdPlacement.LifeScreen) LifeAdShownCount++;
    }
}
