using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gate of all input. Whoever acts on a tap closes it for a moment, so that a second tap cannot act on what the
/// first one has changed.
/// </summary>
public partial class InputController : Singleton<InputController>
{
    public static bool _canInput = true;

    /// <summary>A loading screen is up: closed, whatever the gate says.</summary>
    public static bool isLoading;

    public static InputController instance => Instance;

    public static bool canInput => _canInput && !isLoading;

    public void DisableInput()
    {
        StopRoutine(nameof(EnableInputAfterDelay));
        SetOpen(false);
    }

    public void EnableInput()
    {
        StopRoutine(nameof(EnableInputAfterDelay));
        SetOpen(true);
    }

    public void DisableInputForDelay(float delay)
    {
        DisableInput();
        StartRoutine(nameof(EnableInputAfterDelay), delay);
    }

    /// <summary>Started and stopped by name, so only the last one asked for is pending. Counts real time.</summary>
    public IEnumerator<Wait> EnableInputAfterDelay(float delay)
    {
        var end = Clock.Real + delay;
        while (Clock.Real < end) yield return Wait.Frame;
        SetOpen(true);
    }

    private static void SetOpen(bool open)
    {
        _canInput = open;
        Stage.Current.Service<InputService>().InterfaceEnabled = open;
    }
}
