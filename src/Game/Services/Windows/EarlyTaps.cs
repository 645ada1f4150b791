using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Taps on a window that has only just appeared. The second click of a double-click on what has opened it must not pay,
/// or answer a question.
/// </summary>
internal static class EarlyTaps
{
    /// <summary>Frames, because a clock would run on while a slow machine makes the window, and nobody sees it
    /// yet.</summary>
    private const int IgnoredFrames = 30;

    /// <summary>The frame in which the player has got something new to tap on.</summary>
    private static long newButtonsFrame;

    internal static void NoteNewButtons() => newButtonsFrame = Clock.Frame;

    /// <summary>Keeps the buttons shut until the first frames are over. To be called every frame.</summary>
    internal static void IgnoreForAMoment()
    {
        var input = Stage.Current.Service<InputService>();
        var takesTaps = Clock.Frame >= newButtonsFrame + IgnoredFrames;
        if (input.InterfaceEnabled != takesTaps)
            input.InterfaceEnabled = takesTaps;
    }
}
