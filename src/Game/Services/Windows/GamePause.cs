using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds the game still below the window of a service, as a phone does: no time passes for it, it takes no input and is silent.
/// Real clocks go on.
/// </summary>
internal static class GamePause
{
    /// <summary>
    /// Steps in which a second click still belongs to what has opened the window, or a question in it: it must not pay, or answer. A
    /// clock would run on while a slow machine makes the window, and nobody sees it yet.
    /// </summary>
    private const int FirstMoment = 30;

    private static readonly List<SoundSource> Silenced = [];
    private static IDisposable? overlay;
    private static int holders;
    private static float scale = 1;
    private static long shownIn;

    internal static void Begin()
    {
        if (holders++ > 0) return;
        overlay = InputController.Instance.Overlays.For("window of a service");
        (scale, shownIn) = (Clock.Scale, Clock.Frame);
        foreach (var source in Stage.Current.Root.GetAllBelow<SoundSource>())
        {
            if (!source.IsPlaying) continue;
            source.Pause();
            Silenced.Add(source);
        }

        Keep();
    }

    /// <summary>Something else has come to lie under the player's hand.</summary>
    internal static void ShutForAMoment()
    {
        shownIn = Clock.Frame;
        Keep();
    }

    /// <summary>To be called every frame: answers of the cloud may act on the game meanwhile.</summary>
    internal static void Keep()
    {
        // The window's own buttons.
        var input = Stage.Current.Service<InputService>();
        var isOpen = Clock.Frame >= shownIn + FirstMoment;
        if (input.InterfaceEnabled != isOpen) input.InterfaceEnabled = isOpen;
        if (Clock.Scale == 0) return;
        scale = Clock.Scale;
        Clock.Scale = 0;
    }

    internal static void End()
    {
        if (--holders > 0) return;
        holders = 0;
        Clock.Scale = scale;
        overlay?.Dispose();
        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.IsGateOpen;
        foreach (var source in Silenced)
            if (source != null) source.UnPause();
        Silenced.Clear();
    }
}
