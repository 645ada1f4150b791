using System.Diagnostics;
using System.Globalization;
using Pelloria.Desktop;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// Measures how long the game takes from its start to the first frame with all its pictures. Later starts are quicker,
/// as finished pictures are kept in the player's folder.
/// </summary>
internal static class StartRuns
{
    /// <summary>With the option --measure the game prints this after the seconds since its start.</summary>
    private const string WholePictureMark = " s: first whole picture";

    internal static List<Result> Measure()
    {
        var dataFolder = Directory.CreateTempSubdirectory("pelloria-benchmark").FullName;
        try
        {
            return [StartGame("cold", dataFolder), StartGame("warm", dataFolder)];
        }
        finally
        {
            Directory.Delete(dataFolder, recursive: true);
        }
    }

    private static Result StartGame(string name, string dataFolder)
    {
        var program = typeof(SceneRenderer).Assembly.Location;
        string[] arguments =
        [
            program, "--measure", "--mute", "--data", dataFolder, "--after", "3", "--size", "640x1136",
        ];
        using var game = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var lines = game.StandardOutput.ReadToEnd().Split('\n');
        game.WaitForExit();
        var seconds = FindSeconds(lines);
        return new Result(
            $"from start to the first whole picture, {name}",
            seconds is null ? "no picture came" : $"{seconds:0.00} s",
            IsReached: seconds is not null
        );
    }

    private static float? FindSeconds(string[] lines)
    {
        var line = Array.Find(lines, line => line.Contains(WholePictureMark));
        return line is null ? null : float.Parse(line[..line.IndexOf(' ')], CultureInfo.InvariantCulture);
    }
}
