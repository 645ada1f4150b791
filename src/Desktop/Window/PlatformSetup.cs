using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>
/// Hands the game what it needs of the computer: it knows neither a window nor a clipboard or a sound device.
/// </summary>
internal static class PlatformSetup
{
    internal static void ConnectWindow(ProgramWindow window)
    {
        DeviceScreen.Window = window;
        Clipboard.WriteToSystem = SystemClipboard.Copy;
        Clipboard.ReadFromSystem = SystemClipboard.Paste;
        SpareMemory.GiveBack = SystemMemory.CollectGarbage;
    }

    /// <returns>None for a program that was started without sound.</returns>
    internal static SoundPlayer? StartSounds(StartOptions options, Stage stage)
    {
        var sounds = options.Mute ? null : SoundPlayer.Start();
        // Nobody closes the log, so each line is written at once.
        stage.Service<SoundService>().Output = options.SoundLog is { } log
            ? new SoundLog(stage, new StreamWriter(log) { AutoFlush = true }, sounds)
            : sounds;
        return sounds;
    }
}
