using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// New lands, each with forty levels, are fetched from the makers without a new version of the game, and only whole
/// ones.
/// </summary>
public sealed class AddedEpisodeTests : WindowPlayTest
{
    private const int LandSize = 40;

    /// <summary>The last level that comes with the game.</summary>
    private static readonly int Last = LastEpisode.Level;

    /// <summary>The number of the land behind it.</summary>
    private static readonly int New = LastEpisode.Number + 1;

    /// <summary>What the game knows before a land has been added, and with one.</summary>
    private static readonly (int, int) WithoutNew = (Last, New - 1),
        WithNew = (Last + LandSize, New),
        WithTwoNew = (Last + 2 * LandSize, New + 1);

    /// <summary>The folder from which the game fetches.</summary>
    private readonly string objects = Directory.CreateTempSubdirectory("pelloria-episodes-").FullName;

    private static AddedEpisodes Added => AddedEpisodes.Instance;

    private static (int Levels, int Episodes) Known =>
        (UserProfile.TotalLevels, UserProfile.Instance.Episodes.LastNumber);

    private static int CountRequestsForLands() =>
        Online.Current.History.Count(line => line.StartsWith("look for an episode", StringComparison.Ordinal));

    private string PathOf(int land, string file) =>
        Path.Combine(objects, "pl-runtime-episode", $"pl-episode-{land}-xmls", file);

    /// <summary>Puts the files of a land there.</summary>
    /// <param name="land">Its number.</param>
    /// <param name="total">How many levels its document promises.</param>
    /// <param name="without">Levels whose files are missing.</param>
    private void Publish(int land, string total = "40", params int[] without)
    {
        Directory.CreateDirectory(PathOf(land, ""));
        var (withOtherForm, withTips) = (Last + 5, $"{Last + 1},{Last + 2}");
        var (reviews, hard) = ($"{Last + 10},x,{Last + 20}", Last + 15);
        File.WriteAllText(
            PathOf(land, $"Episode-{land}.xml"),
            $"""
            <Episode><TotalLevels value="{total}"/><EpisodeNumber value="{land}"/><EpisodeName value="New"/>
              <UnlockReward id="1;11;12;20" count="2;4;1;3"/>
              <AlternateLevels><LevelNos value="{withOtherForm}"/><NonDailyPlaying day="3" interval="2"/>
                <Easy staticCount="4" interval="5" paying="6" payingInterval="7"/><superAlternate day="8" interval="9"/>
              </AlternateLevels>
              <LoadingTip><Tip id="3" levels="{withTips}"/></LoadingTip>
              <ReviewLevels value="{reviews}"/><HardLevels value="{hard}"/>
            </Episode>
            """
        );
        var last = land * LandSize;
        for (var level = last - LandSize + 1; level <= last; level++)
        {
            if (!without.Contains(level))
                File.WriteAllText(PathOf(land, $"Level-{level}.xml"), SmallLevel);
        }
    }

    /// <summary>Opens the map for a player who has reached the last level.</summary>
    private void OpenMap()
    {
        OpenMap(Last);
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
    }

    /// <summary>The makers tell how many levels there are now, and the game fetches the new lands.</summary>
    private void AnnounceLevels(int levels)
    {
        Added.TakeLevelCount(levels);
        Stage.Run(2);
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
            level += Last;
        Publish(New);
        File.WriteAllText(PathOf(New, $"Level-{Last + 2}.xml"), "<Level><Star>5,no");
        Assert.Equal(marks, RoadStarScores.Of(level, new CheckedObjectStore(new FolderObjectStore(objects))));
    }

    /// <summary>The player has won the last level that there was, and two more lands are ready.</summary>
    private void OpenMapWithTwoLandsToCome()
    {
        Publish(New);
        Publish(New + 1);
        OpenMap();
        var record = LevelRecords.Find(Last, eventName: "")!;
        record.LevelScore = 1000;
        record.LevelStar = 3;
        LevelRecords.Update(record, savesNow: true, eventName: "");
    }

    /// <summary>The makers announce levels one by one, so the last land may be incomplete.</summary>
    [Fact]
    public void Only_whole_lands_are_fetched_and_only_once()
    {
        OpenMapWithTwoLandsToCome();
        AnnounceLevels(Last + LandSize - 1);
        Assert.Equal(WithoutNew, Known);
        AnnounceLevels(Last + 3 * LandSize - 1);
        Assert.Equal(WithTwoNew, Known);

        var requests = CountRequestsForLands();
        AnnounceLevels(Last + 3 * LandSize - 1);
        Assert.Equal(requests, CountRequestsForLands());

        // The next start has the lands without asking for them.
        StartAgain();
        Stage.Run(1);
        Assert.Equal(WithTwoNew, Known);
        Assert.Equal(Last + 1, UserProfile.LastUnlockedLevel);
        Assert.Equal(0, CountRequestsForLands());
    }

    [Fact]
    public void A_new_land_has_all_that_its_document_says()
    {
        OpenMapWithTwoLandsToCome();
        AnnounceLevels(Last + 2 * LandSize);
        Assert.Equal(New, UserProfile.Instance.Episodes.NumberOf(Last + 1, ""));
        var land = Added.Episodes[0];
        Assert.Equal("1;11;12;20", land.Treasure.RewardId);
        Assert.Equal([Last + 10, Last + 20], land.ReviewLevels);
        Assert.Equal(5, land.AlternateRules.AfterTries.Interval);
        Assert.Equal(3, Added.Tips.Find(tip => tip.LevelNo == Last + 2)!.TipId);
        Assert.True(HardLevels.IsHardOnRoad(Last + 15));

        // No reward has the id 12, and endless lives are counted in minutes.
        const int threeHours = 180;
        Assert.Equal(
            [
                new(GameRewardType.BombPower, 2),
                new(GameRewardType.CookieKid, 4),
                new(GameRewardType.InfiniteLife, threeHours),
            ],
            EpisodeRewards.Find(New).Select(one => one.ToReward())
        );
    }

    [Fact]
    public void The_first_level_of_a_new_land_can_be_played_at_once()
    {
        OpenMapWithTwoLandsToCome();
        AnnounceLevels(Last + 2 * LandSize);
        Assert.Equal(Last + 1, UserProfile.LastUnlockedLevel);
        var button = MapRoad.Instance!.LevelButtonRoot!.Find($"Level-{Last + 1}")!;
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
        Publish(New);
        OpenMap();
        MapRoad.Instance!.DrawBlockOf(Last);
        foreach (var window in windows)
            MapQueue.Enqueue(window, PopupPriority.Urgent);
        AnnounceLevels(Last + LandSize);

        foreach (var window in windows)
        {
            Until(() => Top == window);
            Assert.Equal((window, Last + LandSize), (Top, UserProfile.TotalLevels));
            Assert.False(IsOnRoad());
            ScreenStack.Instance.Close(Window);
        }

        Stage.Run(1);
        Assert.True(IsOnRoad());

        bool IsOnRoad() => MapRoad.Instance!.LevelButtonRoot!.Find($"Level-{Last + 1}")!.Require<ImageView>().Enabled;
    }

    /// <summary>
    /// Whether a new land is there, and what opens after the last level: the notice that more will come, or not.
    /// </summary>
    [Theory]
    [InlineData(false, "ComingSoon")]
    [InlineData(true, "coinCollectAnimation")]
    public void Nobody_has_won_every_level_once_a_new_land_is_there(bool isThere, string window)
    {
        Publish(New);
        OpenMap();
        StartLevel();
        Win(stars: 2, score: 100);
        if (isThere)
            AnnounceLevels(Last + LandSize);
        Tap("btn-done");
        Until(() => Top is not (nameof(LevelComplete) or "EpisodeScreen"));
        Assert.Equal(window, Top);
    }

    /// <param name="total">How many levels the land's document promises.</param>
    /// <param name="missing">The place of the level that is missing in the land; 0 if none is.</param>
    [Theory]
    [InlineData("40", 10)]
    [InlineData("many", 0)]
    [InlineData("2000000000", 0)]
    public void What_is_not_whole_waits_without_asking_again_and_again(string total, int missing)
    {
        Publish(New, total, Last + missing);
        Publish(New + 1);
        OpenMap();
        AnnounceLevels(Last + 2 * LandSize);
        AnnounceLevels(Last + 2 * LandSize);
        Stage.Run(5);
        Assert.Equal(WithoutNew, Known);
        Assert.Equal(1, CountRequestsForLands());
        Assert.False(Added.IsDownloading);

        // Mended meanwhile: the next start finds it.
        Publish(New);
        Restart();
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
        GameStart.Open();
        Stage.Run(6);
        Assert.Equal(WithTwoNew, Known);
    }

    [Fact]
    public void The_log_names_a_level_that_is_missing()
    {
        Publish(New, without: Last + 1);
        AssertNotTaken($"-xmls/Level-{Last + 1}.xml is missing");
    }

    [Fact]
    public void The_log_names_a_value_that_the_lands_document_lacks()
    {
        Publish(New);
        File.WriteAllText(DocumentOfNew, File.ReadAllText(DocumentOfNew).Replace(" interval=\"9\"", ""));
        AssertNotTaken($"Episode-{New}.xml cannot be used: superAlternate has no interval");
    }

    [Fact]
    public void The_log_names_a_document_that_is_missing()
    {
        Publish(New);
        File.Delete(DocumentOfNew);
        AssertNotTaken(NoDocument);
    }

    [Fact]
    public void The_log_names_a_folder_that_the_makers_have_misspelt()
    {
        Publish(New);
        Directory.Move(PathOf(New, ""), Path.Combine(objects, "pl-runtime-episode", $"pl-epsiode-{New}-xmls"));
        AssertNotTaken(NoDocument);
    }

    private string DocumentOfNew => PathOf(New, $"Episode-{New}.xml");

    private static string NoDocument => $"has no Episode-*.xml in a folder pl-episode-{New}-xmls";

    /// <param name="fault">A part of the log.</param>
    private void AssertNotTaken(string fault)
    {
        List<string> log = [];
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        Log.Written += listen;
        OpenMap();
        AnnounceLevels(Last + LandSize);
        Stage.Run(3);
        Log.Written -= listen;
        Assert.Single(log, line => line.Contains(fault, StringComparison.Ordinal));
        Assert.Equal(WithoutNew, Known);
    }

    /// <summary>
    /// The land was fetched by another version. If that was a later one, this version does not take it.
    /// </summary>
    [Theory]
    [InlineData("0.9", true)]
    [InlineData("999", false)]
    public void An_update_of_the_game_keeps_the_land_that_was_fetched_before_it(string version, bool isKept)
    {
        Publish(New);
        OpenMap();
        AnnounceLevels(Last + LandSize);

        var own = BuildInfo.Version;
        StartAgain(() =>
        {
            // Settings as the other version would have left them.
            Settings.Delete("LevelUpdateForVersion_" + own);
            Settings.SetInt("LevelUpdateForVersion_" + version, Last + LandSize);
            Settings.SetText("CurrentAppVersion", version);
            Online.Switches.Offline = true;
        });
        Assert.Equal(isKept ? WithNew : WithoutNew, Known);
    }

    [Fact]
    public void Without_a_network_nothing_is_asked_and_nothing_is_lost()
    {
        Publish(New);
        OpenMap();
        Online.Switches.Offline = true;
        AnnounceLevels(Last + LandSize);
        Assert.Equal(WithoutNew, Known);
        Online.Switches.Offline = false;
        AnnounceLevels(Last + LandSize);
        Assert.Equal(WithNew, Known);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(objects, true);
    }
}
