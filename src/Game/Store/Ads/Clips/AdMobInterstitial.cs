using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps a clip for the way between two levels. The window before the newest level has one loaded, the window after a level shows
/// it: both ask which levels may have one, and <see cref="AdsAttemptCounter"/> how often.
/// </summary>
public sealed class AdMobInterstitial : Singleton<AdMobInterstitial>
{
    private const string SpacingKey = "StoreVideoAdLevel";
    private const float StartDelay = 2;

    private bool isInitialized;

    /// <summary>Something on the device keeps clips away; none is asked for any more in this run.</summary>
    public bool HasAdBlocker { get; private set; }

    private bool isLoaded, isRequested;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>The clips have started.</summary>
    public void Init() => CallLater(nameof(EnableAdMob), StartDelay);

    public void EnableAdMob()
    {
        Settings.SetInt(SpacingKey, 0);
        isInitialized = true;
    }

    // ---- Which levels ----

    /// <summary>Whether one may be loaded for the present level.</summary>
    public bool CanLoadInLevel() => IsForThisLevel(UserProfile.LastUnlockedLevel > Remote.inter_ads_cap_level);

    /// <summary>Whether one may be shown now. At the first level of the clips it may, though none is loaded there yet.</summary>
    public bool CanShowNow() => !AdRemoval.IsOwned && IsForThisLevel(UserProfile.LastUnlockedLevel >= Remote.inter_ads_cap_level);

    private static bool IsForThisLevel(bool isFarEnough)
    {
        var (remote, level, session) = (Remote, UserProfile.CurrentLevel, SessionManager.Instance.SessionCount);
        var isOne = isFarEnough || remote.inter_ads_fix_levels.Contains(level);
        if (session <= 1) isOne &= remote.show_ad_on_first_session != "false";
        // Whoever has just begun sees one only after a few chosen levels.
        if (level < remote.first_review_lv_no) isOne = remote.before_first_review_ads_lvls_list.Contains(level);
        // Nobody is disturbed shortly before being asked for stars again.
        if (session >= Settings.GetInt(StoreReviewManager.LastSession) + remote.second_review_session_count
            && level >= remote.second_review_lv_no - remote.lv_to_stop_ads_before_review) isOne &= level > remote.second_review_lv_no;
        return isOne;
    }

    // ---- The clip ----

    public void RequestInterstitial()
    {
        if (HasAdBlocker || GameEditor.IsMakingLevels || !isInitialized || isRequested || !CanLoadInLevel() || IsAdAvailable()) return;
        (isLoaded, isRequested) = (false, true);
        var isPersonal = AdMobController.Instance.NonPersonalizedFlag == 0;
        Online.Ask("load clip between levels", services => services.Ads.Load(AdKind.BetweenLevels, isPersonal), OnLoaded);
    }

    private void OnLoaded(Answer<AdLoad> answer)
    {
        if (this == null) return;
        isRequested = false;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            isLoaded = true;
            AdMobController.NoteLoaded("interstitial_ad", answer.Value);
            FirebaseController.Instance.LogForCrashReport("admob_interstitial_load");
            return;
        }

        var failure = AdMobController.FailureOf(answer);
        HasAdBlocker |= AdMobController.IsBlocked(failure);
        FirebaseController.Instance.LogForCrashReport("admob_interstitial_failtoload");
        Analytics.Instance.LogInterstitialFailure(failure.Domain, failure.Code, failure.Text);
    }

    /// <summary>Whether one is ready that may be shown now.</summary>
    public bool IsAdAvailable()
    {
        if (AdRemoval.IsOwned) Drop();
        return isLoaded && Internet.IsReachable && CanShowNow();
    }

    /// <summary>Shows the one that is ready, if any.</summary>
    public bool ShowInterstitial()
    {
        if (AdRemoval.IsOwned) Drop();
        if (!isLoaded) return false;
        isLoaded = false;
        Settings.SetInt(SpacingKey, UserProfile.CurrentLevel + Remote.inter_ads_interval);
        FirebaseController.Instance.LogForCrashReport("admob_interstitial_show");
        Online.Ask("show clip between levels", Open, _ => FirebaseController.Instance.LogForCrashReport("admob_interstitial_close"), RequestTimeout.Player);
        return true;
    }

    private static Task<AdEnd> Open(Services services)
    {
        var end = services.Ads.Show(AdKind.BetweenLevels);
        if (!end.IsCompleted) FirebaseController.Instance.LogForCrashReport("admob_interstitial_open");
        return end;
    }

    /// <summary>The clip that is ready will not be shown.</summary>
    public void Drop() => isLoaded = false;
}
