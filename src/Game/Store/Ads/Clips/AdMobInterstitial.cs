using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads and shows an advertising clip between two levels. The window before a level asks for one, and the window after
/// it shows it. <see cref="ClipLevels"/> knows which levels may have one, and <see cref="ClipFrequency"/> how often.
/// </summary>
public sealed class AdMobInterstitial : Singleton<AdMobInterstitial>
{
    private const float StartDelay = 2;

    /// <summary>
    /// Settings key: the level before which no other clip is shown. Only other editions of the game read it.
    /// </summary>
    private const string NextLevelKey = "StoreVideoAdLevel";

    /// <summary>The advertising service has started. Before that, no clip may be requested.</summary>
    private bool isServiceReady;

    private readonly PreloadedAd clip = new(AdKind.BetweenLevels)
    {
        RequestName = "load clip between levels",
        CrashKey = "interstitial_ad",
        LoadedNote = "admob_interstitial_load",
        FailedNote = "admob_interstitial_failtoload",
        ReportFailure = static failure =>
            Analytics.Instance.LogInterstitialFailure(failure.Domain, failure.Code, failure.Text),
    };

    /// <summary>Something on the device keeps clips away.</summary>
    public bool HasAdBlocker => clip.HasAdBlocker;

    /// <summary>Called when the advertising service has started. Clips may be requested a moment later.</summary>
    public void Init() => CallLater(nameof(AllowRequests), StartDelay);

    private void AllowRequests()
    {
        isServiceReady = true;
        Settings.SetInt(NextLevelKey, 0);
    }

    /// <summary>Requests a clip for the current level, unless one is there or on its way.</summary>
    public void RequestClip()
    {
        var mayLoad = isServiceReady && !HasAdBlocker && !GameEditor.IsMakingLevels && ClipLevels.CanLoadNow();
        if (mayLoad && clip.CanRequest)
            clip.Request(answer => clip.HandleAnswer(answer));
    }

    /// <summary>Whether a clip can be shown after this level.</summary>
    public bool IsClipAvailable() => clip.IsLoaded && Internet.IsReachable && ClipLevels.CanShowNow();

    /// <returns>Whether a clip was ready, and is shown now.</returns>
    public bool TryShowClip()
    {
        if (AdRemoval.IsOwned)
            DiscardClip();
        if (!clip.TryTake())
            return false;
        var nextLevel = UserProfile.CurrentLevel + FirebaseController.Instance.Config.LevelsBetweenAds;
        Settings.SetInt(NextLevelKey, nextLevel);
        CrashNotes.Add("admob_interstitial_show");
        Online.Send(
            "show clip between levels",
            Open,
            _ => CrashNotes.Add("admob_interstitial_close"),
            RequestTimeout.Player
        );
        return true;
    }

    private static Task<AdResult> Open(Services services)
    {
        var end = services.Ads.Show(AdKind.BetweenLevels);
        if (!end.IsCompleted)
            CrashNotes.Add("admob_interstitial_open");
        return end;
    }

    /// <summary>Forgets the clip that is loaded: the player has paid for a game without advertising.</summary>
    public void DiscardClip() => clip.DiscardLoaded();
}
