using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps an advertising banner loaded, which <see cref="AdMobBanner"/> then shows. The banner only fits an upright
/// window, so the layout is locked upright before the first one is requested.
/// </summary>
public sealed class BannerLoader : Singleton<BannerLoader>
{
    /// <summary>Seconds until the window is locked upright.</summary>
    private const float LockDelay = 2;

    /// <summary>Seconds from the lock to the first request.</summary>
    private const float FirstRequestDelay = 3;

    private readonly PreloadedAd banner = new(AdKind.Banner)
    {
        RequestName = "load banner",
        CrashKey = "banner_ad",
        LoadedNote = "admob_banner_loaded",
        FailedNote = "admob_banner_failtoload",
        ReportFailure = static failure =>
            Analytics.Instance.LogBannerFailure(failure.Domain, failure.Code, failure.Text),
    };

    private readonly UprightLock uprightLock = new();

    public bool IsLoaded => banner.IsLoaded;

    // ---- The upright window ----

    /// <summary>Locks the window upright in a moment, and then requests a banner.</summary>
    internal void LockAndRequestSoon()
    {
        if (!IsCallPending(nameof(LockUpright)))
            CallLater(nameof(LockUpright), LockDelay);
    }

    private void LockUpright()
    {
        uprightLock.Close();
        RequestIn(FirstRequestDelay);
    }

    /// <summary>Forgets the loaded banner, requests no other, and lets the window be turned again.</summary>
    internal void Stop()
    {
        CancelCalls();
        banner.ForgetLoaded();
        banner.ForgetRequest();
        uprightLock.Open();
    }

    // ---- Requests ----

    /// <summary>Requests a banner, unless one is loaded, shown or on its way, or the last request has failed.</summary>
    internal void RequestIfNone(float delay)
    {
        if (banner.IsMissing && !AdMobBanner.Instance.IsShown)
            RequestIn(delay);
    }

    private void RequestIn(float seconds)
    {
        CancelCalls(nameof(RequestBanner));
        CallLater(nameof(RequestBanner), seconds);
    }

    /// <summary>
    /// Requests a banner at once if the window is locked upright. If not, locks it first, which leads back here.
    /// </summary>
    public void RequestBanner()
    {
        // Levels ask for a banner even before the player has accepted the terms.
        if (!AdService.Instance.HasStarted)
            return;
        if (!uprightLock.IsClosed)
        {
            LockAndRequestSoon();
            return;
        }

        if (!MayRequest())
        {
            // The next one who wants a banner tries again.
            banner.ForgetRequest();
            return;
        }

        banner.Request(OnAnswered);
    }

    private bool MayRequest()
    {
        if (AdRemoval.IsOwned || banner.HasAdBlocker || !Internet.IsReachable)
            return false;
        var firstLevel = Settings.GetInt("bannerads_cap_level", FirebaseController.Instance.Config.FirstBannerLevel);
        return UserProfile.LastUnlockedLevel >= firstLevel;
    }

    private void OnAnswered(Answer<AdLoad> answer)
    {
        if (this == null || !AdMobBanner.IsOn)
            return;
        if (banner.TakeAnswer(answer))
        {
            BannerAdController.ShowBanner();
            return;
        }

        // The failed request is not forgotten, so that the service is not asked again and again.
        banner.ForgetLoaded();
        // Without a banner the window need not stay upright.
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>For tests: as if the advertising service had sent a banner.</summary>
    internal void NoteLoaded() => banner.MarkAsLoaded();

    internal void ForgetLoadedBanner() => banner.ForgetLoaded();
}
