using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests in which the game fetches levels from the makers' buckets.</summary>
public abstract class DownloadTest : CloudTest
{
    /// <summary>Bucket with levels that were made for a single player.</summary>
    protected const string OwnBucket = "plpayinguserlevelstest";

    /// <summary>Setting: the newest version of mended levels that has been fetched whole.</summary>
    protected const string VersionKey = LevelFixes.KnownVersionKey;

    /// <summary>The folder that stands for all buckets; empty until there is something to fetch.</summary>
    private string buckets = "";

    /// <summary>The version of the levels that come with the game. Mended levels have higher ones.</summary>
    protected const int IncludedVersion = 12;

    protected DownloadTest() => LevelFixes.IncludedVersion = IncludedVersion;

    /// <summary>The makers put levels there, each with as many moves as the number of its version.</summary>
    /// <param name="paths">"bucket/folder/file", such as "pllevels/Version-13/Level-40.xml" with 13 moves.</param>
    protected void Publish(params string[] paths)
    {
        UseBuckets();
        foreach (var path in paths)
            PublishText(path, LevelText(moves: VersionIn(path)));
    }

    protected void PublishText(string path, string text)
    {
        UseBuckets();
        var file = Path.Combine(buckets, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    protected void UseBuckets()
    {
        if (buckets.Length > 0)
            return;
        buckets = Directory.CreateTempSubdirectory("pelloria-buckets-").FullName;
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(buckets));
    }

    /// <summary>The folder of a bucket in which mended levels lie.</summary>
    protected static string Mended(int version, string file) => $"pllevels/Version-{version}/{file}";

    protected static string VersionIn(string path) => Regex.Match(path, "(?<=Version-)[0-9]+").Value;

    protected static string LevelText(string moves) => $"<Level><NoOfMoves>{moves}</NoOfMoves></Level>";

    /// <summary>How many times the game has asked for something.</summary>
    protected static int CountRequests(string name) =>
        Online.Current.History.Count(line => line.StartsWith(name, StringComparison.Ordinal));

    /// <summary>Moves of a level that the game has fetched; empty if it has not.</summary>
    protected static string MovesOfStored(int level) =>
        DownloadedLevels.Read($"Level-{level}", false)?.Root!.Element("NoOfMoves")!.Value ?? "";

    /// <param name="level">The player's. Earlier levels are not fetched.</param>
    protected void LookForMendedLevels(int level = 40)
    {
        UserProfile.SetLastUnlockedLevel(level);
        LevelFixes.CheckForUpdates();
        Stage.Run(0.5f);
    }

    protected void DownloadOwnLevels(params string[] names)
    {
        OwnLevels.Download([.. names], OwnBucket);
        Stage.Run(0.2f);
    }

    public override void Dispose()
    {
        base.Dispose();
        if (buckets.Length > 0)
            Directory.Delete(buckets, true);
    }
}
