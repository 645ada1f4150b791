using System.Runtime.CompilerServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gate of all input. Whoever acts on a tap closes it for a moment, so that a second tap cannot act on what the
/// first one has changed. It also hears the back key.
/// </summary>
public partial class InputController : Singleton<InputController>
{
    /// <summary>The gate itself; see <see cref="Overlays"/>, too.</summary>
    public static bool IsGateOpen { get; private set; } = true;

    /// <summary>What lies over everything: loading screens, the sign of the cloud, windows of services. Closed, whatever the gate says.</summary>
    public Holds Overlays { get; } = new();

    public static bool IsLoading => HasInstance && Instance.Overlays.Any;

    /// <summary>Lessons and helps, while they are up: the back key does nothing.</summary>
    public Holds BackKeyBlocks { get; } = new();

    /// <summary>The back key, when it may act. Always false: the stack tests the gate itself.</summary>
    public static event Action<bool>? OnBackButtonPressed;

    /// <summary>Seconds that a player needs to see that something else lies there now.</summary>
    internal const float StrayTapPause = 0.5f;

    /// <summary>The step in which it was last shut, and the one by which the player has seen what came last.</summary>
    private long shutIn, seenAt;

    public static bool IsInputEnabled => IsGateOpen && !IsLoading;

    /// <summary>Shuts the gate until somebody opens it, or the delay of a later call ends.</summary>
    /// <param name="file">The caller's file. The compiler fills it in, and the line.</param>
    public void DisableInput([CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        (shutBy, shutAt, shutIn) = ((file, line), Clock.Now, Clock.Frame);
        StopRoutine(nameof(EnableInputAfterDelay));
        SetOpen(false);
        if (OrientationFollowsInput) OrientationDetector.Instance.LockOrientation(false);
    }

    public void EnableInput()
    {
        StopRoutine(nameof(EnableInputAfterDelay));
        // Other callers do not know that something new has just appeared.
        if (!IsGateOpen && Clock.Frame < seenAt)
        {
            StartRoutine(nameof(EnableInputAfterDelay), 0f);
            return;
        }

        SetOpen(true);
        if (OrientationFollowsInput) OrientationDetector.Instance.UnlockOrientation(false);
    }

    /// <summary>The latest call counts, also when an earlier one asked for more time.</summary>
    public void DisableInputFor(float delay, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        DisableInput(file, line);
        StartRoutine(nameof(EnableInputAfterDelay), delay);
    }

    /// <summary>
    /// Something has just come to lie under the player's hand: a tap meant for what was there must not press it. Whoever has shut the
    /// gate in this step knows better.
    /// </summary>
    public void IgnoreStrayTaps([CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        if (!IsGateOpen && shutIn == Clock.Frame) return;
        seenAt = Clock.Frame + (long)MathF.Round(StrayTapPause / Clock.FrameTime);
        if (IsGateOpen) DisableInputFor(StrayTapPause, file, line);
    }

    /// <summary>
    /// Started and stopped by name, so only the last one asked for is pending. Slowed time does not matter, but time in
    /// which the game stood still does not count: what the tap has started comes no earlier either.
    /// </summary>
    public IEnumerator<Wait> EnableInputAfterDelay(float delay)
    {
        // The steps add up to a trace less than the delay.
        const float tolerance = 1e-4f;
        for (var passed = 0f; passed < delay - tolerance || Clock.Frame < seenAt; passed += Clock.RealStep) yield return Wait.Frame;
        SetOpen(true);
        if (OrientationDetector.HasInstance) OrientationDetector.Instance.UnlockOrientation(false);
    }

    protected override void OnEnable() => Touches.BackPressed += OnBackKey;

    protected override void OnDisable() => Touches.BackPressed -= OnBackKey;

    private static bool OrientationFollowsInput => OrientationDetector.HasInstance && (!ScreenStack.HasInstance || ScreenStack.Instance.OrientationFollowsInput);

    private static void SetOpen(bool open)
    {
        IsGateOpen = open;
        Stage.Current.Service<InputService>().InterfaceEnabled = open;
    }

    private void OnBackKey()
    {
        // A second press is still meant for the window that fades, not for the one below it.
        if (IsInputEnabled && !BackKeyBlocks.Any && !ServiceWindow.IsOneLeaving && ScreenStack.Instance.AllowsBackKey()) Listeners.Call(OnBackButtonPressed, false);
    }
}
