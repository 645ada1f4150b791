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

    /// <summary>The next clip. All windows that offer one share it.</summary>
    private readonly PreloadedAd clip = new(AdKind.Rewarded)
    {
        RequestName = "load clip",
        CrashKey = "video_ad_f",
        LoadedNote = "admob_video_loaded",
        FailedNote = "admob_video_failtoload",
        ReportFailure = static failure =>
            Analytics.Instance.LogVideoFailure(failure.Domain, failure.Code, failure.Text),
    };

    /// <summary>Something on the device keeps clips away.</summary>
    public bool HasAdBlocker => clip.HasAdBlocker;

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
        var isPersonal = ConsentController.AllowsAnalytics;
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
        else if (clip.IsMissing && !HasAdBlocker)
            RequestClip();
    }

    internal void RequestClip() => clip.Request(OnClipAnswered);

    private void OnClipAnswered(Answer<AdLoad> answer)
    {
        if (this == null)
            return;
        if (clip.TakeAnswer(answer))
            Listeners.Call(OnClipReady);
        else
            clip.ForgetRequest();
    }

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
        clip.ForgetRequest();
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
