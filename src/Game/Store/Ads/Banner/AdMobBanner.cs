using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the advertising service for the banner at the window's lower edge, shows and hides it. Where there are banners
/// the game cannot be turned to landscape. So there are none on the desktop, unless the build value "BannerAds" or the
/// developer panel wants them.
/// </summary>
public sealed class AdMobBanner : Singleton<AdMobBanner>
{
    /// <summary>Seconds for which a loading screen hides how the window turns upright.</summary>
    private const float TurnTime = 5;

    private const float DelayUntilUpright = 2,
        DelayAfterUpright = 3,
        DelayAfterShowing = 2,
        DelayAfterQuestion = 0.2f;

    /// <summary>
    /// A banner has been asked for. After a failure this stays true, so that the service is not asked again and again.
    /// </summary>
    private bool isRequested;

    /// <summary>The window has been locked upright, so banners may be asked for.</summary>
    private bool isUpright;

    /// <summary>The player had not paid for a game without advertising when this run began.</summary>
    private bool hadAdsAtStart;

    /// <summary>Something on the device keeps banners away. None is asked for until the game is started anew.</summary>
    private bool hasAdBlocker;

    /// <summary>The service has a banner ready to be shown.</summary>
    public bool IsLoaded { get; private set; }

    public bool IsShown { get; private set; }

    public static bool IsOn => Online.Switches.Banner ?? KeyManager.Instance.GetText("BannerAds", "false") == "true";

    protected override void OnEnable() => hadAdsAtStart = !AdRemoval.IsOwned;

    /// <summary>The advertising service is ready: <see cref="AdMobController"/> has started it.</summary>
    public void Init()
    {
        // It begins to listen for windows as soon as it exists.
        _ = BannerAdController.Instance;
        if (hadAdsAtStart && IsOn)
            CallLater(nameof(LockUpright), DelayUntilUpright);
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
        isRequested = IsLoaded = isUpright = false;
        if (wasUpright)
            OrientationDetector.Instance.UnlockOrientation(true);
    }

    /// <summary>Locks the window upright and asks for the first banner.</summary>
    public void LockUpright()
    {
        isUpright = true;
        var isWide = OrientationDetector.IsLandscape;
        if (isWide)
        {
            InputController.Instance.DisableInputFor(TurnTime);
            GameUIController.Instance.ShowLoadingScreen(TurnTime, false);
        }

        OrientationDetector.Instance.LockUpright();
        RequestIn(DelayAfterUpright);
    }

    // ---- Getting one ----

    public bool IsInternetAvailable() => Internet.IsReachable;

    /// <summary>Whether a banner can be shown. If none has been asked for yet, this also asks for one.</summary>
    public bool IsBannerAvailable()
    {
        if (!IsOn || AdRemoval.IsOwned || !IsInternetAvailable())
            return false;
        if (!isRequested && !IsShown && !IsLoaded)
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
            if (!IsCallPending(nameof(LockUpright)))
                CallLater(nameof(LockUpright), DelayUntilUpright);
            return;
        }

        isRequested = false;
        var firstLevel = Settings.GetInt("bannerads_cap_level", FirebaseController.Instance.Config.FirstBannerLevel);
        if (AdRemoval.IsOwned || hasAdBlocker || !IsInternetAvailable() || UserProfile.LastUnlockedLevel < firstLevel)
            return;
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
        if (this == null || !IsOn)
            return;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            NoteLoaded();
            AdMobController.NoteLoaded("banner_ad", answer.Value);
            FirebaseController.Instance.LogForCrashReport("admob_banner_loaded");
            if (IsBannerAvailable())
                BannerAdController.ShowBanner();
            return;
        }

        IsLoaded = false;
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

        if (IsOn && !isRequested && !IsShown)
            RequestIn(DelayAfterShowing);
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
                null,
                RequestTimeout.Player
            );
        }

        IsShown = false;
        ShowStrip(false);
    }

    /// <summary>
    /// The strip is the ground behind the banner. A level has one of its own, which is only hidden here.
    /// </summary>
    private static void ShowStrip(bool isShown)
    {
        var strip = GameUIController.HasInstance ? GameUIController.Instance.BannerStrip : null;
        if (strip != null)
            strip.SetActive(isShown);
    }
}
