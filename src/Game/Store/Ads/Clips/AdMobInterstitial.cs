using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads and shows an advertising clip between two levels. The window before a level asks for one, and the window after
/// it shows it. This class knows which levels may have one; <see cref="ClipTurns"/> knows how often.
/// </summary>
public sealed class AdMobInterstitial : Singleton<AdMobInterstitial>
{
    /// <summary>Settings key: the first level that may have another clip. The game itself does not read it.</summary>
    private const string SpacingKey = "StoreVideoAdLevel";

    private const float StartDelay = 2;

    /// <summary>The advertising service has started, so a clip may be asked for.</summary>
    private bool isInitialized;

    /// <summary>Something on the device keeps clips away. None is asked for until the game is started anew.</summary>
    public bool HasAdBlocker { get; private set; }

    /// <summary>A clip can be shown at once.</summary>
    private bool isLoaded;

    /// <summary>A clip has been asked for, and has not come yet.</summary>
    private bool isRequested;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>The advertising service has started.</summary>
    public void Init() => CallLater(nameof(AllowRequests), StartDelay);

    public void AllowRequests()
    {
        Settings.SetInt(SpacingKey, 0);
        isInitialized = true;
    }

    // ---- Which levels ----

    public bool CanLoadInLevel() => IsForThisLevel(UserProfile.LastUnlockedLevel > Remote.LastLevelBeforeAds);

    /// <summary>
    /// Unlike <see cref="CanLoadInLevel"/> this already holds when the player has just reached the level from which on
    /// there are clips.
    /// </summary>
    public bool CanShowNow() =>
        !AdRemoval.IsOwned && IsForThisLevel(UserProfile.LastUnlockedLevel >= Remote.LastLevelBeforeAds);

    private static bool IsForThisLevel(bool isFarEnough)
    {
        var (remote, level, session) = (Remote, UserProfile.CurrentLevel, SessionManager.Instance.SessionCount);
        if (IsShortlyBeforeReview(level, session))
            return false;
        // Until players are asked for a review of the game, a few chosen levels have a clip, and no others.
        if (level < remote.FirstReviewLevel)
            return remote.AdLevelsBeforeReview.Contains(level);
        if (session <= 1 && remote.AdsInFirstSessionSwitch == "false")
            return false;
        return isFarEnough || remote.FixedAdLevels.Contains(level);
    }

    /// <summary>The player will soon be asked for a second review of the game, and is not to be annoyed now.</summary>
    private static bool IsShortlyBeforeReview(int level, int session)
    {
        var reviewLevel = Remote.SecondReviewLevel;
        var isSessionOfReview =
            session >= Settings.GetInt(StoreReviewManager.LastSession) + Remote.SessionsBetweenReviews;
        return isSessionOfReview && level >= reviewLevel - Remote.LevelsWithoutAdsBeforeReview && level <= reviewLevel;
    }

    // ---- The clip ----

    public void RequestInterstitial()
    {
        if (HasAdBlocker || GameEditor.IsMakingLevels || !isInitialized)
            return;
        if (isRequested || IsAdAvailable() || !CanLoadInLevel())
            return;
        (isLoaded, isRequested) = (false, true);
        var isPersonal = AdMobController.Instance.NonPersonalizedFlag == 0;
        Online.Ask(
            "load clip between levels",
            services => services.Ads.Load(AdKind.BetweenLevels, isPersonal),
            OnLoaded
        );
    }

    private void OnLoaded(Answer<AdLoad> answer)
    {
        if (this == null)
            return;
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

    /// <summary>Whether a clip can be shown after this level.</summary>
    public bool IsAdAvailable() => isLoaded && Internet.IsReachable && CanShowNow();

    /// <returns>Whether a clip was ready, and is shown now.</returns>
    public bool ShowInterstitial()
    {
        if (AdRemoval.IsOwned)
            Drop();
        if (!isLoaded)
            return false;
        isLoaded = false;
        Settings.SetInt(SpacingKey, UserProfile.CurrentLevel + Remote.LevelsBetweenAds);
        FirebaseController.Instance.LogForCrashReport("admob_interstitial_show");
        Online.Ask(
            "show clip between levels",
            Open,
            _ => FirebaseController.Instance.LogForCrashReport("admob_interstitial_close"),
            RequestTimeout.Player
        );
        return true;
    }

    private static Task<AdEnd> Open(Services services)
    {
        var end = services.Ads.Show(AdKind.BetweenLevels);
        if (!end.IsCompleted)
            FirebaseController.Instance.LogForCrashReport("admob_interstitial_open");
        return end;
    }

    /// <summary>Forgets the clip that is loaded: the player has paid for a game without advertising.</summary>
    public void Drop() => isLoaded = false;
}
