using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

public sealed class DownloadTests : CloudTest
{
    private string objects = "";

    /// <summary>The versions below are newer than those levels that come with the game.</summary>
    public DownloadTests() => Constants.LastLevelFileVersion = 12;

    /// <summary>Files of the world, "bucket/folder/file".</summary>
    private void Publish(params string[] files)
    {
        objects = Directory.CreateTempSubdirectory("pelloria-objects-").FullName;
        foreach (var file in files)
        {
            var (path, text) = file.Split('=') is [var name, var content]
                ? (name, content)
                : (file, $"<Level><NoOfMoves>{file.Split('-', '/').ElementAtOrDefault(2)}</NoOfMoves></Level>");
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(objects, path))!);
            File.WriteAllText(Path.Combine(objects, path), text);
        }

        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
    }

    private static string Stored(int level) =>
        UserProfile.ReadStoredLevel($"Level-{level}", false)?.Root!.Element("NoOfMoves")!.Value ?? "";

    private void Look(int level = 40)
    {
        UserProfile.SetLastUnlockedLevel(level);
        Gateway.LookForMendedLevels();
        Stage.Run(0.5f);
    }

    [Fact]
    public void Mended_levels_that_the_player_can_still_meet_are_fetched_once()
    {
        Start();
        Settings.SetInt("LastXmlVersion", 12);
        Publish(
            "pllevels/Version-12/Level-41.xml",
            "pllevels/Version-13/Level-39.xml",
            "pllevels/Version-13/Level-40.xml",
            "pllevels/Version-13/readme.txt",
            "pllevels/Version-x/Level-42.xml"
        );
        Look();
        Assert.Equal("", Stored(39));
        Assert.Equal("13", Stored(40));
        Assert.Equal("", Stored(41));
        Assert.Equal("", Stored(42));
        Assert.Equal(13, Settings.GetInt("LastXmlVersion"));
        UserProfile.SetCurrentLevel(40);
        Assert.Equal("13", LevelReader.ChooseSource().Document!.Root!.Element("NoOfMoves")!.Value);
        var asked = Online.Current.History.Count(line => line.StartsWith("fetch", StringComparison.Ordinal));
        Look();
        Assert.Equal(asked, Online.Current.History.Count(line => line.StartsWith("fetch", StringComparison.Ordinal)));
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
        Publish($"pllevels/Version-{version}/Level-40.xml", "plpayinguserlevelstest/Level-41_SPL.xml");
        Look();
        Gateway.DownloadOwnLevels(["41_SPL"], "plpayinguserlevelstest");
        Stage.Run(0.2f);
        UserProfile.SetCurrentLevel(40);
        Assert.NotNull(LevelReader.ChooseSource().Download);
        Constants.LastLevelFileVersion = 13;
        Assert.Equal(isPlayed, LevelReader.ChooseSource().Download is not null);
        // Nobody else knows that it was made for this player.
        UserProfile.SetCurrentLevel(41);
        Assert.Null(LevelReader.ChooseSource().Download);
        Gateway.DownloadOwnLevels(["41_SPL"], "plpayinguserlevelstest");
        Stage.Run(0.2f);
        Assert.NotNull(LevelReader.ChooseSource().Download);
        // Whoever plays here next has the same files.
        PlayerArchive.TakeSettings(null);
        Assert.NotNull(LevelReader.ChooseSource().Download);
    }

    [Theory]
    [InlineData("<Level")]
    [InlineData("<html/>")]
    [InlineData("<!DOCTYPE Level [<!ENTITY a \"x\">]><Level>&a;</Level>")]
    public void A_file_that_is_no_level_is_not_kept_and_is_looked_for_again(string text)
    {
        Start();
        Publish($"pllevels/Version-13/Level-40.xml={text}", "pllevels/Version-13/Level-41.xml");
        Look();
        Assert.Equal("", Stored(40));
        Assert.Equal("13", Stored(41));
        Assert.Equal(0, Settings.GetInt("LastXmlVersion"));
        Assert.Equal("Level-40.xml", Assert.Single(Gateway.PendingLevelFiles).Name);
        Assert.Contains(Online.Current.History, line =>
            line.Contains("pllevels/Version-13/Level-40.xml: ", StringComparison.Ordinal)
        );
        File.WriteAllText(
            Path.Combine(objects, "pllevels/Version-13/Level-40.xml"),
            "<Level><NoOfMoves>9</NoOfMoves></Level>"
        );
        Look();
        Assert.Equal("9", Stored(40));
        Assert.Equal(13, Settings.GetInt("LastXmlVersion"));
    }

    [Fact]
    public void Levels_made_for_one_player_are_fetched_unless_passed_stored_or_broken()
    {
        Start();
        const string bucket = "plpayinguserlevelstest";
        Publish($"{bucket}/Level-12_SPL.xml", $"{bucket}/Level-40_SPL.xml", $"{bucket}/Level-41_SPL.xml=<Level");
        UserProfile.SetLastUnlockedLevel(20);
        for (var turn = 0; turn < 2; turn++)
        {
            Gateway.DownloadOwnLevels(["12_SPL", "40_SPL", "41_SPL", "../../40"], bucket);
            Stage.Run(0.2f);
            Assert.Equal(1, Gateway.OwnLevelsToCome);
        }

        Assert.True(Profile.HasStoredLevel("Level-40_SPL", false) && !Profile.HasStoredLevel("Level-12_SPL", false));
        Assert.Equal(3, Online.Current.History.Count(line => line.StartsWith("fetch", StringComparison.Ordinal)));
    }

    [Fact]
    public void New_episodes_are_asked_for_from_the_last_one_of_this_build_on()
    {
        Start();
        Put(
            "PL_EpisodeUpdate",
            new Row
            {
                ["AppVersion"] = Profile.AppVersion,
                ["Platform"] = Profile.Platform,
                ["TotalLevels"] = LastEpisode.Level + 80,
            }
        );
        UserProfile.SetLastUnlockedLevel(LastEpisode.Level - 40);
        Gateway.AskForNewEpisodes();
        Stage.Run(0.2f);
        Assert.False(Gateway.HasLookedForNewLevels);
        UserProfile.SetLastUnlockedLevel(LastEpisode.Level - 39);
        Gateway.AskForNewEpisodes();
        Gateway.AskForNewEpisodes();
        Stage.Run(0.2f);
        Assert.Equal(
            1,
            Online.Current.History.Count(line => line.StartsWith("how many levels", StringComparison.Ordinal))
        );
        Assert.Equal(LastEpisode.Level + 80, Settings.GetInt($"LevelUpdateForVersion_{Profile.AppVersion}"));
    }

    [Fact]
    public void Whoever_runs_out_of_levels_hears_of_new_ones_whatever_the_network_did_meanwhile()
    {
        Start();
        void Win(int level, int asked)
        {
            level = LastEpisode.LevelAt(level);
            UserProfile.SetLastUnlockedLevel(Math.Min(level + 1, UserProfile.TotalLevels));
            CloudReports.LevelWon(WonLevels.Of(level));
            Stage.Run(0.3f);
            Assert.Equal(
                asked,
                Online.Current.History.Count(line => line.StartsWith("how many levels", StringComparison.Ordinal))
            );
        }

        Win(-21, 0);
        Online.Switches.Read("fail 1 how many levels");
        Win(-20, 1);
        Assert.False(Gateway.HasLookedForNewLevels);
        // The last win of all: there is none after it that could ask.
        Online.Switches.Offline = true;
        Win(0, 1);
        Online.Switches.Offline = false;
        Stage.Run(0.3f);
        Assert.True(Gateway.HasLookedForNewLevels);
        Win(-1, 2);
    }

    [Theory]
    [InlineData("", 3)]
    [InlineData("pl-runtime-episode/pl-episode-54-xmls/Level-2122.xml=<Level", 2)]
    [InlineData("nothing", 0)]
    public void The_end_of_an_episodes_download_is_told_once_whatever_failed(string broken, int stored)
    {
        Start();
        _ = AddedEpisodes.Instance;
        Stage.Step();
        List<string> told = [];
        void Hear(string folder, string file) => told.Add(folder);
        CloudGateway.OnEpisodeFileDownloaded += Hear;
        string[] files =
        [
            "pl-runtime-episode/pl-episode-54-xmls/Episode-54.xml",
            "pl-runtime-episode/pl-episode-54-xmls/Level-2121.xml",
            "pl-runtime-episode/pl-episode-54-xmls/Level-2122.xml",
        ];
        if (broken == "nothing")
            Publish();
        else
            Publish(broken.Length > 0 ? [files[0], files[1], broken] : files);
        Gateway.DownloadEpisode("pl-episode-54-xmls");
        Stage.Run(0.5f);
        CloudGateway.OnEpisodeFileDownloaded -= Hear;
        Assert.Equal("pl-runtime-episode/pl-episode-54-xmls", Assert.Single(told));
        Assert.Equal(
            stored,
            new[] { "Episode-54", "Level-2121", "Level-2122" }.Count(name => Profile.HasStoredLevel(name, true))
        );
    }

    public override void Dispose()
    {
        base.Dispose();
        if (objects.Length > 0)
            Directory.Delete(objects, true);
    }
}
