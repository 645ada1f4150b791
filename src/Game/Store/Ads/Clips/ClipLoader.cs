using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps one advertising clip loaded at any time, which <see cref="AdMobController"/> shows to a player who wants its
/// reward.
/// </summary>
public sealed class ClipLoader : Singleton<ClipLoader>
{
    /// <summary>Seconds until a clip is requested: after the start, and after the window was turned.</summary>
    private const float DelayAfterStart = 4,
        DelayAfterTurn = 0.5f;

    /// <summary>Seconds from the end of a clip until the next one is requested.</summary>
    internal const float DelayAfterClip = 2;

    /// <summary>Seconds between two looks for a network.</summary>
    private const float NetworkDelay = 4;

    /// <summary>The next clip. All windows that offer one share it.</summary>
    private readonly PreloadedAd clip = new(AdKind.Rewarded)
    {
        RequestName = "load clip",
        CrashKey = "video_ad_f",
        LoadedNote = "admob_video_loaded",
        FailedNote = "admob_video_failtoload",
        ReportFailure = static failure =>
            Analytics.Instance.LogClipFailure(failure.Domain, failure.Code, failure.Text),
    };

    /// <summary>
    /// The last layout of the window that was reported after the advertising service had started; 0 before that.
    /// </summary>
    private Orientation lastOrientation;

    public bool IsLoaded => clip.IsLoaded;

    /// <summary>Something on the device keeps clips away.</summary>
    public bool HasAdBlocker => clip.HasAdBlocker;

    /// <summary>Called when the advertising service has started.</summary>
    internal void Init() => LoadAfter(DelayAfterStart);

    /// <summary>Takes the loaded clip, to be shown now.</summary>
    /// <returns>False if none is loaded.</returns>
    internal bool TryTakeClip() => clip.TryTake();

    /// <summary>The clip is over, and the next one is wanted.</summary>
    internal void LoadNext() => LoadAfter(DelayAfterClip);

    private void LoadAfter(float seconds)
    {
        CancelCalls(nameof(LoadIfNeeded));
        CallLater(nameof(LoadIfNeeded), seconds);
    }

    /// <summary>
    /// Requests a clip, unless one is there or on its way. Before that it waits for a network, and starts the
    /// advertising service if nobody has: that then calls <see cref="Init"/>.
    /// </summary>
    public void LoadIfNeeded()
    {
        if (!Internet.IsReachable)
            LoadAfter(NetworkDelay);
        else if (!AdService.Instance.HasStarted)
            AdService.Instance.StartNow();
        else if (clip.CanRequest && !HasAdBlocker)
            Request();
    }

    internal void Request() => clip.Request(OnAnswered);

    private void OnAnswered(Answer<AdLoad> answer)
    {
        if (clip.HandleAnswer(answer))
            AdMobController.NotifyClipReady();
    }

    // ---- The window is turned: a clip may have failed to load because there was none for the former shape ----

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    /// <summary>Also called whenever a level opens, though the window has not been turned.</summary>
    private void OnOrientationChanged(Orientation orientation)
    {
        if (!AdService.Instance.HasStarted || orientation == lastOrientation)
            return;
        lastOrientation = orientation;
        // A request that has not been answered yet would keep the new one from being made.
        clip.AllowNewRequest();
        LoadAfter(DelayAfterTurn);
    }
}
