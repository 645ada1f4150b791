using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Keeps one advertising clip loaded at any time, from the moment the player has accepted the terms.</summary>
public sealed partial class AdMobController
{
    private const float FirstClipDelay = 4,
        DelayAfterTurn = 0.5f,
        DelayAfterReturn = 3,
        DelayAfterOffline = 1;

    /// <summary>
    /// Set in the main scene: starts with the game if the player has accepted the terms in an earlier run.
    /// </summary>
    public bool StartsByItself;

    /// <summary>The advertising service has been asked to start, and has not answered yet.</summary>
    private bool isStarting;

    /// <summary>The advertising service has started.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>A clip has been asked for, and has not come yet.</summary>
    private bool isClipRequested;

    /// <summary>A clip can be shown at once.</summary>
    private bool isClipLoaded;

    /// <summary>1 if the player does not allow advertising that follows what they do, 0 if they do.</summary>
    public int NonPersonalizedFlag => ConsentController.AllowsAnalytics ? 0 : 1;

    /// <summary>Something on the device keeps clips away. None is asked for until the game is started anew.</summary>
    public bool HasAdBlocker { get; private set; }

    /// <summary>How the window was held when it was last turned. Only a change asks for another clip.</summary>
    private int lastOrientation;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    protected override void OnStart()
    {
        if (StartsByItself && ConsentController.AreTermsAccepted)
            Init();
    }

    /// <summary>Called once the player has accepted the terms.</summary>
    public void Init()
    {
        if (!GameEditor.IsMakingLevels)
            StartRoutine(InitializeOnceOnline());
    }

    private IEnumerator<Wait> InitializeOnceOnline()
    {
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        InitializeAds();
    }

    public void InitializeAds()
    {
        if (!Internet.IsReachable || IsInitialized || isStarting)
            return;
        isStarting = true;
        FirebaseController.Instance.LogForCrashReport("admob_initialize_start");
        var isPersonal = NonPersonalizedFlag == 0;
        // The first load only wakes the service: whatever comes of it, the rest can begin.
        Online.Ask("start clips", services => services.Ads.Load(AdKind.Rewarded, isPersonal), _ => OnInitialized());
    }

    private void OnInitialized()
    {
        isStarting = false;
        if (this == null)
            return;
        FirebaseController.Instance.LogForCrashReport("admob_initialize_done");
        IsInitialized = true;
        AdMobBanner.Instance.Init();
        AdMobInterstitial.Instance.Init();
        CallLater(nameof(EnableVideoAds), FirstClipDelay);
    }

    public void EnableVideoAds()
    {
        if (Internet.IsReachable)
            LoadRewardedAds();
        else
            CallLater(nameof(EnableVideoAds), FirstClipDelay);
    }

    public void LoadRewardedAds()
    {
        if (!Internet.IsReachable)
            return;
        if (!IsInitialized)
            InitializeAds();
        else if (!isClipRequested && !HasAdBlocker && !isClipLoaded)
            CreateAndLoadRewardedAd();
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
        if (this == null)
            return;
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

    /// <summary>Some advertisements bring the game down, so crash reports say which one was loaded last.</summary>
    internal static void NoteLoaded(string kind, AdLoad load)
    {
        FirebaseController.Instance.SetCustomKey(kind + "_response_id", load.ResponseId);
        FirebaseController.Instance.SetCustomKey(kind + "_adapter", load.Adapter);
    }

    /// <summary>An ad blocker shows itself by this word in the service's answer.</summary>
    internal static bool IsBlocked(AdLoad failure) =>
        failure.Text.Contains("JavascriptEngine", StringComparison.Ordinal);

    private void LoadAgainIn(float seconds)
    {
        CancelCalls(nameof(LoadRewardedAds));
        CallLater(nameof(LoadRewardedAds), seconds);
    }

    private void OnOrientationChanged(int orientation)
    {
        if (!IsInitialized || orientation == lastOrientation)
            return;
        lastOrientation = orientation;
        isClipRequested = false;
        LoadAgainIn(DelayAfterTurn);
    }

    // ---- The player leaves the game without a network, and comes back with one ----

    /// <summary>The player has left the game's window.</summary>
    private bool isPaused;

    /// <summary>There was no network when the player left. Cleared when a clip has been asked for since.</summary>
    private bool wasOffline;

    protected override void OnPause(bool paused)
    {
        if (!ConsentController.AreTermsAccepted)
            return;
        isPaused = paused;
        if (paused)
        {
            // The game stands still while the player is away, so this is the last moment to look at the network.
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
        yield return Wait.Seconds(DelayAfterReturn);
        if (isPaused || !wasOffline || !Internet.IsReachable)
            yield break;
        wasOffline = false;
        LoadAgainIn(DelayAfterOffline);
    }
}
