using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stops the game while a service shows a window over it, such as the till or a clip: no time passes for the game, it
/// takes no input and is silent. Real clocks go on.
/// </summary>
internal static class GamePause
{
    /// <summary>
    /// For so many frames a new window takes no taps: the second click of a double-click on what has opened it must not
    /// pay, or answer a question. Frames, because a clock would run on while a slow machine makes the window, and
    /// nobody sees it yet.
    /// </summary>
    private const int FramesWithoutTaps = 30;

    /// <summary>Sounds that go on after the pause.</summary>
    private static readonly List<SoundSource> Silenced = [];

    /// <summary>Keeps the game's own input shut.</summary>
    private static IDisposable? inputHold;

    /// <summary>How many windows hold the game. It goes on with the last one.</summary>
    private static int openWindows;

    /// <summary>
    /// How fast the game's time went before, and will go again. 0 if it had been stopped by something else.
    /// </summary>
    private static float timeScale = 1;

    /// <summary>The frame in which the player has got something new to tap on.</summary>
    private static long newButtonsFrame;

    internal static void Begin()
    {
        openWindows++;
        if (openWindows > 1)
            return;
        inputHold = InputController.Instance.Overlays.For("window of a service");
        timeScale = Clock.Scale;
        newButtonsFrame = Clock.Frame;
        SilenceSounds();
        KeepStopped();
    }

    private static void SilenceSounds()
    {
        foreach (var source in Stage.Current.Root.GetAllBelow<SoundSource>())
        {
            if (!source.IsPlaying)
                continue;
            source.Pause();
            Silenced.Add(source);
        }
    }

    /// <summary>Ignores taps for a moment: another button has come to lie where the player has just tapped.</summary>
    internal static void IgnoreTapsForAMoment()
    {
        newButtonsFrame = Clock.Frame;
        KeepStopped();
    }

    /// <summary>
    /// Keeps the time stopped, and a new window's buttons shut at first. To be called every frame: an answer of the
    /// cloud may open the input or start the time again.
    /// </summary>
    internal static void KeepStopped()
    {
        TakeNoEarlyTaps();
        StopTime();
    }

    private static void TakeNoEarlyTaps()
    {
        var input = Stage.Current.Service<InputService>();
        var takesTaps = Clock.Frame >= newButtonsFrame + FramesWithoutTaps;
        if (input.InterfaceEnabled != takesTaps)
            input.InterfaceEnabled = takesTaps;
    }

    private static void StopTime()
    {
        if (Clock.Scale == 0)
            return;
        timeScale = Clock.Scale;
        Clock.Scale = 0;
    }

    internal static void End()
    {
        openWindows = Math.Max(openWindows - 1, 0);
        if (openWindows > 0)
            return;
        Clock.Scale = timeScale;
        inputHold?.Dispose();
        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.IsGateOpen;
        foreach (var source in Silenced)
            if (source != null)
                source.UnPause();
        Silenced.Clear();
    }
}
