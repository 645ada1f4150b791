using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>New lands are fetched from the makers once they are whole, and can be played at once.</summary>
public sealed class AddedEpisodeTests : AddedEpisodeTest
{
    /// <summary>The makers announce levels one by one, so the last land may be incomplete.</summary>
    [Fact]
    public void Only_whole_lands_are_fetched_and_only_once()
    {
        OpenMapWithTwoLandsToCome();
        AnnounceLevels(LastLevel + LandSize - 1);
        Assert.Equal(WithoutNew, Known);
        AnnounceLevels(LastLevel + 3 * LandSize - 1);
        Assert.Equal(WithTwoNew, Known);

        var requests = CountRequestsForLands();
        AnnounceLevels(LastLevel + 3 * LandSize - 1);
        Assert.Equal(requests, CountRequestsForLands());

        // The next start has the lands without asking for them.
        StartAgain();
        Stage.Run(1);
        Assert.Equal(WithTwoNew, Known);
        Assert.Equal(LastLevel + 1, UserProfile.LastUnlockedLevel);
        Assert.Equal(0, CountRequestsForLands());
    }

    [Fact]
    public void A_new_land_has_all_that_its_document_says()
    {
        OpenMapWithTwoLandsToCome();
        AnnounceLevels(LastLevel + 2 * LandSize);
        Assert.Equal(NewLand, UserProfile.Instance.Episodes.NumberOf(LastLevel + 1, ""));
        var land = Added.Episodes[0];
        Assert.Equal("1;11;12;20", land.Treasure.RewardId);
        Assert.Equal([LastLevel + 10, LastLevel + 20], land.ReviewLevels);
        Assert.Equal(5, land.AlternateRules.AfterTries.Interval);
        Assert.Equal(3, Added.Tips.Find(tip => tip.LevelNo == LastLevel + 2)!.TipId);
        Assert.True(HardLevels.IsHardOnRoad(LastLevel + 15));
        // Documents have no grades yet.
        land.DifficultyGrades.Add(new($"{LastLevel + 15}", LevelDifficulty.Hard));
        Assert.Equal(LevelDifficulty.Hard, DifficultyLookup.Instance!.GetLevelDifficulty(LastLevel + 15));

        // No reward has the id 12, and endless lives are counted in minutes.
        const int threeHours = 180;
        Assert.Equal(
            [
                new(GameRewardType.BombPower, 2),
                new(GameRewardType.CookieKid, 4),
                new(GameRewardType.InfiniteLife, threeHours),
            ],
            EpisodeRewards.Find(NewLand).Select(one => one.ToReward())
        );
    }

    [Fact]
    public void The_first_level_of_a_new_land_can_be_played_at_once()
    {
        OpenMapWithTwoLandsToCome();
        AnnounceLevels(LastLevel + 2 * LandSize);
        Assert.Equal(LastLevel + 1, UserProfile.LastUnlockedLevel);
        var button = MapRoad.Instance!.LevelButtonRoot!.Find($"Level-{LastLevel + 1}")!;
        Assert.Equal("map_current", button.Require<ImageView>().Sprite);

        ToMap();
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen, 5);
        Assert.Equal(ScreenNames.BoostScreen, Top);

        // The loading screen has a tip.
        var hint = GameUIController.Instance.LoadingHintScreen!;
        Tap("btn-play");
        Until(() => hint.ActiveInTree, 5);
        var tip = hint.Require<LoadingHint>();
        Assert.NotEqual(("", ""), (tip.TipImage!.Sprite, tip.TipText!.Text));
    }

    [Fact]
    public void A_new_land_that_comes_behind_a_window_is_on_the_road_as_soon_as_the_map_is_free()
    {
        string[] windows = ["DailyRewards", "ComingSoon"];
        Publish(NewLand);
        OpenMap();
        MapRoad.Instance!.DrawBlockOf(LastLevel);
        foreach (var window in windows)
            MapQueue.Enqueue(window, PopupPriority.Urgent);
        AnnounceLevels(LastLevel + LandSize);

        foreach (var window in windows)
        {
            Until(() => Top == window);
            Assert.Equal((window, LastLevel + LandSize), (Top, UserProfile.TotalLevels));
            Assert.False(IsOnRoad());
            ScreenStack.Instance.Close(Window);
        }

        Stage.Run(1);
        Assert.True(IsOnRoad());
    }

    [Fact]
    public void A_new_land_that_comes_after_a_loss_of_level_1_is_on_the_road()
    {
        Publish(NewLand);
        OpenMap();
        UserProfile.SetCurrentLevel(1);
        StartLevel();
        Screen.Loss.Lose();
        Until(() => Top == ScreenNames.LevelFail);
        ToMap();
        AnnounceLevels(LastLevel + LandSize);
        Assert.True(IsOnRoad());
    }

    /// <summary>The road shows the first level of the new land.</summary>
    private static bool IsOnRoad() =>
        MapRoad.Instance!.LevelButtonRoot!.Find($"Level-{LastLevel + 1}")!.Require<ImageView>().Enabled;

    /// <summary>
    /// Whether a new land is there, and what opens after the last level: the notice that more will come, or not.
    /// </summary>
    [Theory]
    [InlineData(false, "ComingSoon")]
    [InlineData(true, "coinCollectAnimation")]
    public void Nobody_has_won_every_level_once_a_new_land_is_there(bool isThere, string window)
    {
        Publish(NewLand);
        OpenMap();
        StartLevel();
        Win(stars: 2, score: 100);
        if (isThere)
            AnnounceLevels(LastLevel + LandSize);
        Tap("btn-done");
        Until(() => Top is not (nameof(LevelComplete) or "EpisodeScreen"));
        Assert.Equal(window, Top);
    }

    /// <summary>
    /// The land was fetched by another version. If that was a later one, this version does not take it.
    /// </summary>
    [Theory]
    [InlineData("0.9", true)]
    [InlineData("999", false)]
    public void An_update_of_the_game_keeps_the_land_that_was_fetched_before_it(string version, bool isKept)
    {
        Publish(NewLand);
        OpenMap();
        AnnounceLevels(LastLevel + LandSize);

        var own = BuildInfo.Version;
        StartAgain(() =>
        {
            // Settings as the other version would have left them.
            Settings.Delete("LevelUpdateForVersion_" + own);
            Settings.SetInt("LevelUpdateForVersion_" + version, LastLevel + LandSize);
            Settings.SetText("CurrentAppVersion", version);
            Online.Switches.IsOffline = true;
        });
        Assert.Equal(isKept ? WithNew : WithoutNew, Known);
    }

    /// <summary>
    /// The marks are also needed for levels that friends play in a land that this player does not have yet.
    /// </summary>
    /// <param name="isInNewLand">The level is counted from the new land's first one.</param>
    /// <param name="level">40 comes with the game; the second one of the new land is damaged, and 9999 does not
    /// exist.</param>
    /// <param name="marks">Points for one, two and three stars.</param>
    [Theory]
    [InlineData(false, 40, 34000, 53000, 70000)]
    [InlineData(true, 1, 100, 200, 300)]
    [InlineData(true, 2, 10000, 30000, 50000)]
    [InlineData(false, 9999, 10000, 30000, 50000)]
    public void The_star_marks_of_a_level_are_those_of_its_document(bool isInNewLand, int level, params int[] marks)
    {
        if (isInNewLand)
            level += LastLevel;
        Publish(NewLand);
        File.WriteAllText(PathOf(NewLand, $"Level-{LastLevel + 2}.xml"), "<Level><Star>5,no");
        Assert.Equal(marks, RoadStarScores.Of(level, new CheckedObjectStore(new FolderObjectStore(ObjectFolder))));
    }

    /// <summary>The player has won the last level that there was, and two more lands are ready.</summary>
    private void OpenMapWithTwoLandsToCome()
    {
        Publish(NewLand);
        Publish(NewLand + 1);
        OpenMap();
        var record = LevelRecords.Find(LastLevel, eventName: "")!;
        record.LevelScore = 1000;
        record.LevelStar = 3;
        LevelRecords.Update(record);
    }
}
