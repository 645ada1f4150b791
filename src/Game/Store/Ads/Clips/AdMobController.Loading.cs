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

    private AdLoadState clipState;

    /// <summary>1 if the player does not allow advertising that follows what they do, 0 if they do.</summary>
    public int NonPersonalizedFlag => ConsentController.AllowsAnalytics ? 0 : 1;

    /// <summary>Something on the device keeps clips away. None is asked for until the game is started anew.</summary>
    public bool HasAdBlocker { get; private set; }

    /// <summary>The window's orientation when it was last turned. Only a change requests another clip.</summary>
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
        // This clip is not kept. Loading it only starts the service, whether it succeeds or not.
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
        CallLater(nameof(LoadFirstClip), FirstClipDelay);
    }

    /// <summary>Waits until there is a network.</summary>
    private void LoadFirstClip()
    {
        if (Internet.IsReachable)
            LoadClipIfNeeded();
        else
            CallLater(nameof(LoadFirstClip), FirstClipDelay);
    }

    /// <summary>Requests a clip, unless one is there or on its way.</summary>
    public void LoadClipIfNeeded()
    {
        if (!Internet.IsReachable)
            return;
        if (!IsInitialized)
            InitializeAds();
        else if (clipState == AdLoadState.NotRequested && !HasAdBlocker)
            RequestClip();
    }

    internal void RequestClip()
    {
        clipState = AdLoadState.Requested;
        var isPersonal = NonPersonalizedFlag == 0;
        Online.Ask("load clip", services => services.Ads.Load(AdKind.Rewarded, isPersonal), OnClipLoaded);
    }

    private void OnClipLoaded(Answer<AdLoad> answer)
    {
        if (this == null)
            return;
        if (answer is { IsDone: true, Value.IsReady: true })
        {
            clipState = AdLoadState.Loaded;
            NoteLoaded("video_ad_f", answer.Value);
            FirebaseController.Instance.LogForCrashReport("admob_video_loaded");
            Listeners.Call(OnClipReady);
            return;
        }

        ForgetRequest();
        var failure = FailureOf(answer);
        HasAdBlocker |= IsBlocked(failure);
        FirebaseController.Instance.LogForCrashReport("admob_video_failtoload");
        Analytics.Instance.LogVideoFailure(failure.Domain, failure.Code, failure.Text);
    }

    private void ForgetRequest()
    {
        if (clipState == AdLoadState.Requested)
            clipState = AdLoadState.NotRequested;
    }

    /// <summary>What the service says about a failure, or why it could not be reached at all.</summary>
    internal static AdLoad FailureOf(Answer<AdLoad> answer) =>
        answer.Value ?? new AdLoad(IsReady: false, "network", (int)answer.Outcome, answer.Outcome.ToString());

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
        CancelCalls(nameof(LoadClipIfNeeded));
        CallLater(nameof(LoadClipIfNeeded), seconds);
    }

    private void OnOrientationChanged(int orientation)
    {
        if (!IsInitialized || orientation == lastOrientation)
            return;
        lastOrientation = orientation;
        // A request that has not been answered yet would keep the new one from being made.
        ForgetRequest();
        LoadAgainIn(DelayAfterTurn);
    }

    // ---- The player leaves the game without a network, and comes back with one ----

    /// <summary>The player has left the game's window.</summary>
    private bool isPaused;

    /// <summary>
    /// There was no network when the player left. Cleared when the player is back online and a clip is requested.
    /// </summary>
    private bool wasOffline;

    protected override void OnPause(bool paused)
    {
        if (!ConsentController.AreTermsAccepted)
            return;
        isPaused = paused;
        if (paused)
        {
            // The game does not run while the player is away, so this is the last moment to check the network.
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
