using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds the game still below the window of a service, as a phone does: no time passes for it, it takes no input and is silent.
/// Real clocks go on.
/// </summary>
internal static class GameHold
{
    /// <summary>In which a second click still belongs to what has opened the window, or a question in it: it must not pay, or answer.</summary>
    private const float FirstMoment = 0.5f;

    private static readonly List<SoundSource> Silenced = [];
    private static IDisposable? cover;
    private static int holders;
    private static float scale = 1;
    private static double shownAt;

    internal static void Begin()
    {
        if (holders++ > 0) return;
        cover = InputController.instance.Covers.For("window of a service");
        (scale, shownAt) = (Clock.Scale, Stage.Current.RealTime);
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
        shownAt = Stage.Current.RealTime;
        Keep();
    }

    /// <summary>To be called every frame: answers of the cloud may act on the game meanwhile.</summary>
    internal static void Keep()
    {
        // The window's own buttons.
        var input = Stage.Current.Service<InputService>();
        var isOpen = Stage.Current.RealTime >= shownAt + FirstMoment;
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
        cover?.Dispose();
        Stage.Current.Service<InputService>().InterfaceEnabled = InputController._canInput;
        foreach (var source in Silenced)
            if (source != null) source.UnPause();
        Silenced.Clear();
    }
}
