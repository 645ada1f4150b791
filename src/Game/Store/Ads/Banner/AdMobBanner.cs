using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads, shows and hides the advertising banner at the window's lower edge. The banner only fits an upright window, so
/// the game is locked upright for it. Therefore the desktop has no banners, unless the build value "BannerAds" or the
/// developer panel switches them on.
/// </summary>
public sealed class AdMobBanner : Singleton<AdMobBanner>
{
    /// <summary>Seconds for which a loading screen hides how the window turns upright.</summary>
    private const float TurnTime = 5;

    private const float DelayUntilUpright = 2;

    /// <summary>Seconds until a banner is requested, after what the name says.</summary>
    private const float DelayAfterUpright = 3,
        DelayAfterShowing = 2,
        DelayAfterQuestion = 0.2f;

    /// <summary>Stays "requested" after a failure, so that the service is not asked again and again.</summary>
    private AdLoadState loadState;

    /// <summary>The window has been locked upright, so banners may be asked for.</summary>
    private bool isUpright;

    /// <summary>When the game was started, the player had not paid for removing the advertising.</summary>
    private bool hadAdsAtStart;

    /// <summary>Something on the device keeps banners away. None is asked for until the game is started anew.</summary>
    private bool hasAdBlocker;

    public bool IsLoaded => loadState == AdLoadState.Loaded;

    public bool IsShown { get; private set; }

    public static bool IsOn => Online.Switches.Banner ?? KeyManager.Instance.GetText("BannerAds", "false") == "true";

    protected override void OnEnable() => hadAdsAtStart = !AdRemoval.IsOwned;

    /// <summary>The advertising service is ready: <see cref="AdMobController"/> has started it.</summary>
    public void Init()
    {
        // Creates the controller, which from then on hides the banner when a window needs its room.
        _ = BannerAdController.Instance;
        if (hadAdsAtStart && IsOn)
            CallLater(nameof(LockUprightAndRequest), DelayUntilUpright);
    }

    /// <summary>For the developer panel.</summary>
    public void Switch(bool isOn)
    {
        Online.Switches.Banner = isOn;
        if (isOn)
            Init();
        else
            Drop();
    }

    /// <summary>Takes the banner away for good, and lets the game be turned again.</summary>
    public void Drop()
    {
        BannerAdController.HideBanner();
        CancelCalls();
        var wasUpright = isUpright;
        isUpright = false;
        loadState = AdLoadState.NotRequested;
        if (wasUpright)
            OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    public void LockUprightAndRequest()
    {
        isUpright = true;
        var isWide = OrientationDetector.IsLandscape;
        if (isWide)
        {
            InputController.Instance.DisableInputFor(TurnTime);
            GameUIController.Instance.ShowLoadingScreen(TurnTime, fadesIn: false);
        }

        OrientationDetector.Instance.LockUpright();
        RequestIn(DelayAfterUpright);
    }

    // ---- Loading a banner ----

    /// <summary>Whether a banner can be shown. If none has been requested yet, this also requests one.</summary>
    public bool HasBannerOrRequestsOne()
    {
        if (!IsOn || AdRemoval.IsOwned || !Internet.IsReachable)
            return false;
        if (loadState == AdLoadState.NotRequested && !IsShown)
            RequestIn(DelayAfterQuestion);
        return IsLoaded;
    }

    public void RequestBanner()
    {
        // Levels ask for a banner even before the player has accepted the terms.
        if (!AdMobController.Instance.IsInitialized)
            return;
        if (!isUpright)
        {
            if (!IsCallPending(nameof(LockUprightAndRequest)))
                CallLater(nameof(LockUprightAndRequest), DelayUntilUpright);
            return;
        }

        if (!MayRequest())
        {
            // The next one who wants a banner tries again.
            if (loadState == AdLoadState.Requested)
                loadState = AdLoadState.NotRequested;
            return;
        }

        loadState = AdLoadState.Requested;
        var isPersonal = AdMobController.Instance.NonPersonalizedFlag == 0;
        Online.Ask("load banner", services => services.Ads.Load(AdKind.Banner, isPersonal), OnLoaded);
    }

    private bool MayRequest()
    {
        if (AdRemoval.IsOwned || hasAdBlocker || !Internet.IsReachable)
            return false;
        var firstLevel = Settings.GetInt("bannerads_cap_level", FirebaseController.Instance.Config.FirstBannerLevel);
        return UserProfile.LastUnlockedLevel >= firstLevel;
    }

    private void RequestIn(float seconds)
    {
        CancelCalls(nameof(RequestBanner));
        CallLater(nameof(RequestBanner), seconds);
    }

    internal void NoteLoaded() => loadState = AdLoadState.Loaded;

    private void ForgetLoadedBanner()
    {
        if (IsLoaded)
            loadState = AdLoadState.NotRequested;
    }

    private void OnLoaded(Answer<AdLoad> answer)
    {
        if (this == null || !IsOn)
            return;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            NoteLoaded();
            AdMobController.NoteLoaded("banner_ad", answer.Value);
            FirebaseController.Instance.LogForCrashReport("admob_banner_loaded");
            BannerAdController.ShowBanner();
            return;
        }

        ForgetLoadedBanner();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        var failure = AdMobController.FailureOf(answer);
        hasAdBlocker |= AdMobController.IsBlocked(failure);
        FirebaseController.Instance.LogForCrashReport("admob_banner_failtoload");
        Analytics.Instance.LogBannerFailure(failure.Domain, failure.Code, failure.Text);
    }

    // ---- Showing it ----

    /// <summary>Shows the loaded banner. Without one it only requests the next.</summary>
    public void ShowBanner()
    {
        if (!Internet.IsReachable)
        {
            ForgetLoadedBanner();
            return;
        }

        if (IsLoaded)
        {
            IsShown = true;
            ShowStrip(true);
            Online.Ask("show banner", services => services.Ads.Show(AdKind.Banner), timeout: RequestTimeout.Player);
        }
        else if (IsOn && !IsShown && loadState == AdLoadState.NotRequested)
        {
            RequestIn(DelayAfterShowing);
        }
    }

    public void HideBanner()
    {
        if (IsShown)
        {
            Online.Ask(
                "hide banner",
                services =>
                {
                    services.Ads.Hide(AdKind.Banner);
                    return Task.CompletedTask;
                },
                timeout: RequestTimeout.Player
            );
        }

        IsShown = false;
        ShowStrip(false);
    }

    /// <summary>Shows or hides the background behind the banner.</summary>
    private static void ShowStrip(bool isShown)
    {
        var strip = GameUIController.HasInstance ? GameUIController.Instance.BannerStrip : null;
        if (strip != null)
            strip.SetActive(isShown);
    }
}
