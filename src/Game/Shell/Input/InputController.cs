using System.Runtime.CompilerServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gate of all input. Whoever acts on a tap shuts it for a moment, so that a second tap cannot act on what the
/// first one has changed. The back key comes through here, too.
/// </summary>
public partial class InputController : Singleton<InputController>
{
    /// <summary>Seconds that a player needs to see that something else lies there now.</summary>
    internal const float StrayTapPause = 0.5f;

    /// <summary>Who has shut the gate, as a place in the code, and when.</summary>
    /// <param name="Time">Game time.</param>
    private sealed record Shutting(string File, int Line, float Time, long Frame);

    private Shutting lastShutting = new(File: "", Line: 0, Time: 0, Frame: 0);

    /// <summary>
    /// The gate opens no earlier than in this frame: by then the player has seen what appeared last.
    /// </summary>
    private long earliestOpening;

    /// <summary>The player has pressed the back key, and it may close the screen on top.</summary>
    public static event Action? BackKeyPressed;

    /// <summary>Whether taps may act. What most callers want to know.</summary>
    public static bool IsInputEnabled => IsGateOpen && !IsLoading;

    /// <summary>The gate alone. It may be open while something lies over everything.</summary>
    public static bool IsGateOpen { get; private set; } = true;

    public static bool IsLoading => HasInstance && Instance.Overlays.Any;

    /// <summary>
    /// What lies over everything: loading screens, the sign of the cloud, windows of services. Until the last one is
    /// gone no tap acts, whatever the gate says.
    /// </summary>
    public Holds Overlays { get; } = new();

    /// <summary>Lessons and helps that are shown. Until the last one is gone the back key does nothing.</summary>
    public Holds BackKeyBlocks { get; } = new();

    /// <summary>Shuts the gate until somebody opens it, or the delay of a later call ends.</summary>
    /// <param name="file">The caller's file. The compiler fills it in, and the line.</param>
    public void DisableInput([CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        lastShutting = new Shutting(file, line, Clock.Now, Clock.Frame);
        StopRoutine(nameof(EnableInputAfterDelay));
        SetOpen(false);
        if (OrientationFollowsInput)
            OrientationDetector.Instance.LockOrientation(isHard: false);
    }

    /// <summary>Opens the gate; if something has just appeared, only when the player has seen it.</summary>
    public void EnableInput()
    {
        StopRoutine(nameof(EnableInputAfterDelay));
        if (!IsGateOpen && Clock.Frame < earliestOpening)
        {
            // Opens then, and not before.
            StartRoutine(nameof(EnableInputAfterDelay), 0f);
            return;
        }

        SetOpen(true);
        if (OrientationFollowsInput)
            OrientationDetector.Instance.UnlockOrientation(isForced: false);
    }

    /// <summary>
    /// Shuts the gate for some seconds. The latest call counts, also when an earlier one asked for more time.
    /// </summary>
    public void DisableInputFor(float delay, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        DisableInput(file, line);
        StartRoutine(nameof(EnableInputAfterDelay), delay);
    }

    /// <summary>
    /// Shuts the gate for a moment because something has just come to lie under the player's hand: a tap meant for what
    /// was there must not press it. If the gate was shut in this frame already, whoever did so decides when it opens.
    /// </summary>
    public void IgnoreStrayTaps([CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        var wasShutInThisFrame = !IsGateOpen && lastShutting.Frame == Clock.Frame;
        if (wasShutInThisFrame)
            return;
        earliestOpening = Clock.Frame + (long)MathF.Round(StrayTapPause / Clock.FrameTime);
        if (IsGateOpen)
            DisableInputFor(StrayTapPause, file, line);
    }

    /// <summary>
    /// Opens the gate after some seconds of real time. Time in which the game stood still does not count: what the tap
    /// has started comes no earlier either. Always started and stopped by its name, so that only the last one asked for
    /// goes on.
    /// </summary>
    public IEnumerator<Wait> EnableInputAfterDelay(float delay)
    {
        // Frames that should make up the delay exactly add up to a trace less.
        const float tolerance = 1e-4f;
        for (var passed = 0f; passed < delay - tolerance || Clock.Frame < earliestOpening; passed += Clock.RealStep)
            yield return Wait.Frame;
        SetOpen(true);
        if (OrientationDetector.HasInstance)
            OrientationDetector.Instance.UnlockOrientation(isForced: false);
    }

    protected override void OnEnable() => Touches.BackPressed += OnBackKey;

    protected override void OnDisable() => Touches.BackPressed -= OnBackKey;

    /// <summary>
    /// While no tap acts, a window that is turned keeps its layout, unless an open screen says otherwise.
    /// </summary>
    private static bool OrientationFollowsInput =>
        OrientationDetector.HasInstance && (!ScreenStack.HasInstance || ScreenStack.Instance.OrientationFollowsInput);

    private static void SetOpen(bool open)
    {
        IsGateOpen = open;
        Stage.Current.Service<InputService>().InterfaceEnabled = open;
    }

    private void OnBackKey()
    {
        // A second press is still meant for the window that fades, not for the one below it.
        if (ServiceWindow.IsOneLeaving)
            return;
        if (IsInputEnabled && !BackKeyBlocks.Any && ScreenStack.Instance.OfferBackKey())
            Listeners.Call(BackKeyPressed);
    }
}
