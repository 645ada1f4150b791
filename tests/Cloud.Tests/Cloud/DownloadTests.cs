using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Levels that the game fetches from the makers' buckets: mended ones, some made for a single player, and new episodes.
/// </summary>
public sealed class DownloadTests : CloudTest
{
    /// <summary>Bucket with levels that were made for a single player.</summary>
    private const string OwnBucket = "plpayinguserlevelstest";

    /// <summary>Setting: the newest version of mended levels that has been fetched whole.</summary>
    private const string VersionKey = MendedLevels.KnownVersionKey;

    /// <summary>The folder that stands for all buckets; empty until there is something to fetch.</summary>
    private string buckets = "";

    /// <summary>The versions below are newer than those levels that come with the game.</summary>
    public DownloadTests() => MendedLevels.IncludedVersion = 12;

    /// <summary>The makers put levels there, each with as many moves as the number of its version.</summary>
    /// <param name="paths">"bucket/folder/file", such as "pllevels/Version-13/Level-40.xml" with 13 moves.</param>
    private void Publish(params string[] paths)
    {
        UseBuckets();
        foreach (var path in paths)
            PublishText(path, LevelText(moves: VersionIn(path)));
    }

    private void PublishText(string path, string text)
    {
        UseBuckets();
        var file = Path.Combine(buckets, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private void UseBuckets()
    {
        if (buckets.Length > 0)
            return;
        buckets = Directory.CreateTempSubdirectory("pelloria-buckets-").FullName;
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(buckets));
    }

    private static string VersionIn(string path) => Regex.Match(path, "(?<=Version-)[0-9]+").Value;

    private static string LevelText(string moves) => $"<Level><NoOfMoves>{moves}</NoOfMoves></Level>";

    /// <summary>How many times the game has asked for something.</summary>
    private static int CountRequests(string name) =>
        Online.Current.History.Count(line => line.StartsWith(name, StringComparison.Ordinal));

    /// <summary>Moves of a level that the game has fetched; empty if it has not.</summary>
    private static string MovesOfStored(int level) =>
        DownloadedLevels.Read($"Level-{level}", false)?.Root!.Element("NoOfMoves")!.Value ?? "";

    /// <param name="level">The player's. Earlier levels are not fetched.</param>
    private void LookForMendedLevels(int level = 40)
    {
        UserProfile.SetLastUnlockedLevel(level);
        MendedLevels.LookFor();
        Stage.Run(0.5f);
    }

    [Fact]
    public void Mended_levels_that_the_player_can_still_meet_are_fetched_once()
    {
        Start();
        Settings.SetInt(VersionKey, 12);
        Publish(
            "pllevels/Version-12/Level-41.xml",
            "pllevels/Version-13/Level-39.xml",
            "pllevels/Version-13/Level-40.xml",
            "pllevels/Version-13/readme.txt",
            "pllevels/Version-x/Level-42.xml"
        );

        // The player has passed 39, and 41 is known already.
        LookForMendedLevels();
        Assert.Equal("", MovesOfStored(39));
        Assert.Equal("13", MovesOfStored(40));
        Assert.Equal("", MovesOfStored(41));
        Assert.Equal("", MovesOfStored(42));
        Assert.Equal(13, Settings.GetInt(VersionKey));
        UserProfile.SetCurrentLevel(40);
        Assert.Equal("13", LevelSource.OfCurrentLevel().Document!.Root!.Element("NoOfMoves")!.Value);

        var fetched = CountRequests("fetch");
        LookForMendedLevels();
        Assert.Equal(fetched, CountRequests("fetch"));
    }

    /// <summary>If the player has passed all mended levels, the next start does not look through them again.</summary>
    [Fact]
    public void Mended_levels_that_the_player_has_passed_are_known_afterwards()
    {
        Start();
        Settings.SetInt(VersionKey, 13);
        Publish("pllevels/Version-14/Level-38.xml", "pllevels/Version-14/Level-39.xml");
        LookForMendedLevels();
        Assert.Equal(0, CountRequests("fetch"));
        Assert.Equal(14, Settings.GetInt(VersionKey));
    }

    /// <summary>
    /// The next build has the levels of version 13 in its own; what is newer goes on before them, as it does for
    /// whoever installs it anew.
    /// </summary>
    [Theory]
    [InlineData(13, false)]
    [InlineData(14, true)]
    public void Levels_of_a_new_build_go_before_older_downloads(int version, bool isPlayed)
    {
        Start();
        Publish($"pllevels/Version-{version}/Level-40.xml", $"{OwnBucket}/Level-41_SPL.xml");
        LookForMendedLevels();
        DownloadOwnLevels("41_SPL");
        UserProfile.SetCurrentLevel(40);
        Assert.NotNull(LevelSource.OfCurrentLevel().Download);

        MendedLevels.IncludedVersion = 13;
        Assert.Equal(isPlayed, LevelSource.OfCurrentLevel().Download is not null);

        // A level that was made for this player counts once the cloud has named it again.
        UserProfile.SetCurrentLevel(41);
        Assert.Null(LevelSource.OfCurrentLevel().Download);
        DownloadOwnLevels("41_SPL");
        Assert.NotNull(LevelSource.OfCurrentLevel().Download);

        // Whoever plays here next has the same files.
        PlayerLoading.TakeSettings(null);
        Assert.NotNull(LevelSource.OfCurrentLevel().Download);
    }

    private void DownloadOwnLevels(params string[] names)
    {
        OwnLevels.Download([.. names], OwnBucket);
        Stage.Run(0.2f);
    }

    [Theory]
    [InlineData("<Level")]
    [InlineData("<html/>")]
    [InlineData("<!DOCTYPE Level [<!ENTITY a \"x\">]><Level>&a;</Level>")]
    public void A_file_that_is_no_level_is_not_kept_and_is_looked_for_again(string text)
    {
        Start();
        const string broken = "pllevels/Version-13/Level-40.xml";
        PublishText(broken, text);
        Publish("pllevels/Version-13/Level-41.xml");
        LookForMendedLevels();
        Assert.Equal("", MovesOfStored(40));
        Assert.Equal("13", MovesOfStored(41));
        Assert.Equal(0, Settings.GetInt(VersionKey));
        Assert.Equal("Level-40.xml", Assert.Single(MendedLevels.Pending).Name);
        Assert.Contains(Online.Current.History, line => line.Contains($"{broken}: ", StringComparison.Ordinal));

        LookForMendedLevels();
        Assert.Single(MendedLevels.Pending);

        // The makers put it right.
        PublishText(broken, LevelText(moves: "9"));
        LookForMendedLevels();
        Assert.Equal("9", MovesOfStored(40));
        Assert.Equal(13, Settings.GetInt(VersionKey));
    }

    [Fact]
    public void Levels_made_for_one_player_are_fetched_unless_passed_stored_or_broken()
    {
        Start();
        const string passed = "12_SPL",
            good = "40_SPL",
            broken = "41_SPL",
            notALevel = "../../40";
        Publish($"{OwnBucket}/Level-{passed}.xml", $"{OwnBucket}/Level-{good}.xml");
        PublishText($"{OwnBucket}/Level-{broken}.xml", "<Level");
        UserProfile.SetLastUnlockedLevel(20);
        for (var turn = 0; turn < 2; turn++)
        {
            DownloadOwnLevels(passed, good, broken, notALevel);
            Assert.Equal(1, OwnLevels.MissingCount);
        }

        // The good one once, the broken one each time.
        Assert.True(DownloadedLevels.Has($"Level-{good}", false));
        Assert.False(DownloadedLevels.Has($"Level-{passed}", false));
        Assert.Equal(3, CountRequests("fetch"));
    }

    [Fact]
    public void New_episodes_are_asked_for_from_the_last_one_of_this_build_on()
    {
        Start();
        var newLast = LastEpisode.Level + 80;
        var update = new Row
        {
            ["AppVersion"] = BuildInfo.Version,
            ["Platform"] = BuildInfo.Platform,
            ["TotalLevels"] = newLast,
        };
        Put("PL_EpisodeUpdate", update);

        // The last episode has 40 levels. One level earlier nobody asks.
        UserProfile.SetLastUnlockedLevel(LastEpisode.Level - 40);
        NewEpisodes.Ask();
        Stage.Run(0.2f);
        Assert.False(NewEpisodes.HasCloudAnswered);

        UserProfile.SetLastUnlockedLevel(LastEpisode.Level - 39);
        NewEpisodes.Ask();
        NewEpisodes.Ask();
        Stage.Run(0.2f);
        Assert.Equal(1, CountRequests("how many levels"));
        Assert.Equal(newLast, Settings.GetInt($"LevelUpdateForVersion_{BuildInfo.Version}"));
    }

    [Fact]
    public void Whoever_runs_out_of_levels_hears_of_new_ones_whatever_the_network_did_meanwhile()
    {
        Start();

        // The game asks with every win from 20 levels before the last one on.
        WinLevelBeforeLast(21);
        Assert.Equal(0, CountRequests("how many levels"));
        Online.Switches.Read("fail 1 how many levels");
        WinLevelBeforeLast(20);
        Assert.Equal(1, CountRequests("how many levels"));
        Assert.False(NewEpisodes.HasCloudAnswered);

        // The last win of all: there is none after it that could ask.
        Online.Switches.Offline = true;
        WinLevelBeforeLast(0);
        Assert.Equal(1, CountRequests("how many levels"));
        Online.Switches.Offline = false;
        Stage.Run(0.3f);
        Assert.True(NewEpisodes.HasCloudAnswered);

        WinLevelBeforeLast(1);
        Assert.Equal(2, CountRequests("how many levels"));

        void WinLevelBeforeLast(int distance)
        {
            var level = LastEpisode.Level - distance;
            UserProfile.SetLastUnlockedLevel(Math.Min(level + 1, UserProfile.TotalLevels));
            CloudReports.LevelWon(WonLevels.Of(level));
            Stage.Run(0.3f);
        }
    }

    /// <param name="broken">The file of the episode that is no level, or "all" if none is there.</param>
    /// <param name="stored">How many files the game keeps.</param>
    [Theory]
    [InlineData("", 3)]
    [InlineData("Level-2122", 2)]
    [InlineData("all", 0)]
    public void The_end_of_an_episodes_download_is_told_once_whatever_failed(string broken, int stored)
    {
        const string bucket = "pl-runtime-episode",
            folder = "pl-episode-54-xmls";
        string[] files = ["Episode-54", "Level-2121", "Level-2122"];
        Start();
        UseBuckets();
        if (broken != "all")
            foreach (var file in files)
                PublishText($"{bucket}/{folder}/{file}.xml", file == broken ? "<Level" : LevelText(moves: "9"));

        var ends = 0;
        new EpisodeDownload(episode: 54, onEnd: () => ends++).FetchAll();
        Stage.Run(0.5f);
        Assert.Equal(1, ends);
        Assert.Equal(stored, files.Count(name => DownloadedLevels.Has(name, true)));
    }

    public override void Dispose()
    {
        base.Dispose();
        if (buckets.Length > 0)
            Directory.Delete(buckets, true);
    }
}
