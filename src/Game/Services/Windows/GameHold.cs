using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds the game still below the window of a service, as a phone does: no time passes for it, it takes no input and is silent.
/// Real clocks go on.
/// </summary>
internal static class GameHold
{
    private static readonly List<SoundSource> Silenced = [];
    private static IDisposable? cover;
    private static int holders;
    private static float scale = 1;

    internal static void Begin()
    {
        if (holders++ > 0) return;
        cover = InputController.instance.Covers.For("window of a service");
        scale = Clock.Scale;
        foreach (var source in Stage.Current.Root.GetAllBelow<SoundSource>())
        {
            if (!source.IsPlaying) continue;
            source.Pause();
            Silenced.Add(source);
        }

        Keep();
    }

    /// <summary>To be called every frame: answers of the cloud may act on the game meanwhile.</summary>
    internal static void Keep()
    {
        // The window's own buttons.
        var input = Stage.Current.Service<InputService>();
        if (!input.InterfaceEnabled) input.InterfaceEnabled = true;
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
