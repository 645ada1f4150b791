using System.Diagnostics;
using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// The longest frame while the device and the cloud compare all levels of a player who has reached the last one.
/// </summary>
internal static class SyncRuns
{
    private const int Levels = 2120,
        Runs = 3,
        Frames = 400,
        LongestFrame = 16;

    private const string Player = "home:benchmark-of-a-synchronisation";

    internal static IEnumerable<Result> Measure() =>
    [
        Measure("both sides know the same", 1000, 1000),
        Measure("a new device learns all", 0, 1000),
        Measure("the cloud learns all", 1000, 0),
    ];

    /// <summary>Other programs disturb: the best of some runs counts.</summary>
    private static Result Measure(string what, int scoreHere, int scoreThere)
    {
        var worst = Enumerable.Range(0, Runs).Min(_ => Run(scoreHere, scoreThere));
        return new Result(
            $"longest frame of a synchronisation, {Levels} levels: {what}",
            string.Create(CultureInfo.InvariantCulture, $"{worst:0.0} ms"),
            $"under {LongestFrame} ms",
            worst < LongestFrame
        );
    }

    private static double Run(int scoreHere, int scoreThere)
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-benchmark").FullName;
        try
        {
            if (scoreHere > 0)
            {
                var rows = Enumerable
                    .Range(1, Levels)
                    .Select(level => new XElement(
                        "level",
                        new XAttribute("LevelNo", level),
                        new XAttribute("LevelScore", scoreHere),
                        new XAttribute("LevelStar", 1)
                    ));
                File.WriteAllText(Path.Combine(folder, "LevelData.xml"), new XElement("Levels", rows).ToString());
            }

            using var stage = new Stage(new StageOptions { DataFolder = folder });
            Settings.SetText("UserUniqueId", Player);
            if (scoreThere > 0)
                FillWorld(scoreThere);
            new SceneObject("UserProfile").Add<UserProfile>();
            stage.Run(1);
            PlayerFiles.Current.Flush();
            ProfileSync.Begin();
            var worst = 0.0;
            for (var frame = 0; frame < Frames; frame++)
            {
                var start = Stopwatch.GetTimestamp();
                stage.Step();
                worst = Math.Max(worst, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                // The rest of the frame belongs to the workers.
                Thread.Sleep(4);
            }

            if (UserProfile.LastUnlockedLevel != Levels || !SyncState.HasCompleted)
                throw new InvalidOperationException("The synchronisation has not ended");
            return worst;
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    private static void FillWorld(int score)
    {
        var tables = Online.Current.Services.Tables;
        tables
            .Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = Player,
                    ["LastUnlockedLevel"] = Levels,
                    ["Gold"] = 20,
                }
            )
            .Wait();
        foreach (var batch in Enumerable.Range(1, Levels).Chunk(CheckedTables.MaxRows))
            tables
                .ReplaceRows(
                    "PL_LevelData",
                    [
                        .. batch.Select(level => new Row
                        {
                            ["Unique_Id"] = Player,
                            ["LevelNo"] = level,
                            ["LevelScore"] = score,
                            ["LevelStar"] = 1,
                        }),
                    ]
                )
                .Wait();
    }
}
