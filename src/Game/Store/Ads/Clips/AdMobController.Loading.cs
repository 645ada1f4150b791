using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Keeps one clip ready, from the moment the player has accepted the terms.</summary>
public sealed partial class AdMobController
{
    private const float FirstClipDelay = 4, TurnedDelay = 0.5f, BackDelay = 3, BackOnlineDelay = 1;

    /// <summary>Set in the main scene: starts as soon as the terms are accepted.</summary>
    public bool StartsByItself;

    /// <summary>A clip has been asked for.</summary>
    private bool isClipRequested;

    public bool IsInitialized { get; private set; }

    /// <summary>1: clips do not follow what the player does.</summary>
    public int NonPersonalizedFlag => ConsentController.AllowsAnalytics ? 0 : 1;

    /// <summary>Something on the device keeps clips away; none is asked for any more in this run.</summary>
    public bool HasAdBlocker { get; private set; }

    /// <summary>The way the window was held when a clip was last asked for because it was turned.</summary>
    private int lastOrientation;

    private bool isClipLoaded, isStarting;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    protected override void OnStart()
    {
        if (StartsByItself && ConsentController.AreTermsAccepted) Init();
    }

    /// <summary>Called once the player has accepted the terms.</summary>
    public void Init()
    {
        if (!GameEditor.IsMakingLevels) StartRoutine(InitializeOnceOnline());
    }

    private IEnumerator<Wait> InitializeOnceOnline()
    {
        while (!Internet.IsReachable) yield return Wait.Frame;
        InitializeAds();
    }

    public void InitializeAds()
    {
        if (!Internet.IsReachable || IsInitialized || isStarting) return;
        isStarting = true;
        FirebaseController.Instance.LogForCrashReport("admob_initialize_start");
        var isPersonal = NonPersonalizedFlag == 0;
        // The first load only wakes the service: whatever comes of it, the rest can begin.
        Online.Ask("start clips", services => services.Ads.Load(AdKind.Rewarded, isPersonal), _ => OnInitialized());
    }

    private void OnInitialized()
    {
        isStarting = false;
        if (this == null) return;
        FirebaseController.Instance.LogForCrashReport("admob_initialize_done");
        IsInitialized = true;
        AdMobBanner.Instance.Init();
        AdMobInterstitial.Instance.Init();
        CallLater(nameof(EnableVideoAds), FirstClipDelay);
    }

    public void EnableVideoAds()
    {
        if (Internet.IsReachable) LoadRewardedAds();
        else CallLater(nameof(EnableVideoAds), FirstClipDelay);
    }

    public void LoadRewardedAds()
    {
        if (!Internet.IsReachable) return;
        if (!IsInitialized) InitializeAds();
        else if (!isClipRequested && !HasAdBlocker && !isClipLoaded) CreateAndLoadRewardedAd();
    }

    public void CreateAndLoadRewardedAd()
    {
        isClipLoaded = false;
        isClipRequested = true;
        var isPersonal = NonPersonalizedFlag == 0;
        Online.Ask("load clip", services => services.Ads.Load(AdKind.Rewarded, isPersonal), OnClipLoaded);
    }

    private void OnClipLoaded(Answer<AdLoad> answer)
    {
        if (this == null) return;
        isClipRequested = false;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            isClipLoaded = true;
            NoteLoaded("video_ad_f", answer.Value);
            FirebaseController.Instance.LogForCrashReport("admob_video_loaded");
            Listeners.Call(OnClipReady);
            return;
        }

        var failure = FailureOf(answer);
        HasAdBlocker |= IsBlocked(failure);
        FirebaseController.Instance.LogForCrashReport("admob_video_failtoload");
        Analytics.Instance.LogVideoFailure(failure.Domain, failure.Code, failure.Text);
    }

    internal static AdLoad FailureOf(Answer<AdLoad> answer) =>
        answer.Value ?? new AdLoad(false, "network", (int)answer.Outcome, answer.Outcome.ToString());

    /// <summary>A crash report says which advertisement was there last: some bring the game down.</summary>
    internal static void NoteLoaded(string kind, AdLoad load)
    {
        FirebaseController.Instance.SetCustomKey(kind + "_response_id", load.ResponseId);
        FirebaseController.Instance.SetCustomKey(kind + "_adapter", load.Adapter);
    }

    internal static bool IsBlocked(AdLoad failure) => failure.Text.Contains("JavascriptEngine", StringComparison.Ordinal);

    private void LoadAgainIn(float seconds)
    {
        CancelCalls(nameof(LoadRewardedAds));
        CallLater(nameof(LoadRewardedAds), seconds);
    }

    private void OnOrientationChanged(int orientation)
    {
        if (!IsInitialized || orientation == lastOrientation) return;
        lastOrientation = orientation;
        isClipRequested = false;
        LoadAgainIn(TurnedDelay);
    }

    // ---- Going away without a network and coming back with one ----

    private bool isPaused, wasOffline;

    protected override void OnPause(bool paused)
    {
        if (!ConsentController.AreTermsAccepted) return;
        isPaused = paused;
        // No step runs while the window is away: what is to be known then is looked at now.
        if (paused)
        {
            StopRoutine(nameof(LoadOnceBackOnline));
            wasOffline |= !Internet.IsReachable;
        }
        else
        {
            StartRoutine(nameof(LoadOnceBackOnline));
        }
    }

    public IEnumerator<Wait> LoadOnceBackOnline()
    {
        yield return Wait.Seconds(BackDelay);
        if (isPaused || !wasOffline || !Internet.IsReachable) yield break;
        wasOffline = false;
        LoadAgainIn(BackOnlineDelay);
    }
}
