using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The game asks for new episodes before its own levels end, and fetches them.</summary>
public sealed class NewEpisodeTests : DownloadTest
{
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
        NewEpisodes.Check();
        Stage.Run(0.2f);
        Assert.False(NewEpisodes.HasCloudAnswered);

        UserProfile.SetLastUnlockedLevel(LastEpisode.Level - 39);
        NewEpisodes.Check();
        NewEpisodes.Check();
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
        Online.Switches.IsOffline = true;
        WinLevelBeforeLast(0);
        Assert.Equal(1, CountRequests("how many levels"));
        Online.Switches.IsOffline = false;
        Stage.Run(0.3f);
        Assert.True(NewEpisodes.HasCloudAnswered);
        Assert.Equal(2, CountRequests("how many levels"));

        // Now that the cloud has answered, no win asks any more.
        WinLevelBeforeLast(1);
        Assert.Equal(2, CountRequests("how many levels"));

        void WinLevelBeforeLast(int distance)
        {
            var level = LastEpisode.Level - distance;
            UserProfile.SetLastUnlockedLevel(Math.Min(level + 1, UserProfile.TotalLevels));
            CloudReports.OnLevelWon(WonLevels.Of(level));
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
}
