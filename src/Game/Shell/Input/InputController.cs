using System.Runtime.CompilerServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides whether taps may act. Whoever acts on a tap calls <see cref="DisableInputFor"/>, so that a second tap cannot
/// act on what the first one has changed.
/// </summary>
public sealed class InputController : Singleton<InputController>
{
    /// <summary>
    /// Seconds that a player needs to see that something else lies there now. <see cref="EarlyTaps"/> counts them in
    /// frames.
    /// </summary>
    internal const float StrayTapPause = 0.5f;

    private DisableInputCall lastDisableCall = new(File: "", Line: 0, Time: 0, Frame: 0);

    /// <summary>The first frame in which the player has seen what appeared last. The input opens no earlier.</summary>
    private long earliestOpening;

    private bool IsTooEarlyToOpen => Clock.Frame < earliestOpening;

    /// <summary>Whether taps may act: the gate is open, and nothing lies over the whole game.</summary>
    public static bool IsInputEnabled => IsGateOpen && !IsLoading;

    /// <summary>The gate is what <see cref="DisableInput"/> shuts and <see cref="EnableInput"/> opens.</summary>
    public static bool IsGateOpen { get; private set; } = true;

    /// <summary>One of the <see cref="Overlays"/> lies over the whole game.</summary>
    public static bool IsLoading => HasInstance && Instance.Overlays.Any;

    /// <summary>
    /// What lies over everything: loading screens, the sign that the game waits for the cloud, windows of services.
    /// Until the last one is gone no tap acts.
    /// </summary>
    public Holds Overlays { get; } = new();

    /// <summary>Lessons and helps that are shown. Until the last one is gone the back key does nothing.</summary>
    public Holds BackKeyBlocks { get; } = new();

    /// <summary>The place in the code that disabled the input last, such as "MainMenu.cs:120".</summary>
    internal string DisabledBy => lastDisableCall.Place;

    protected override void OnFrame() => StuckInputGuard.EnableIfStuck(lastDisableCall);

    // ---- Disabling ----

    /// <summary>
    /// No tap acts until somebody calls <see cref="EnableInput"/>. Until then the layout stays as it is, too.
    /// </summary>
    /// <param name="file">The caller's file. The compiler fills it in, and the line.</param>
    public void DisableInput([CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        lastDisableCall = new DisableInputCall(file, line, Clock.GameTime, Clock.Frame);
        CancelEnableInputLater();
        SetGate(isOpen: false);
        LockLayout();
    }

    /// <summary>
    /// No tap acts for some seconds. The latest call counts, also when an earlier one asked for more time.
    /// </summary>
    public void DisableInputFor(float delay, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        DisableInput(file, line);
        EnableInputLater(delay);
    }

    /// <summary>
    /// No tap acts for a moment, because something has just come to lie under the player's hand: a tap meant for what
    /// was there must not press it. If the input was disabled in this frame already, whoever did so decides when it
    /// opens.
    /// </summary>
    public void IgnoreStrayTaps([CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        var wasDisabledInThisFrame = !IsGateOpen && lastDisableCall.Frame == Clock.Frame;
        if (wasDisabledInThisFrame)
            return;
        earliestOpening = Clock.Frame + (long)MathF.Round(StrayTapPause / Clock.FrameTime);
        if (IsGateOpen)
            DisableInputFor(StrayTapPause, file, line);
    }

    // ---- Enabling ----

    /// <summary>Taps may act again; if something has just appeared, only when the player has seen it.</summary>
    public void EnableInput()
    {
        CancelEnableInputLater();
        if (!IsGateOpen && IsTooEarlyToOpen)
            // Without a delay of its own this opens in the earliest frame that is allowed.
            EnableInputLater(delay: 0);
        else
            Open();
    }

    /// <summary>Taps may act again after some seconds, unless somebody disables the input before that.</summary>
    public void EnableInputLater(float delay) => StartRoutine(nameof(OpenAfterDelay), delay);

    /// <summary>Leaves the input disabled until somebody calls <see cref="EnableInput"/>.</summary>
    public void CancelEnableInputLater() => StopRoutine(nameof(OpenAfterDelay));

    /// <summary>
    /// Time without the window's focus does not count: what the tap has started comes no earlier either.
    /// </summary>
    private IEnumerator<Wait> OpenAfterDelay(float delay)
    {
        // Frames that should make up the delay exactly add up to a trace less.
        const float tolerance = 1e-4f;
        var passed = 0f;
        while (passed < delay - tolerance || IsTooEarlyToOpen)
        {
            yield return Wait.Frame;
            passed += Clock.RealStepTime;
        }

        Open();
    }

    private static void Open()
    {
        SetGate(isOpen: true);
        UnlockLayout();
    }

    private static void SetGate(bool isOpen)
    {
        IsGateOpen = isOpen;
        Stage.Current.Service<InputService>().InterfaceEnabled = isOpen;
    }

    // ---- The layout: while no tap acts, screens stay upright or wide, even if the player turns the window ----

    /// <summary>Lessons decide themselves when the layout may change.</summary>
    private static void LockLayout()
    {
        var isLessonOpen = LevelScreen.Instance != null && LevelScreen.Instance.IsHelpOpen && Board.Instance != null;
        if (OrientationDetector.HasInstance && !isLessonOpen)
            OrientationDetector.Instance.LockOrientation(isHard: false);
    }

    /// <summary>What others have locked hard, such as a lesson, stays locked.</summary>
    private static void UnlockLayout()
    {
        if (OrientationDetector.HasInstance)
            OrientationDetector.Instance.UnlockOrientation(isForced: false);
    }
}
