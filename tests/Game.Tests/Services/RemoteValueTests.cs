using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// Values of the game that the makers change from outside. A wrong one is left out, and costs nothing but itself.
/// </summary>
public sealed class RemoteValueTests : WindowPlayTest
{
    private static readonly int UsualHoursBetweenSpins = new RemoteConfig().HoursBetweenFreeSpins,
        UsualLastLevelBeforeGhosts = new RemoteConfig().LastLevelBeforeGhosts;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    [Fact]
    public void Good_values_count_beside_wrong_ones_and_after_the_next_start()
    {
        Restart();
        Remote.Apply(
            new Dictionary<string, string>
            {
                ["spin_timer"] = "soon",
                ["video_ads_cap_level"] = "5",
                ["fix_inter_ads_levels"] = "4,x,9",
                ["before_first_review_ads_lvls"] = "7,,y,8",
                ["season_tournament_min_level"] = "11",
                ["league_tournament_min_level"] = "40",
                ["watchvideo_gameplay_rescue"] = "false",
                ["unknown"] = "1",
            }
        );
        AssertGoodValuesCount();
        Restart();
        AssertGoodValuesCount();
    }

    /// <summary>The values are kept in a file as texts, but others may write numbers as such.</summary>
    [Fact]
    public void A_kept_file_with_plain_numbers_is_read()
    {
        Restart();
        Remote.Apply(new Dictionary<string, string> { ["video_ads_cap_level"] = "5" });
        Restart();
        Assert.Contains("\"video_ads_cap_level\":\"5\"", File.ReadAllText(KeptFile));

        RestartWithFile(
            """{ "spin_timer": 12, "season_tournament_min_level": "11", "share": 0.5, "on": true, "none": null }"""
        );
        Assert.Equal((12, 11), (Remote.HoursBetweenFreeSpins, Remote.LastLevelBeforeGhosts));
    }

    [Fact]
    public void A_damaged_file_counts_as_none()
    {
        Restart();
        RestartWithFile("{\"spin_tim");
        Assert.Equal(UsualHoursBetweenSpins, Remote.HoursBetweenFreeSpins);
        Assert.Equal(UsualLastLevelBeforeGhosts, Remote.LastLevelBeforeGhosts);
    }

    private static string KeptFile => Path.Combine(Engine.Stage.Current.DataFolder!, RemoteCache.FileName);

    private void RestartWithFile(string text)
    {
        var file = KeptFile;
        Stage.Dispose();
        File.WriteAllText(file, text);
        Restart();
    }

    /// <summary>
    /// What the makers give for a review: powers, each with its count. Coins and lives do not fit into its box.
    /// </summary>
    [Theory]
    [InlineData("Coins_20", false)]
    [InlineData("InfiniteLife_2", false)]
    [InlineData("Coin_0", false)]
    [InlineData("HammerPower_1,Later_3", true)]
    public void A_gift_that_its_box_cannot_bring_is_not_taken(string gift, bool isTaken)
    {
        var builtIn = (Remote.FirstReviewGift, Remote.SecondReviewGift);
        Remote.Apply(
            new Dictionary<string, string> { ["first_review_reward"] = gift, ["second_review_reward"] = gift }
        );
        var expected = isTaken ? (gift, gift) : builtIn;
        Assert.Equal(expected, (Remote.FirstReviewGift, Remote.SecondReviewGift));
    }

    [Fact]
    public void Values_without_a_field_are_asked_for_by_name()
    {
        Assert.Equal(1, Remote.Answer.GetLong("spotad_banner_Game", 1));
        Assert.Equal("x", Remote.Answer.GetText("text", "x"));

        var readyCount = 0;
        RemoteConfig.OnFetched += () => readyCount++;
        Remote.Apply(
            new Dictionary<string, string>
            {
                ["spotad_banner_Game"] = "3",
                ["text"] = "many",
                ["share"] = "0.5",
                ["on"] = "true",
            }
        );
        Assert.Equal(1, readyCount);
        Assert.Equal(3, Remote.Answer.GetLong("spotad_banner_Game", 1));
        Assert.Equal("many", Remote.Answer.GetText("text", "x"));
        Assert.Equal(0.5, Remote.Answer.GetDouble("share", 0));
        Assert.True(Remote.Answer.GetBool("on", false));
        Assert.Equal("many"u8.ToArray(), Remote.Answer.GetBytes("text"));
        Assert.Null(Remote.Answer.GetBytes("nothing"));
        Assert.Equal(["on", "share", "spotad_banner_Game", "text"], Remote.Answer.Names.Order());

        // Text that is no number leaves the default.
        Assert.Equal(7, Remote.Answer.GetLong("text", 7));
        Assert.Equal(7, Remote.Answer.GetDouble("text", 7));
        Assert.False(Remote.Answer.GetBool("text", false));
    }

    private static void AssertGoodValuesCount()
    {
        Assert.Equal(UsualHoursBetweenSpins, Remote.HoursBetweenFreeSpins);
        Assert.Equal((11, 40), (Remote.LastLevelBeforeGhosts, Remote.LastLevelBeforeLeagues));
        // Here a damaged entry counts as 0, which no level has, and there it is left out.
        Assert.Equal([4, 0, 9], Remote.FixedAdLevels);
        Assert.Equal([7, 8], Remote.AdLevelsBeforeReview);
        // "false" for clips after a loss is stored as 1 for none.
        Assert.Equal(1, Settings.GetInt("watchvideo_gameplay_rescue_pp"));
    }
}
