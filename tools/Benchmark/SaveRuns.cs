using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.Benchmark;

/// <summary>Measures how long a frame takes in which the result of a level is saved.</summary>
internal static class SaveRuns
{
    private const int SaveCount = 200;

    internal static Result Measure()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-benchmark").FullName;
        try
        {
            FullRoad.Write(folder, score: 1000);
            var times = MeasureSaves(folder);
            // Nine of ten frames are at least as quick as this one.
            times.Sort();
            var time = times[SaveCount * 9 / 10];
            return new Result(
                $"frame that saves a result, {FullRoad.LevelCount} levels reached",
                $"{time:0.00} ms",
                "under 1 ms",
                time < 1
            );
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <returns>Milliseconds of each frame.</returns>
    private static List<double> MeasureSaves(string folder)
    {
        using var stage = new Stage(new StageOptions { DataFolder = folder });
        new SceneObject("UserProfile").Add<UserProfile>();
        stage.Run(1);
        List<double> times = [];
        for (var i = 0; i < SaveCount; i++)
        {
            // Nothing of the save before may still be on its way to the disk.
            PlayerFiles.Current.Flush();
            var start = Stopwatch.GetTimestamp();
            LevelRecords.Update(new LevelRecord { LevelNo = FullRoad.LevelCount - i, LevelScore = 2000 + i });
            stage.Step();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        return times;
    }
}
