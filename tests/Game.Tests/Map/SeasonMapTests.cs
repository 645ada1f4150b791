/*
 * Opens the season's map over the usual road and checks what changes with it, what can be played
 * there and that the usual road comes back. OpenSeason waits until the season's ground is loaded
 * and the pin stands at its first level; the name of Map.Ground tells which of the two roads is
 * there. The season counts its levels from 1, apart from those of the road, so a test first opens
 * the road at a higher level to tell them apart. Wins are not played but written by WinFirstLevel,
 * which then lets the map show them.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>A season has a road of its own, with levels, music and pictures of its own, too.</summary>
public sealed class SeasonMapTests : WindowPlayTest
{
    private const string GroundOfSeason = "EpisodeScreen-Content-1-SPL";

    private static MapController Map => MapController.Instance!;

    private static SceneObject Button(int level) => Map.LevelButtonRoot!.Require($"Level-{level}");

    private void OpenSeason()
    {
        SeasonOnMap.Show();
        // The ground is checked first, because only then do the pin and the button of level 1
        // belong to the season.
        Until(() => Map.Ground is { Name: GroundOfSeason } && Map.PlayerPin!.IsAt(Button(1)));
    }

    [Fact]
    public void Music_and_pictures_change_with_the_season_and_back()
    {
        var usual = (Music: "menuMusic", Picture: "star");
        var seasonal = (Music: "themeSample", Picture: "gift");
        OpenMap(level: 15);
        var part = new SceneObject("part", GameUIController.Instance.UICanvas);
        // The object stays off until its parts have their values, so that none of them becomes
        // active half set up.
        part.SetActive(false);
        part.Add<SoundSource>().Clip = usual.Music;
        part.Add<ImageView>().Sprite = usual.Picture;
        part.Add<SeasonMapMusic>().SeasonMusic = seasonal.Music;
        var picture = part.Add<SeasonImage>();
        picture.Image = part.Get<ImageView>();
        picture.ThemeImage = seasonal.Picture;
        part.SetActive(true);
        // A seasonal value that is merely set must not show yet; it waits for the season to open.
        Assert.Equal(usual, MusicAndPicture());

        OpenSeason();
        Assert.Equal(seasonal, MusicAndPicture());

        ScreenStack.Instance.RequestCloseTop();
        Until(() => Map.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true });
        Assert.Equal(usual, MusicAndPicture());

        (string, string) MusicAndPicture() => (part.Require<SoundSource>().Clip, part.Require<ImageView>().Sprite);
    }

    /// <summary>This edition's settings have no button for it.</summary>
    [Fact]
    public void The_settings_lead_back_to_the_road()
    {
        OpenMap(level: 15);
        OpenSeason();
        ToMap();
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Until(() => InputController.IsInputEnabled);
        Window.Require<SettingsScreen>().OnExitButtonPressed(new SceneObject("exit").Add<Button>());
        Until(() => Map.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true });
        // The settings must have closed as well, not only the season behind them.
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void A_player_who_leaves_at_once_has_the_usual_road_again()
    {
        OpenMap(level: 15);
        SeasonOnMap.Show();
        // OpenSeason would wait until the season stands. Here the player leaves after 0.3 seconds,
        // whether or not its ground has come.
        Stage.Run(0.3f);
        ScreenStack.Instance.RequestCloseTop();
        // A fixed time is run instead of waiting for the usual road, so that a season's ground
        // that comes late would be noticed.
        Stage.Run(3);
        Assert.Equal(MapContentLoader.RoadGroundName, Map.Ground?.Name);
        Assert.True(Map.Ground!.ActiveInTree);
    }

    [Fact]
    public void The_road_has_all_levels_and_a_treasure_that_can_be_tapped()
    {
        OpenMap(level: 15);
        OpenSeason();
        // The treasure hangs under the same root, so only children with a button and a level's
        // name are counted.
        var levelButtons = Map.LevelButtonRoot!.Children.Where(one =>
            one.Get<Button>() != null && one.Name.StartsWith("Level-", StringComparison.Ordinal)
        );
        Assert.Equal(Seasons.Levels, levelButtons.Count());

        Until(() => InputController.IsInputEnabled);
        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(Map.PlayerPin!.Object.Require("Content").Position);
        Assert.DoesNotContain("nothing has the method", Warnings);

        // The road is moved to its end first, since a tap needs the treasure within the window.
        Map.Ground!.Require<ScrollView>().VerticalPosition = 1;
        Stage.Run(0.1f);
        player.Tap(Map.LevelButtonRoot!.Require("Treasure_Box_Animation").Position);
        Until(() => Top == "TreasureBox_Locked", 3);
        ScreenStack.Instance.RequestCloseTop();
        // The map must take input again after the window of the treasure has closed.
        Until(() => InputController.IsInputEnabled && Top == ScreenNames.Map);
    }

    [Fact]
    public void A_won_level_gets_its_stars_and_opens_the_next_one()
    {
        OpenMap(level: 15);
        OpenSeason();
        WinFirstLevel(opensNext: false);

        // Its stars grow one after the other.
        var (first, second) = (Button(1).Require("enable/star/star_1"), Button(1).Require("enable/star/star_2"));
        // This catches the first star in the middle of its growth, between 0.1 and 1, when the
        // second must still have no size at all.
        Until(() => first.ActiveInTree && first.LocalScale.X is > 0.1f and < 1);
        Assert.Equal(0, second.LocalScale.X);
        Until(() => second.LocalScale.X == 1, timeout: 1);
        // The level was won with two stars, so the third stays off.
        Assert.False(Button(1).Require("enable/star/star_3").ActiveSelf);

        Until(() => Map.PlayerPin!.IsAt(Button(2)));
        Stage.Run(3);
        // The win opens level 2 and no more: an open level shows its number, a closed one the
        // "disable" part instead.
        foreach (var (level, isOpen) in new[] { (1, true), (2, true), (3, false) })
        {
            Assert.Equal(isOpen, Button(level).Require($"txt-level-{level}").ActiveSelf);
            Assert.Equal(!isOpen, Button(level).Require("disable").ActiveSelf);
        }
    }

    /// <summary>They would be heard only. When the player closes the window, they are there.</summary>
    [Fact]
    public void No_stars_grow_behind_the_window_of_the_next_level()
    {
        OpenMap(level: 15);
        OpenSeason();
        WinFirstLevel(opensNext: true);
        var second = Button(1).Require("enable/star/star_2");
        // The wait ends with whichever comes first: a second star below full size, which means
        // that it grows, or the pin at level 2. The next check passes only if the star was full.
        Until(() => second.LocalScale.X < 1 || Map.PlayerPin!.IsAt(Button(2)));
        Assert.Equal(1, second.LocalScale.X);
        Stage.Run(3);
        Assert.Equal((ScreenNames.BoostScreen, true), (Top, second.ActiveSelf));
    }

    /// <summary>
    /// Records two stars for level 1 of the event that is being played, and reports the end of the
    /// level to the map. With opensNext the window of the next level opens, otherwise the map stays
    /// in view.
    /// </summary>
    private static void WinFirstLevel(bool opensNext)
    {
        var eventName = UserProfile.PlayedEventName;
        var won = LevelRecords.Find(1, eventName) ?? NewLevelRecord.WithInventory(1, eventName);
        won.LevelStar = 2;
        won.LevelScore = 100;
        // The record is stored before the map hears of the win, so that the stars are there when
        // it shows the level.
        LevelRecords.Update(won, eventName);
        Map.OnLevelEnded(
            new FinishedLevel
            {
                UnlocksLevel = LevelUnlocking.AdvanceNewest(1, eventName),
                OpensLevelWindow = opensNext,
            }
        );
        // The map has been told of the win above; this starts the return on which it is shown.
        Map.RestartReturn();
    }

    /// <summary>It led to the newest level of the road, which no season has.</summary>
    [Fact]
    public void The_play_button_leads_to_the_newest_level_of_the_season()
    {
        // Level 90 on the road and level 1 in the season cannot be mistaken for each other on the
        // button.
        OpenMap(level: 90);
        Assert.Equal(Words.Of("txt_level", 90), PlayText());
        OpenSeason();
        Assert.Equal(Words.Of("txt_level", 1), PlayText());
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen, 3);
        Assert.Equal(1, UserProfile.CurrentLevel);
        // Going back to the map does not leave the season; the exit button below does.
        ToMap();

        Tap("btn-eventExit");
        Until(() => Map.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true });
        Assert.Equal(Words.Of("txt_level", 90), PlayText());

        static string PlayText() =>
            MapScreen.Instance!.PlayButton.Button!.Require("txt-level").Require<TextView>().Text;
    }
}
