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

    /// <summary>How many windows hold the game. It goes on when the last one closes.</summary>
    private static int openWindows;

    /// <summary>How fast the game's time goes on after the pause; 0 if something else has stopped it before.</summary>
    private static float scaleAfterwards;

    internal static void Start()
    {
        openWindows++;
        if (openWindows > 1)
            return;
        inputHold = InputController.Instance.Overlays.For("window of a service");
        // KeepPaused notes the present speed, unless the time stands still already.
        scaleAfterwards = 0;
        KeepPaused();
        SilenceSounds();
        EarlyTaps.StartIgnoring();
    }

    /// <summary>To be called every frame: an answer of the cloud may start the time again.</summary>
    internal static void KeepPaused()
    {
        if (Clock.TimeScale == 0)
            return;
        scaleAfterwards = Clock.TimeScale;
        Clock.TimeScale = 0;
    }

    internal static void End()
    {
        openWindows = Math.Max(openWindows - 1, 0);
        if (openWindows > 0)
            return;
        Clock.TimeScale = scaleAfterwards;
        inputHold?.Dispose();
        EarlyTaps.StopIgnoring();
        ResumeSounds();
    }

    private static void SilenceSounds()
    {
        foreach (var source in Stage.Current.Root.GetAllInChildren<SoundSource>())
        {
            if (!source.IsPlaying)
                continue;
            source.Pause();
            Silenced.Add(source);
        }
    }

    private static void ResumeSounds()
    {
        foreach (var source in Silenced)
            if (source != null)
                source.Resume();
        Silenced.Clear();
    }
}
