using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ignores taps on a window that has only just appeared. The second click of a double-click on what has opened it must
/// not pay, or answer a question.
/// </summary>
internal static class EarlyTaps
{
    /// <summary>Frames, because a clock would run on while a slow machine makes the window, and nobody sees it
    /// yet.</summary>
    private const int IgnoredFrames = 30;

    /// <summary>The frame in which the player has got something new to tap on.</summary>
    private static long newButtonsFrame;

    private static InputService Input => Stage.Current.Service<InputService>();

    /// <summary>A window has opened, or another button lies where the player has just tapped.</summary>
    internal static void StartIgnoring()
    {
        newButtonsFrame = Clock.Frame;
        Update();
    }

    /// <summary>
    /// Opens the buttons once the first frames are over, also if the game below takes no taps. To be called every frame
    /// while such a window is open: an answer of the cloud may open them earlier.
    /// </summary>
    internal static void Update()
    {
        var takesTaps = Clock.Frame >= newButtonsFrame + IgnoredFrames;
        if (Input.InterfaceEnabled != takesTaps)
            Input.InterfaceEnabled = takesTaps;
    }

    /// <summary>The last such window has closed: the game decides again whether taps may act.</summary>
    internal static void StopIgnoring() => Input.InterfaceEnabled = InputController.IsGateOpen;
}
