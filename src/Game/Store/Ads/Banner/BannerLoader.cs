using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps an advertising banner loaded, which <see cref="AdMobBanner"/> then shows. The banner only fits upright
/// screens, so all screens are locked upright, whatever the window's shape, before the first one is requested.
/// </summary>
public sealed class BannerLoader : Singleton<BannerLoader>
{
    /// <summary>Seconds until the layout is locked upright, and from there to the first request.</summary>
    private const float LockDelay = 2,
        FirstRequestDelay = 3;

    private readonly PreloadedAd banner = new(AdKind.Banner)
    {
        RequestName = "load banner",
        CrashKey = "banner_ad",
        LoadedNote = "admob_banner_loaded",
        FailedNote = "admob_banner_failtoload",
        ReportFailure = static failure =>
            Analytics.Instance.LogBannerFailure(failure.Domain, failure.Code, failure.Text),
        MayRetry = false,
    };

    private readonly UprightLock uprightLock = new();

    /// <summary>Runs until the next banner has been requested.</summary>
    private Routine? preparation;

    public bool IsLoaded => banner.IsLoaded;

    /// <summary>Requests a banner, unless one is loaded, shown or on its way, or the last request has failed.</summary>
    /// <param name="delay">Seconds.</param>
    internal void RequestIfNeeded(float delay)
    {
        var isPreparing = preparation is { IsRunning: true };
        if (banner.CanRequest && !AdMobBanner.Instance.IsShown && !isPreparing)
            preparation = StartRoutine(PrepareAndRequest(delay));
    }

    private IEnumerator<Wait> PrepareAndRequest(float delay)
    {
        yield return Wait.Seconds(delay);
        // Levels may ask for a banner before the advertising service has started.
        if (!AdService.Instance.HasStarted)
            yield break;

        if (!uprightLock.IsLocked)
        {
            yield return Wait.Seconds(LockDelay);
            uprightLock.Lock();
            yield return Wait.Seconds(FirstRequestDelay);
        }

        if (MayRequest())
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
        if (!AdMobBanner.IsSwitchedOn)
            return;
        if (!banner.HandleAnswer(answer))
        {
            uprightLock.Unlock();
            return;
        }

        UprightLock.LockAgain();
        BannerAdController.ShowBanner();
    }

    /// <summary>The banner can't be shown, as the connection is lost.</summary>
    internal void DiscardBanner() => banner.DiscardLoaded();

    /// <summary>Forgets the banner, requests no other, and lets the layout follow the window again.</summary>
    internal void Stop()
    {
        StopRoutine(preparation);
        banner.DiscardLoaded();
        banner.AllowNewRequest();
        uprightLock.Unlock();
    }

    /// <summary>For tests: as if the advertising service had sent a banner.</summary>
    internal void SimulateLoaded()
    {
        banner.MarkAsLoaded();
        UprightLock.LockAgain();
    }
}
