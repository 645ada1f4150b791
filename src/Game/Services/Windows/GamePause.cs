using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stops the game while a service shows a window over it, such as the till or a clip: no time passes for the game, it
/// takes no input and is silent. Real clocks go on.
/// </summary>
internal static class GamePause
{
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

    internal static void Begin()
    {
        openWindows++;
        if (openWindows > 1)
            return;
        inputHold = InputController.Instance.Overlays.For("window of a service");
        timeScale = Clock.Scale;
        EarlyTaps.NoteNewButtons();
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
        EarlyTaps.NoteNewButtons();
        KeepStopped();
    }

    /// <summary>
    /// Keeps the time stopped, and a new window's buttons shut at first. To be called every frame: an answer of the
    /// cloud may open the input or start the time again.
    /// </summary>
    internal static void KeepStopped()
    {
        EarlyTaps.IgnoreForAMoment();
        StopTime();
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
