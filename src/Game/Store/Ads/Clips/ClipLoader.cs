using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps one advertising clip loaded at any time, which <see cref="AdMobController"/> shows to a player who wants its
/// reward.
/// </summary>
public sealed class ClipLoader : Singleton<ClipLoader>
{
    private const float FirstClipDelay = 4,
        DelayAfterClip = 2,
        DelayAfterTurn = 0.5f,
        DelayAfterReturn = 3,
        DelayAfterOffline = 1;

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

    /// <summary>The window's orientation when it was last turned. Only a change requests another clip.</summary>
    private int lastOrientation;

    public bool IsLoaded => clip.IsLoaded;

    /// <summary>Something on the device keeps clips away.</summary>
    public bool HasAdBlocker => clip.HasAdBlocker;

    /// <summary>The loaded clip is shown now, and cannot be shown again.</summary>
    internal void ForgetClip() => clip.ForgetLoaded();

    // ---- Loading ----

    /// <summary>Called when the advertising service has started.</summary>
    internal void Init() => CallLater(nameof(LoadFirstClip), FirstClipDelay);

    /// <summary>Waits until there is a network.</summary>
    private void LoadFirstClip()
    {
        if (Internet.IsReachable)
            LoadIfNeeded();
        else
            CallLater(nameof(LoadFirstClip), FirstClipDelay);
    }

    /// <summary>Requests a clip, unless one is there or on its way.</summary>
    public void LoadIfNeeded()
    {
        if (!Internet.IsReachable)
            return;
        if (!AdService.Instance.HasStarted)
            AdService.Instance.Start();
        else if (clip.IsMissing && !HasAdBlocker)
            Request();
    }

    internal void Request() => clip.Request(OnAnswered);

    private void OnAnswered(Answer<AdLoad> answer)
    {
        if (this == null)
            return;
        if (clip.TakeAnswer(answer))
            AdMobController.TellClipReady();
        else
            clip.ForgetRequest();
    }

    /// <summary>A clip is over, and the next one is wanted.</summary>
    internal void LoadNext() => LoadAfter(DelayAfterClip);

    private void LoadAfter(float seconds)
    {
        CancelCalls(nameof(LoadIfNeeded));
        CallLater(nameof(LoadIfNeeded), seconds);
    }

    // ---- The window is turned ----

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    private void OnOrientationChanged(int orientation)
    {
        if (!AdService.Instance.HasStarted || orientation == lastOrientation)
            return;
        lastOrientation = orientation;
        // A request that has not been answered yet would keep the new one from being made.
        clip.ForgetRequest();
        LoadAfter(DelayAfterTurn);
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
        if (!ConsentController.HasAnswered)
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
        LoadAfter(DelayAfterOffline);
    }
}
