using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets the banner at the lower edge, shows and hides it. It keeps the game upright, so it is off on the desktop unless the build
/// value or the developer panel wants it.
/// </summary>
public sealed class AdMobBanner : Singleton<AdMobBanner>
{
    private const float StartDelay = 2, FirstDelay = 3, NextDelay = 2, AskedDelay = 0.2f, TurnTime = 5;

    /// <summary>A banner has been asked for. It stays so after a failure: nobody is asked again in this run.</summary>
    private bool isRequested;

    private bool isInitialized;

    /// <summary>Advertising had not been removed when the game started.</summary>
    private bool hadAdsAtStart;

    /// <summary>Something on the device keeps banners away; none is asked for any more in this run.</summary>
    private bool hasAdBlocker;

    public bool IsLoaded { get; private set; }

    public bool IsShown { get; private set; }

    public static bool IsOn => Online.Switches.Banner ?? KeyManager.Instance.GetText("BannerAds", "false") == "true";

    protected override void OnEnable() => hadAdsAtStart = !AdRemoval.IsOwned;

    /// <summary>The clips have started.</summary>
    public void Init()
    {
        _ = BannerAdController.Instance;
        if (hadAdsAtStart && IsOn) CallLater(nameof(EnableAdMob), StartDelay);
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
        BannerAdController.HideBanner();
        CancelCalls();
        var kept = isInitialized;
        isRequested = IsLoaded = isInitialized = false;
        if (kept) OrientationDetector.Instance.UnlockOrientation(true);
    }

    public void EnableAdMob()
    {
        isInitialized = true;
        var isWide = OrientationDetector.IsLandscape;
        if (isWide)
        {
            InputController.Instance.DisableInputFor(TurnTime);
            GameUIController.Instance.ShowLoadingScreen(TurnTime, false);
        }

        OrientationDetector.Instance.LockUpright();
        RequestIn(FirstDelay);
    }

    // ---- Getting one ----

    public bool IsInternetAvailable() => Internet.IsReachable;

    /// <summary>Whether there is one. If none has been asked for, one is.</summary>
    public bool IsBannerAvailable()
    {
        if (!IsOn || AdRemoval.IsOwned || !IsInternetAvailable()) return false;
        if (!isRequested && !IsShown && !IsLoaded) RequestIn(AskedDelay);
        return IsLoaded;
    }

    public void RequestBanner()
    {
        // Levels ask for a banner even before the player has accepted the terms.
        if (!AdMobController.Instance.IsInitialized) return;
        if (!isInitialized)
        {
            if (!IsCallPending(nameof(EnableAdMob))) CallLater(nameof(EnableAdMob), StartDelay);
            return;
        }

        isRequested = false;
        var firstLevel = Settings.GetInt("bannerads_cap_level", FirebaseController.Instance.Config.bannerads_cap_level);
        if (AdRemoval.IsOwned || hasAdBlocker || !IsInternetAvailable() || UserProfile.LastUnlockedLevel < firstLevel) return;
        (IsLoaded, isRequested) = (false, true);
        var isPersonal = AdMobController.Instance.NonPersonalizedFlag == 0;
        Online.Ask("load banner", services => services.Ads.Load(AdKind.Banner, isPersonal), OnLoaded);
    }

    private void RequestIn(float seconds)
    {
        CancelCalls(nameof(RequestBanner));
        CallLater(nameof(RequestBanner), seconds);
    }

    internal void NoteLoaded() => (IsLoaded, isRequested) = (true, false);

    private void OnLoaded(Answer<AdLoad> answer)
    {
        if (this == null || !IsOn) return;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            NoteLoaded();
            AdMobController.NoteLoaded("banner_ad", answer.Value);
            FirebaseController.Instance.LogForCrashReport("admob_banner_loaded");
            if (IsBannerAvailable()) BannerAdController.ShowBanner();
            return;
        }

        IsLoaded = false;
        HideStripOfLevel();
        OrientationDetector.Instance.UnlockOrientation(true);
        var failure = AdMobController.FailureOf(answer);
        hasAdBlocker |= AdMobController.IsBlocked(failure);
        FirebaseController.Instance.LogForCrashReport("admob_banner_failtoload");
        Analytics.Instance.LogBannerFailure(failure.Domain, failure.Code, failure.Text);
    }

    // ---- Showing it ----

    public void ShowBanner()
    {
        if (!IsInternetAvailable())
        {
            IsLoaded = false;
            return;
        }

        if (IsLoaded)
        {
            IsShown = true;
            ShowStrip(true);
            Online.Ask("show banner", services => services.Ads.Show(AdKind.Banner), null, RequestTimeout.Player);
        }

        if (IsOn && !isRequested && !IsShown) RequestIn(NextDelay);
    }

    public void HideBanner()
    {
        if (IsShown)
        {
            Online.Ask("hide banner", services =>
            {
                services.Ads.Hide(AdKind.Banner);
                return Task.CompletedTask;
            }, null, RequestTimeout.Player);
        }

        IsShown = false;
        ShowStrip(false);
    }

    private static void ShowStrip(bool isShown)
    {
        var strip = GameUIController.HasInstance ? GameUIController.Instance.BannerStrip : null;
        if (strip != null) strip.SetActive(isShown);
        if (!isShown) HideStripOfLevel();
    }

    private static void HideStripOfLevel()
    {
        var strip = LevelScreen.Instance == null ? null : LevelScreen.Instance.BannerAdSeparator;
        if (strip != null) strip.SetActive(false);
    }
}
