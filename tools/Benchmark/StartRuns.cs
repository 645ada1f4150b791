using System.Diagnostics;
using System.Globalization;
using Pelloria.Desktop;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// From the start of the program to the first frame with all its pictures, without and with a picture cache.
/// </summary>
internal static class StartRuns
{
    private const string Mark = " s: first whole picture";

    internal static List<Result> Measure()
    {
        var data = Directory.CreateTempSubdirectory("pelloria-benchmark").FullName;
        try
        {
            var cold = Run("cold", data);
            // The second start shows another scene than the first: only the third finds all its pictures.
            Run("first map", data);
            return [cold, Run("warm", data)];
        }
        finally
        {
            Directory.Delete(data, true);
        }
    }

    private static Result Run(string name, string data)
    {
        var program = typeof(SceneRenderer).Assembly.Location;
        var start = new ProcessStartInfo(
            "dotnet",
            [program, "--measure", "--mute", "--data", data, "--after", "3", "--size", "640x1136"]
        )
        {
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(start)!;
        var lines = process.StandardOutput.ReadToEnd().Split('\n');
        process.WaitForExit();
        var line = Array.Find(lines, l => l.Contains(Mark));
        var time = line is null
            ? "no picture came"
            : float.Parse(line[..line.IndexOf(' ')], CultureInfo.InvariantCulture)
                .ToString("0.00 s", CultureInfo.InvariantCulture);
        return new Result($"from start to the first whole picture, {name}", time, Reached: line is not null);
    }
}
