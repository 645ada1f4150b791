using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>New lands come without a new version of the game, and only whole ones.</summary>
public sealed class AddedEpisodeTests : WindowPlayTest
{
    private const string Level = """
        <Level><NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>9</NoOfMoves>
          <Objectives>False,False,True</Objectives><Orders><No>0,1</No><Counts>12,3</Counts></Orders>
          <Block><BlockTag>46,46,46,46</BlockTag><BlockTag>46,46,46,46</BlockTag><BlockTag>46,46,46,46</BlockTag></Block>
        </Level>
        """;

    /// <summary>The last level that comes with the game, and the land behind it.</summary>
    private static readonly int Last = LastEpisode.Level,
        New = LastEpisode.Number + 1;

    private readonly string objects = Directory.CreateTempSubdirectory("pelloria-episodes-").FullName;

    private static AddedEpisodes Added => AddedEpisodes.Instance;

    private static (int Levels, int Episodes) Known => (UserProfile.TotalLevels, UserProfile.Instance.EpisodeCount);

    private static int Asked(string what) =>
        Online.Current.History.Count(line => line.StartsWith(what, StringComparison.Ordinal));

    private string Place(int episode, string file) =>
        Path.Combine(objects, "pl-runtime-episode", $"pl-episode-{episode}-xmls", file);

    private void Publish(int episode, string total = "40", params int[] without)
    {
        Directory.CreateDirectory(Place(episode, ""));
        File.WriteAllText(
            Place(episode, $"Episode-{episode}.xml"),
            $"""
            <Episode><TotalLevels value="{total}"/><EpisodeNumber value="{episode}"/><EpisodeName value="New"/><UnlockReward id="1;11;12;20" count="2;4;1;3"/>
              <AlternateLevels><LevelNos value="{Last
                + 5}"/><NonDailyPlaying day="3" interval="2"/><Easy staticCount="4" interval="5" paying="6" payingInterval="7"/><superAlternate day="8" interval="9"/></AlternateLevels>
              <LoadingTip><Tip id="3" levels="{Last + 1},{Last + 2}"/></LoadingTip><ReviewLevels value="{Last
                + 10},x,{Last + 20}"/><HardLevels value="{Last + 15}"/>
            </Episode>
            """
        );
        for (var level = episode * 40 - 39; level <= episode * 40; level++)
            if (!without.Contains(level))
                File.WriteAllText(Place(episode, $"Level-{level}.xml"), Level);
    }

    private void Open()
    {
        OpenMap(Last);
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
    }

    private void Tell(int levels)
    {
        Added.TakeLevelCount(levels);
        Stage.Run(2);
    }

    /// <summary>Friends play there, too.</summary>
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
        File.WriteAllText(Place(New, $"Level-{Last + 2}.xml"), "<Level><Star>5,no");
        Assert.Equal(marks, LevelReader.StarScores(level, new CheckedObjectStore(new FolderObjectStore(objects))));
    }

    [Fact]
    public void A_new_land_is_fetched_once_and_can_be_played()
    {
        Publish(New);
        Publish(New + 1);
        Open();
        var record = UserProfile.Instance.GetLevelRecord(Last, "")!;
        (record.LevelScore, record.LevelStar) = (1000, 3);
        UserProfile.Instance.UpdateLevelRecord(record, true, "");
        Tell(Last + 39);
        Assert.Equal((Last, New - 1), Known);
        Tell(Last + 119);
        Assert.Equal((Last + 80, New + 1), Known);
        Assert.Equal(
            (Last + 1, New),
            (UserProfile.LastUnlockedLevel, UserProfile.Instance.GetEpisodeNumber(Last + 1, ""))
        );
        Assert.Equal(
            ("1;11;12;20", $"{Last + 10} {Last + 20}", "5", 3),
            (
                Added.Episodes[0].Treasure.RewardId,
                string.Join(' ', Added.Episodes[0].ReviewLevels),
                $"{Added.Episodes[0].AlternateRules.ForOthers.Interval}",
                Added.Tips.Find(tip => tip.LevelNo == Last + 2)!.TipId
            )
        );
        Assert.True(HardLevels.IsHardOnRoad(Last + 15));
        Assert.Equal(
            "map_current",
            MapRoad.Instance!.LevelButtonRoot!.Find($"Level-{Last + 1}")!.Require<ImageView>().Sprite
        );
        Assert.Equal(
            [
                new(GameRewardType.BombPower, 2, 0),
                new(GameRewardType.CookieKid, 4, 0),
                new(GameRewardType.InfiniteLife, 3, 0),
            ],
            EpisodeRewards.Find(New).Select(one => one.ToReward())
        );
        var asked = Asked("look for an episode");
        Tell(Last + 119);
        Assert.Equal(asked, Asked("look for an episode"));

        StartAgain();
        Stage.Run(1);
        Assert.Equal(
            ((Last + 80, New + 1), Last + 1, 0),
            (Known, UserProfile.LastUnlockedLevel, Asked("look for an episode"))
        );
        // Events that have begun are told first.
        TryWait(() => Top != "EpisodeScreen", 5);
        for (var windows = 0; windows < 5 && Top != "EpisodeScreen"; windows++)
        {
            ScreenStack.Instance.Close(ScreenStack.Instance.PeekScreen());
            Stage.Run(2);
        }

        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen, 5);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        var hint = GameUIController.Instance.LoadingHintScreen!;
        Tap("btn-play");
        Until(() => hint.ActiveInTree, 5);
        Assert.NotEqual(
            ("", ""),
            (hint.Require<LoadingHint>().TipImage!.Sprite, hint.Require<LoadingHint>().TipText!.Text)
        );
    }

    [Fact]
    public void A_new_land_that_comes_behind_a_window_is_on_the_road_as_soon_as_the_map_is_free()
    {
        Publish(New);
        Open();
        MapRoad.Instance!.ShowBlockOf(Last, true, false);
        bool IsOnRoad() => MapRoad.Instance!.LevelButtonRoot!.Find($"Level-{Last + 1}")!.Require<ImageView>().Enabled;
        foreach (var window in (string[])["DailyRewards", "ComingSoon"])
            MapController.Enqueue(new MapQueueEntry(window, true, PopupPriority.RuntimeCondition));
        Tell(Last + 40);
        foreach (var window in (string[])["DailyRewards", "ComingSoon"])
        {
            Until(() => Top == window);
            Assert.Equal((window, Last + 40, false), (Top, UserProfile.TotalLevels, IsOnRoad()));
            ScreenStack.Instance.Close(Window);
        }

        Stage.Run(1);
        Assert.True(IsOnRoad());
    }

    [Theory]
    [InlineData(false, "ComingSoon")]
    [InlineData(true, "coinCollectAnimation")]
    public void Nobody_has_won_every_level_once_a_new_land_is_there(bool isThere, string told)
    {
        Publish(New);
        Open();
        StartLevel();
        Win(stars: 2, score: 100);
        if (isThere)
            Tell(Last + 40);
        Tap("btn-done");
        Until(() => Top is not (nameof(LevelComplete) or "EpisodeScreen"));
        Assert.Equal(told, Top);
    }

    [Theory]
    [InlineData("40", 10)]
    [InlineData("many", 0)]
    [InlineData("2000000000", 0)]
    public void What_is_not_whole_waits_without_asking_again_and_again(string total, int missing)
    {
        Publish(New, total, Last + missing);
        Publish(New + 1);
        Open();
        Tell(Last + 80);
        Tell(Last + 80);
        Stage.Run(5);
        Assert.Equal(((Last, New - 1), 1), (Known, Asked("look for an episode")));
        Assert.False(Added.IsDownloading);

        // Mended meanwhile: the next start finds it.
        Publish(New);
        Restart();
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
        GameStart.Open();
        Stage.Run(6);
        Assert.Equal((Last + 80, New + 1), Known);
    }

    [Theory]
    [InlineData("level", "-xmls/Level-{first}.xml is missing")]
    [InlineData("value", "Episode-{new}.xml cannot be used: superAlternate has no interval")]
    [InlineData("document", "has no Episode-*.xml in a folder pl-episode-{new}-xmls")]
    [InlineData("folder", "has no Episode-*.xml in a folder pl-episode-{new}-xmls")]
    public void The_log_says_what_a_land_lacks(string lacks, string expected)
    {
        List<string> log = [];
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        Log.Written += listen;
        Publish(New, "40", lacks == "level" ? Last + 1 : 0);
        if (lacks == "value")
            File.WriteAllText(
                Place(New, $"Episode-{New}.xml"),
                File.ReadAllText(Place(New, $"Episode-{New}.xml"))
                    .Replace(" interval=\"9\"", "", StringComparison.Ordinal)
            );
        if (lacks == "document")
            File.Delete(Place(New, $"Episode-{New}.xml"));
        if (lacks == "folder")
            Directory.Move(Place(New, ""), Path.Combine(objects, "pl-runtime-episode", $"pl-epsiode-{New}-xmls"));
        Open();
        Tell(Last + 40);
        Stage.Run(3);
        Log.Written -= listen;
        Assert.Single(log, line =>
            line.Contains(
                expected.Replace("{first}", $"{Last + 1}").Replace("{new}", $"{New}"),
                StringComparison.Ordinal
            )
        );
        Assert.Equal((Last, New - 1), Known);
    }

    [Theory]
    [InlineData("0.9", 1)]
    [InlineData("999", 0)]
    public void An_update_of_the_game_keeps_the_land_that_was_fetched_before_it(string version, int kept)
    {
        Publish(New);
        Open();
        Tell(Last + 40);
        var own = UserProfile.Instance.AppVersion;
        StartAgain(() =>
        {
            // So the other version has left it.
            Settings.Delete("LevelUpdateForVersion_" + own);
            Settings.SetInt("LevelUpdateForVersion_" + version, Last + 40);
            Settings.SetText("CurrentAppVersion", version);
            Online.Switches.Offline = true;
        });
        Assert.Equal((Last + 40 * kept, New - 1 + kept), Known);
    }

    [Fact]
    public void Without_a_network_nothing_is_asked_and_nothing_is_lost()
    {
        Publish(New);
        Open();
        Online.Switches.Offline = true;
        Tell(Last + 40);
        Assert.Equal((Last, New - 1), Known);
        Online.Switches.Offline = false;
        Tell(Last + 40);
        Assert.Equal((Last + 40, New), Known);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(objects, true);
    }
}
