using System.Diagnostics;
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Sounds on the command line, for those who write recipes.</summary>
internal static class SoundCommands
{
    internal const string RenderSound = "--render-sound";

    /// <summary>
    /// <c>--render-sound NAME out.wav</c>, or <c>--render-sound all folder</c>; prints a line of measures for each.
    /// </summary>
    internal static int Render(string[] arguments)
    {
        if (arguments.Length != 3)
        {
            Console.Error.WriteLine(
                "Use: Pelloria --render-sound NAME out.wav, or: Pelloria --render-sound all FOLDER"
            );
            return 2;
        }

        var (name, target) = (arguments[1], arguments[2]);
        if (name != "all")
            return Write(name, target) ? 0 : 1;
        var hasFailed = false;
        foreach (var clip in SoundLibrary.All)
            hasFailed |= !Write(clip, Path.Combine(target, clip + ".wav"));
        return hasFailed ? 1 : 0;
    }

    private static bool Write(string name, string target)
    {
        var file = OptionValue.NewFile(RenderSound, target);
        var faults = Log.ErrorCount;
        var watch = Stopwatch.StartNew();
        if (SoundLibrary.Render(name) is not { } clip)
            return false;
        var milliseconds = watch.Elapsed.TotalMilliseconds;
        File.WriteAllBytes(file, clip.ToWav());
        Console.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{name}: {clip.Length:0.00} s, peak {clip.Peak:0.0} dB, loudness {clip.Loudness:0.0} dB, made in {milliseconds:0.0} ms"
            )
        );
        return Log.ErrorCount == faults;
    }
}
