using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>One wrong value from outside costs nothing but itself.</summary>
public sealed class RemoteValueTests : WindowPlayTest
{
    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    [Fact]
    public void Good_values_count_beside_wrong_ones_and_after_the_next_start()
    {
        Restart();
        Remote.Take(
            new Dictionary<string, string>
            {
                ["spin_timer"] = "soon",
                ["video_ads_cap_level"] = "5",
                ["fix_inter_ads_levels"] = "4,x,9",
                ["before_first_review_ads_lvls"] = "7,,y,8",
                ["season_tournament_min_level"] = "11",
                ["watchvideo_gameplay_rescue"] = "false",
                ["unknown"] = "1",
            }
        );
        Check();
        Restart();
        Check();
        var cache = Path.Combine(Stage.DataFolder!, RemoteConfig.CacheName);
        Assert.Contains("\"video_ads_cap_level\":\"5\"", File.ReadAllText(cache));
        Stage.Dispose();
        File.WriteAllText(
            cache,
            """{ "spin_timer": 12, "season_tournament_min_level": "11", "share": 0.5, "on": true, "none": null }"""
        );
        Restart();
        Assert.Equal((12, 11), (Remote.HoursBetweenFreeSpins, Remote.LastLevelBeforeSeasons));
        Stage.Dispose();
        File.WriteAllText(cache, "{\"spin_tim");
        Restart();
        Assert.Equal((48, 10), (Remote.HoursBetweenFreeSpins, Remote.LastLevelBeforeSeasons));
    }

    [Theory]
    [InlineData("Coins_20", false)]
    [InlineData("InfiniteLife_2", false)]
    [InlineData("Coin_0", false)]
    [InlineData("HammerPower_1,Later_3", true)]
    public void A_gift_that_its_box_cannot_bring_is_not_taken(string gift, bool isTaken)
    {
        var builtIn = (Remote.FirstReviewGift, Remote.SecondReviewGift);
        Remote.Take(new Dictionary<string, string> { ["first_review_reward"] = gift, ["second_review_reward"] = gift });
        Assert.Equal(isTaken ? (gift, gift) : builtIn, (Remote.FirstReviewGift, Remote.SecondReviewGift));
    }

    [Fact]
    public void Values_without_a_field_are_asked_for_by_name()
    {
        Assert.Equal((1, "x"), (Remote.GetLongValue("spotad_banner_Game", 1), Remote.GetStringValue("text", "x")));
        var told = 0;
        FirebaseController.OnConfigReady += () => told++;
        Remote.Take(
            new Dictionary<string, string>
            {
                ["spotad_banner_Game"] = "3",
                ["text"] = "many",
                ["share"] = "0.5",
                ["on"] = "true",
            }
        );
        Assert.Equal(
            (3, "many", 0.5, true, 1),
            (
                Remote.GetLongValue("spotad_banner_Game", 1),
                Remote.GetStringValue("text", "x"),
                Remote.GetDoubleValue("share", 0),
                Remote.GetBoolValue("on", false),
                told
            )
        );
        Assert.Equal(
            (7, 7, false),
            (Remote.GetLongValue("text", 7), Remote.GetDoubleValue("text", 7), Remote.GetBoolValue("text", false))
        );
    }

    private static void Check()
    {
        Assert.Equal((48, 1, 11), (Remote.HoursBetweenFreeSpins, Remote.FirstClipLevel, Remote.LastLevelBeforeSeasons));
        Assert.Equal([4, 0, 9], Remote.FixedAdLevels);
        Assert.Equal([7, 8], Remote.AdLevelsBeforeReview);
        Assert.Equal(1, Settings.GetInt("watchvideo_gameplay_rescue_pp"));
    }
}
