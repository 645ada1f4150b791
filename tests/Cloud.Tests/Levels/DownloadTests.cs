using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Levels that the makers have mended since this build, and levels that were made for a single player.
/// </summary>
public sealed class DownloadTests : DownloadTest
{
    /// <summary>The makers have just published this version of some levels.</summary>
    private const int Published = IncludedVersion + 1;

    [Fact]
    public void Mended_levels_that_the_player_can_still_meet_are_fetched_once()
    {
        Start();
        Settings.SetInt(VersionKey, IncludedVersion);
        Publish(
            Mended(IncludedVersion, "Level-41.xml"),
            Mended(Published, "Level-39.xml"),
            Mended(Published, "Level-40.xml"),
            Mended(Published, "readme.txt"),
            "pllevels/Version-x/Level-42.xml"
        );

        // The player has passed 39, and 41 is known already.
        LookForMendedLevels(level: 40);
        Assert.Equal("", MovesOfStored(39));
        Assert.Equal($"{Published}", MovesOfStored(40));
        Assert.Equal("", MovesOfStored(41));
        Assert.Equal("", MovesOfStored(42));
        Assert.Equal(Published, Settings.GetInt(VersionKey));
        UserProfile.SetCurrentLevel(40);
        Assert.Equal($"{Published}", LevelSource.ForCurrentLevel().Document!.Root!.Element("NoOfMoves")!.Value);

        var fetched = CountRequests("fetch");
        LookForMendedLevels();
        Assert.Equal(fetched, CountRequests("fetch"));
    }

    /// <param name="isLate">The first player's levels are still on their way when the next one takes over.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_plays_next_gets_mended_levels_that_the_last_player_had_passed(bool isLate)
    {
        Start();
        Publish(Mended(Published, "Level-5.xml"), Mended(Published, "Level-40.xml"));
        UserProfile.SetLastUnlockedLevel(40);
        LevelFixes.CheckForUpdates();
        while (LevelFixes.Pending.Count == 0)
            Stage.Step();
        if (!isLate)
            Stage.Run(0.5f);
        Assert.Equal("", MovesOfStored(5));

        PlayerLoading.Load("somebody else", coins: 0);
        ProfileSync.Begin();
        Stage.Run(2);
        Assert.Equal($"{Published}", MovesOfStored(5));
    }

    /// <summary>If the player has passed all mended levels, the next start does not look through them again.</summary>
    [Fact]
    public void Mended_levels_that_the_player_has_passed_are_known_afterwards()
    {
        Start();
        Settings.SetInt(VersionKey, Published);
        Publish(Mended(Published + 1, "Level-38.xml"), Mended(Published + 1, "Level-39.xml"));
        LookForMendedLevels();
        Assert.Equal(0, CountRequests("fetch"));
        Assert.Equal(Published + 1, Settings.GetInt(VersionKey));
    }

    [Theory]
    [InlineData("<Level")]
    [InlineData("<html/>")]
    [InlineData("<!DOCTYPE Level [<!ENTITY a \"x\">]><Level>&a;</Level>")]
    public void A_file_that_is_no_level_is_not_kept_and_is_looked_for_again(string text)
    {
        Start();
        var broken = Mended(Published, "Level-40.xml");
        PublishText(broken, text);
        Publish(Mended(Published, "Level-41.xml"));
        LookForMendedLevels();
        Assert.Equal("", MovesOfStored(40));
        Assert.Equal($"{Published}", MovesOfStored(41));
        Assert.Equal(0, Settings.GetInt(VersionKey));
        Assert.Equal("Level-40.xml", Assert.Single(LevelFixes.Pending).Name);
        Assert.Contains(Online.Current.History, line => line.Contains($"{broken}: ", StringComparison.Ordinal));

        LookForMendedLevels();
        Assert.Single(LevelFixes.Pending);

        // The makers put it right.
        PublishText(broken, LevelText(moves: "9"));
        LookForMendedLevels();
        Assert.Equal("9", MovesOfStored(40));
        Assert.Equal(Published, Settings.GetInt(VersionKey));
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

    /// <summary>
    /// What is newer than a build goes on before its levels, as it does for whoever installs it anew.
    /// </summary>
    [Theory]
    [InlineData(Published, false)]
    [InlineData(Published + 1, true)]
    public void Levels_of_a_new_build_go_before_older_mended_ones(int version, bool isStillPlayed)
    {
        Start();
        Publish(Mended(version, "Level-40.xml"));
        LookForMendedLevels();
        Assert.True(IsDownloadPlayed(40));

        // The next build brings the published levels along.
        LevelFixes.IncludedVersion = Published;
        Assert.Equal(isStillPlayed, IsDownloadPlayed(40));
    }

    [Fact]
    public void A_level_made_for_this_player_goes_before_a_new_build_once_the_cloud_has_named_it_again()
    {
        const string made = "41_SPL";
        Start();
        Publish($"{OwnBucket}/Level-{made}.xml");
        LookForMendedLevels();
        DownloadOwnLevels(made);
        Assert.True(IsDownloadPlayed(41));

        LevelFixes.IncludedVersion = Published;
        Assert.False(IsDownloadPlayed(41));
        DownloadOwnLevels(made);
        Assert.True(IsDownloadPlayed(41));

        // Whoever plays here next has the same files.
        PlayerLoading.ReplaceSettings(null);
        Assert.NotNull(LevelSource.ForCurrentLevel().Download);
    }

    /// <summary>The player plays a level that the game has fetched, and not the one that came with the build.</summary>
    private static bool IsDownloadPlayed(int level)
    {
        UserProfile.SetCurrentLevel(level);
        return LevelSource.ForCurrentLevel().Download is not null;
    }
}
