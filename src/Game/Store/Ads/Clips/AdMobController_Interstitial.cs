using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps a clip for the way between two levels. The window before the newest level has one loaded, the window after a level shows
/// it: both ask which levels may have one, and <see cref="AdsAttemptCounter"/> how often.
/// </summary>
public sealed class AdMobController_Interstitial : Singleton<AdMobController_Interstitial>
{
    private const string SpacingKey = "StoreVideoAdLevel";
    private const float StartDelay = 2;

    public string adUnitId = AdMobController.NoUnit;

    public bool IsInitialize;

    /// <summary>Something on the device keeps clips away; none is asked for any more in this run.</summary>
    public bool AdsBlockerDetected;

    private bool isLoaded, isRequested;

    private static RemoteConfig Remote => FirebaseController.Instance.remoteConfig;

    /// <summary>The clips have started.</summary>
    public void Init() => CallLater(nameof(EnableAdMob), StartDelay);

    public void EnableAdMob()
    {
        adUnitId = KeyManager.Instance.GetFieldValue_string("InterstitialAdUnit", "");
        Settings.SetInt(SpacingKey, 0);
        IsInitialize = true;
    }

    // ---- Which levels ----

    /// <summary>Whether one may be loaded for the present level.</summary>
    public bool isShowInterstitialInLevel() => IsForThisLevel(UserProfile.LastUnlokedLevel > Remote.inter_ads_cap_level);

    /// <summary>Whether one may be shown now. At the first level of the clips it may, though none is loaded there yet.</summary>
    public bool CheckIfIAdsToBeServed() => !AdRemoval.IsOwned && IsForThisLevel(UserProfile.LastUnlokedLevel >= Remote.inter_ads_cap_level);

    private static bool IsForThisLevel(bool isFarEnough)
    {
        var (remote, level, session) = (Remote, UserProfile.CurrentLevel, SessionManager.instance.SessionCount);
        var isOne = isFarEnough || remote.inter_ads_fix_levels.Contains(level);
        if (session <= 1) isOne &= remote.show_ad_on_first_session != "false";
        // Whoever has just begun sees one only after a few chosen levels.
        if (level < remote.first_review_lv_no) isOne = remote.before_first_review_ads_lvls_list.Contains(level);
        // Nobody is disturbed shortly before being asked for stars again.
        if (session >= Settings.GetInt(NativeReview_Manager.LastSession) + remote.second_review_session_count
            && level >= remote.second_review_lv_no - remote.lv_to_stop_ads_before_review) isOne &= level > remote.second_review_lv_no;
        return isOne;
    }

    // ---- The clip ----

    public void RequestInterstitial()
    {
        if (AdsBlockerDetected || !Constants.isAdMobAdsEnable || !IsInitialize || isRequested || !isShowInterstitialInLevel() || IsAdAvailable()) return;
        (isLoaded, isRequested) = (false, true);
        var isPersonal = AdMobController.Instance.npaValue == 0;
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
            FirebaseController.Instance.LogCrashlyticsLogs("admob_interstitial_load");
            return;
        }

        var failure = AdMobController.FailureOf(answer);
        AdsBlockerDetected |= AdMobController.IsBlocked(failure);
        FirebaseController.Instance.LogCrashlyticsLogs("admob_interstitial_failtoload");
        Analytics.Instance.LogInterstitialAdsFailInfo(failure.Domain, failure.Code, failure.Text);
    }

    /// <summary>Whether one is ready that may be shown now.</summary>
    public bool IsAdAvailable()
    {
        if (AdRemoval.IsOwned) Drop();
        return isLoaded && Internet.IsReachable && CheckIfIAdsToBeServed();
    }

    /// <summary>Shows the one that is ready, if any.</summary>
    public bool ShowInterstitial()
    {
        if (AdRemoval.IsOwned) Drop();
        if (!isLoaded) return false;
        isLoaded = false;
        Settings.SetInt(SpacingKey, UserProfile.CurrentLevel + Remote.inter_ads_interval);
        FirebaseController.Instance.LogCrashlyticsLogs("admob_interstitial_show");
        Online.Ask("show clip between levels", Open, _ => FirebaseController.Instance.LogCrashlyticsLogs("admob_interstitial_close"), RequestTimeout.Player);
        return true;
    }

    private static Task<AdEnd> Open(Services services)
    {
        var end = services.Ads.Show(AdKind.BetweenLevels);
        if (!end.IsCompleted) FirebaseController.Instance.LogCrashlyticsLogs("admob_interstitial_open");
        return end;
    }

    /// <summary>The clip that is ready will not be shown.</summary>
    public void Drop() => isLoaded = false;
}
