using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads and shows an advertising clip between two levels. The window before a level asks for one, and the window after
/// it shows it. <see cref="ClipLevels"/> knows which levels may have one, and <see cref="ClipTurns"/> how often.
/// </summary>
public sealed class AdMobInterstitial : Singleton<AdMobInterstitial>
{
    /// <summary>
    /// Settings key: the first level that may have another clip. It is only stored: <see cref="ClipTurns"/> decides how
    /// often a clip comes.
    /// </summary>
    private const string NextLevelKey = "StoreVideoAdLevel";

    private const float StartDelay = 2;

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

    public void AllowRequests()
    {
        Settings.SetInt(NextLevelKey, 0);
        isServiceReady = true;
    }

    public void RequestInterstitial()
    {
        if (HasAdBlocker || GameEditor.IsMakingLevels || !isServiceReady)
            return;
        if (!clip.IsRequested && !IsAdAvailable() && ClipLevels.CanLoadNow())
            clip.Request(OnAnswered);
    }

    private void OnAnswered(Answer<AdLoad> answer)
    {
        if (this != null && !clip.TakeAnswer(answer))
            clip.ForgetRequest();
    }

    /// <summary>Whether a clip can be shown after this level.</summary>
    public bool IsAdAvailable() => clip.IsLoaded && Internet.IsReachable && ClipLevels.CanShowNow();

    /// <returns>Whether a clip was ready, and is shown now.</returns>
    public bool ShowInterstitial()
    {
        if (AdRemoval.IsOwned)
            Drop();
        if (!clip.IsLoaded)
            return false;
        clip.ForgetLoaded();
        StoreNextLevel();
        CrashNotes.Add("admob_interstitial_show");
        Online.Ask(
            "show clip between levels",
            Open,
            _ => CrashNotes.Add("admob_interstitial_close"),
            RequestTimeout.Player
        );
        return true;
    }

    private static void StoreNextLevel()
    {
        var levelsBetweenClips = FirebaseController.Instance.Config.LevelsBetweenAds;
        Settings.SetInt(NextLevelKey, UserProfile.CurrentLevel + levelsBetweenClips);
    }

    private static Task<AdEnd> Open(Services services)
    {
        var end = services.Ads.Show(AdKind.BetweenLevels);
        if (!end.IsCompleted)
            CrashNotes.Add("admob_interstitial_open");
        return end;
    }

    /// <summary>Forgets the clip that is loaded: the player has paid for a game without advertising.</summary>
    public void Drop() => clip.ForgetLoaded();
}
