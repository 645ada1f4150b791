using System.Diagnostics;
using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.Benchmark;

/// <summary>What saving a result costs the frame of a player who has reached the last level.</summary>
internal static class SaveRuns
{
    private const int Levels = 2120,
        Saves = 200;

    internal static Result Measure()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-benchmark").FullName;
        var rows = Enumerable
            .Range(1, Levels)
            .Select(level => new XElement(
                "level",
                new XAttribute("LevelNo", level),
                new XAttribute("LevelScore", 1000)
            ));
        File.WriteAllText(Path.Combine(folder, "LevelData.xml"), new XElement("Levels", rows).ToString());
        try
        {
            using var stage = new Stage(new StageOptions { DataFolder = folder });
            var profile = new SceneObject("UserProfile").Add<UserProfile>();
            stage.Run(1);
            var times = new List<double>();
            for (var save = 0; save < Saves; save++)
            {
                PlayerFiles.Current.Flush();
                var start = Stopwatch.GetTimestamp();
                LevelRecords.Update(new LevelRecord { LevelNo = Levels - save, LevelScore = 2000 + save }, true, "");
                stage.Step();
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }

            times.Sort();
            var usual = times[Saves * 9 / 10];
            return new Result(
                $"frame that saves a result, {Levels} levels reached",
                string.Create(CultureInfo.InvariantCulture, $"{usual:0.00} ms"),
                "under 1 ms",
                usual < 1
            );
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
