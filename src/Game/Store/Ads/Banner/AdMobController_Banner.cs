using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets the banner at the lower edge, shows and hides it. It keeps the game upright, so it is off on the desktop unless the build
/// value or the developer panel wants it.
/// </summary>
public sealed class AdMobController_Banner : Singleton<AdMobController_Banner>
{
    private const float StartDelay = 2, FirstDelay = 3, NextDelay = 2, AskedDelay = 0.2f, TurnTime = 5;

    public string adUnitId = AdMobController.NoUnit;

    /// <summary>A banner has been asked for. It stays so after a failure: nobody is asked again in this run.</summary>
    public bool isRequestForLoad;

    public bool isShowBannerCalled, isBannerDownloaded, isInitialize;

    /// <summary>What layouts add to their own values to make room for the banner.</summary>
    public float UpdateInYAxis;

    /// <summary>Advertising had not been removed when the game started.</summary>
    public bool isBannerAdforDevice;

    /// <summary>Something on the device keeps banners away; none is asked for any more in this run.</summary>
    public bool AdsBlockerDetected;

    public static bool IsOn => Online.Switches.Banner ?? KeyManager.Instance.GetFieldValue_string("BannerAds", "false") == "true";

    protected override void OnEnable() => isBannerAdforDevice = !AdRemoval.IsOwned;

    /// <summary>The clips have started.</summary>
    public void Init()
    {
        _ = BannerAdController.Instance;
        if (isBannerAdforDevice && IsOn) CallLater(nameof(EnableAdMob), StartDelay);
    }

    /// <summary>For the developer panel.</summary>
    public void Switch(bool isOn)
    {
        Online.Switches.Banner = isOn;
        if (isOn) Init();
        else Drop();
    }

    /// <summary>There is to be none any more: the game may be turned again.</summary>
    public void Drop()
    {
        BannerAdController.UnloadBannerAd();
        CancelCalls();
        var kept = isInitialize;
        isRequestForLoad = isBannerDownloaded = isInitialize = false;
        if (kept) OrientationDetector.instance.UnlockOrientation(true);
    }

    public void EnableAdMob()
    {
        isInitialize = true;
        var isWide = OrientationDetector.IsLandscape;
        if (isWide)
        {
            InputController.instance.DisableInputForDelay(TurnTime);
            GameUIController.instance.ShowLoadingScreen(TurnTime, false);
        }

        OrientationDetector.instance.LockOrientationToPortrait(true, isWide);
        adUnitId = KeyManager.Instance.GetFieldValue_string("BannerAdUnit", "");
        RequestIn(FirstDelay);
    }

    // ---- Getting one ----

    public bool isInternetAvailable() => Internet.IsReachable;

    /// <summary>Whether there is one. If none has been asked for, one is.</summary>
    public bool isBannerAvaiable()
    {
        if (!IsOn || AdRemoval.IsOwned || !isInternetAvailable()) return false;
        if (!isRequestForLoad && !isShowBannerCalled && !isBannerDownloaded) RequestIn(AskedDelay);
        return isBannerDownloaded;
    }

    public void RequestBanner()
    {
        // Levels ask for a banner even before the player has accepted the terms.
        if (!AdMobController.Instance.isAdsInitialize) return;
        if (!isInitialize)
        {
            if (!IsCallPending(nameof(EnableAdMob))) CallLater(nameof(EnableAdMob), StartDelay);
            return;
        }

        isRequestForLoad = false;
        var firstLevel = Settings.GetInt("bannerads_cap_level", FirebaseController.Instance.remoteConfig.bannerads_cap_level);
        if (AdRemoval.IsOwned || AdsBlockerDetected || !isInternetAvailable() || UserProfile.LastUnlokedLevel < firstLevel) return;
        (isBannerDownloaded, isRequestForLoad) = (false, true);
        var isPersonal = AdMobController.Instance.npaValue == 0;
        Online.Ask("load banner", services => services.Ads.Load(AdKind.Banner, isPersonal), OnLoaded);
    }

    private void RequestIn(float seconds)
    {
        CancelCalls(nameof(RequestBanner));
        CallLater(nameof(RequestBanner), seconds);
    }

    private void OnLoaded(Answer<AdLoad> answer)
    {
        if (this == null || !IsOn) return;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            (isBannerDownloaded, isRequestForLoad) = (true, false);
            AdMobController.NoteLoaded("banner_ad", answer.Value);
            FirebaseController.Instance.LogCrashlyticsLogs("admob_banner_loaded");
            if (isBannerAvaiable()) BannerAdController.LoadBannerAd();
            return;
        }

        isBannerDownloaded = false;
        HideStripOfLevel();
        OrientationDetector.instance.UnlockOrientation(true);
        var failure = AdMobController.FailureOf(answer);
        AdsBlockerDetected |= AdMobController.IsBlocked(failure);
        FirebaseController.Instance.LogCrashlyticsLogs("admob_banner_failtoload");
        Analytics.Instance.LogBannerAdsFailInfo(failure.Domain, failure.Code, failure.Text);
    }

    // ---- Showing it ----

    public void ShowBanner()
    {
        if (!isInternetAvailable())
        {
            isBannerDownloaded = false;
            return;
        }

        if (isBannerDownloaded)
        {
            isShowBannerCalled = true;
            ShowStrip(true);
            Online.Ask("show banner", services => services.Ads.Show(AdKind.Banner), null, RequestTimeout.Player);
        }

        if (IsOn && !isRequestForLoad && !isShowBannerCalled) RequestIn(NextDelay);
    }

    public void HideBanner()
    {
        if (isShowBannerCalled)
        {
            Online.Ask("hide banner", services =>
            {
                services.Ads.Hide(AdKind.Banner);
                return Task.CompletedTask;
            }, null, RequestTimeout.Player);
        }

        isShowBannerCalled = false;
        ShowStrip(false);
    }

    private static void ShowStrip(bool isShown)
    {
        var strip = GameUIController.HasInstance ? GameUIController.instance.BannerAdSeparatorBG : null;
        if (strip != null) strip.SetActive(isShown);
        if (!isShown) HideStripOfLevel();
    }

    private static void HideStripOfLevel()
    {
        var strip = GamePlayUI.instance == null ? null : GamePlayUI.instance.BannerAdSeparator;
        if (strip != null) strip.SetActive(false);
    }
}
