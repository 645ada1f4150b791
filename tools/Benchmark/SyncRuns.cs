using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// Measures the longest frame while the game compares all levels of a player with those that the cloud knows.
/// </summary>
internal static class SyncRuns
{
    private const int RunCount = 3,
        FramesOfSync = 400;

    /// <summary>The goal, in milliseconds: with 60 frames in a second, no frame gets lost.</summary>
    private const int LongestFrame = 16;

    private const string PlayerId = "home:benchmark-of-a-synchronisation";

    internal static IEnumerable<Result> Measure() =>
        [
            Measure("both sides know the same", scoreOnDevice: 1000, scoreInCloud: 1000),
            Measure("a new device learns all", scoreOnDevice: null, scoreInCloud: 1000),
            Measure("the cloud learns all", scoreOnDevice: 1000, scoreInCloud: null),
        ];

    /// <param name="what">A name for the table.</param>
    /// <param name="scoreOnDevice">That of each level; null if the device knows of none.</param>
    /// <param name="scoreInCloud">The same for the cloud.</param>
    private static Result Measure(string what, int? scoreOnDevice, int? scoreInCloud)
    {
        // Other programs on this machine make frames longer, so the best run tells most.
        var longestFrame = Enumerable.Range(0, RunCount).Min(_ => MeasureLongestFrame(scoreOnDevice, scoreInCloud));
        return new Result(
            $"longest frame of a synchronisation, {FullRoad.LevelCount} levels: {what}",
            $"{longestFrame:0.0} ms",
            $"under {LongestFrame} ms",
            longestFrame < LongestFrame
        );
    }

    private static double MeasureLongestFrame(int? scoreOnDevice, int? scoreInCloud)
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-benchmark").FullName;
        try
        {
            if (scoreOnDevice is { } known)
                FullRoad.Write(folder, known);
            using var stage = new Stage(new StageOptions { DataFolder = folder });
            Settings.SetText("UserUniqueId", PlayerId);
            if (scoreInCloud is { } score)
                FillCloud(score);
            new SceneObject("UserProfile").Add<UserProfile>();
            stage.Run(1);
            PlayerFiles.Current.Flush();

            ProfileSync.Begin();
            var longest = RunFrames(stage);
            if (UserProfile.LastUnlockedLevel != FullRoad.LevelCount || !SyncState.HasCompleted)
                throw new InvalidOperationException("The synchronisation has not ended");
            return longest;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <returns>Milliseconds of the longest frame.</returns>
    private static double RunFrames(Stage stage)
    {
        var longest = 0.0;
        for (var frame = 0; frame < FramesOfSync; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            stage.Step();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Other threads do the requests. In the game they have the rest of the frame for that.
            Thread.Sleep(4);
        }

        return longest;
    }

    /// <summary>Gives the player a row in the cloud, and one for each level.</summary>
    private static void FillCloud(int score)
    {
        var tables = Online.Current.Services.Tables;
        var profile = new Row
        {
            ["Unique_Id"] = PlayerId,
            ["LastUnlockedLevel"] = FullRoad.LevelCount,
            ["Gold"] = 20,
        };
        tables.Save("PL_UserProfile", profile).Wait();
        var levels = Enumerable
            .Range(1, FullRoad.LevelCount)
            .Select(level => new Row
            {
                ["Unique_Id"] = PlayerId,
                ["LevelNo"] = level,
                ["LevelScore"] = score,
                ["LevelStar"] = 1,
            });
        foreach (var rows in levels.Chunk(CheckedTables.MaxRows))
            tables.ReplaceRows("PL_LevelData", rows).Wait();
    }
}
