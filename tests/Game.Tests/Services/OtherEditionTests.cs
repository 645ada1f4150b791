/*
 * Exercises small components and whole stretches of play, test by test, with no state handed from
 * one test to the next. Some tests build bare scene objects, add one component and call it
 * directly. Others go through the map, the level and back with helpers such as OpenMap,
 * WaitForBoard, Win and ToMap. Order matters in both: settings, switches, the size of the view and
 * a replaced level are set before the step that reads them, and routines show their later results
 * only once the stage has run.
 */
using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// Parts that only other editions of the game show or read. Players may go on with one of those.
/// </summary>
public sealed class OtherEditionTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    /// <summary>This edition reads none of them. Yet a player may go on with another one, or come back to it.</summary>
    [Fact]
    public void Players_files_have_what_only_other_editions_read()
    {
        OpenMap(level: 6);
        Settings.SetInt("SessionCount", 3);
        RatingManager.MarkRated();
        StartLevel();
        Win(stars: 3, score: 9000);
        string[] keys =
        [
            "FBLoginScreenValue",
            "ClickedWistarelLifeController",
            "ClickedSornvaleLifeController",
            "ShopScreenType",
            "FirstLaunchLevelPlay",
            "StoryStep1Completed",
            "League_Firstlaunch",
            "RateusDisabledSession",
            "LeaderBoard_Days",
            "Episode_1_Sp_Retry_Count",
            "GP_SpotAd_Samsung",
        ];
        // The double negative demands that every key exists. Only its presence counts, not its
        // value.
        Assert.DoesNotContain(keys, key => !Settings.Has(key));
    }

    [Fact]
    public void A_notice_is_written_as_its_system_wants_it()
    {
        // The body has characters that XML treats differently: within an element "<" and "&" must
        // be escaped, while quotation marks may stay. Data ends up in the launch attribute, and
        // the picture's name gets its folder in front.
        var notice = new SystemNotification("Lives", "5 < 6 & \"full\"", Data: "lives=5", Picture: "heart.png");
        Assert.Equal(
            """<toast launch="lives=5"><visual><binding template="ToastGeneric"><text>Lives</text><text>5 &lt; 6 &amp; "full"</text><image placement="hero" src="ms-appx:///Assets/heart.png" /></binding></visual></toast>""",
            notice.ToXml().ToString(SaveOptions.DisableFormatting)
        );
    }

    /// <summary>The button for gifts is there only while their event runs.</summary>
    [Fact]
    public void Buttons_of_the_start_make_room_for_another_login()
    {
        OpenMap(level: 5);
        var play = new SceneObject("play");
        var gifts = new SceneObject("gifts");
        play.GetOrAddRect();
        gifts.GetOrAddRect();
        var login = new SceneObject("login");
        login.SetActive(false);
        var room = login.Add<RoomForLogin>();
        (room.PlayButton, room.GiftEventButton) = (play, gifts);

        // The login stands below the others, which move up. With a button for gifts, "play" makes room for that, too.
        Assert.Equal((315, 292), HeightsWith(isLoginShown: true, secondsOfGifts: 0));
        Assert.Equal((283, 200), HeightsWith(isLoginShown: false, secondsOfGifts: 0));
        Assert.Equal((375, 292), HeightsWith(isLoginShown: true, secondsOfGifts: 60));

        (int Play, int Gifts) HeightsWith(bool isLoginShown, double secondsOfGifts)
        {
            // The clock is moved first, so that the switch of the login already finds the event
            // running or over. No stage step follows, so the heights must change with the switch
            // itself. The three calls alternate the flag, which makes each of them a real change.
            LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(secondsOfGifts));
            login.SetActive(isLoginShown);
            return ((int)play.AnchoredPosition.Y, (int)gifts.AnchoredPosition.Y);
        }
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 30)]
    public void An_element_has_a_place_of_its_own_in_a_fixed_window(bool hasPaidForNoAds, float expected)
    {
        if (hasPaidForNoAds)
            Settings.SetInt(AdRemoval.OwnedKey, 1);
        var element = new SceneObject("element");
        element.GetOrAddRect();
        var place = element.Add<WideDesktopLayout>();
        place.Position = new Vector2(10, 0);
        place.PositionWithoutAds = new Vector2(30, 0);
        // Apply chooses between the two places: X is 10 without the stored purchase and 30 with
        // it. That is why the setting is written before this call.
        place.Apply();
        Assert.Equal(expected, element.AnchoredPosition.X);
    }

    [Fact]
    public void An_element_shows_something_else_in_a_fixed_window()
    {
        // The value is dropped, as only the access counts: it brings up the manager before Apply
        // and Words.Of look for a text.
        _ = LocaleManager.Instance;
        var element = new SceneObject("element");
        var text = element.Add<TextView>();
        var look = element.Add<WideDesktopLook>();
        look.TextId = "txt_scrumptious";
        look.Apply();
        Assert.Equal((Words.Of("txt_scrumptious"), true), (text.Text, element.ActiveSelf));

        look.IsHidden = true;
        look.Apply();
        Assert.False(element.ActiveSelf);
    }

    /// <summary>The map is seen for a second, and no window opens there.</summary>
    [Fact]
    public void New_players_can_see_the_map_before_their_first_level()
    {
        OpenMap(level: 1);
        ScreenStack.Instance.StartRoutine(MapPreview.ShowBeforeLevel());
        Stage.Run(0.3f);
        // Asked for twice, it still starts one level, for one life.
        ScreenStack.Instance.StartRoutine(MapPreview.ShowBeforeLevel());
        Stage.Run(1.6f);
        // By now the first routine has run for 1.9 seconds and the second for 1.6, and the map
        // must still be in front with no window over it.
        Assert.Equal((ScreenNames.Map, true), (Top, IntroductionProgress.IsOnMap));
        WaitForBoard();
        // One life less than the maximum proves a single start; if both routines had started the
        // level, two would be gone.
        Assert.Equal((1, LifeController.MaxLivesCount - 1), (UserProfile.CurrentLevel, Lives.LivesCount));

        // Later the map goes on as after any level.
        Win(stars: 2, score: 5000);
        ToMap();
        Assert.Equal((2, false), (UserProfile.LastUnlockedLevel, Map.IsReturning));
    }

    [Fact]
    public void Who_starts_a_level_before_the_map_is_shown_plays_on()
    {
        OpenMap(level: 1);
        OpenLevelWindow();
        ScreenStack.Instance.StartRoutine(MapPreview.ShowBeforeLevel());
        Tap("btn-play");
        WaitForBoard();
        // Gives the waiting routine time to act after the player's own start. A second start would
        // show as another lost life.
        Stage.Run(3);
        Assert.Equal((ScreenNames.Level, LifeController.MaxLivesCount - 1), (Top, Lives.LivesCount));
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void New_players_can_see_the_road_up_to_level_9(int width, int height)
    {
        View = (width, height);
        OpenMap(level: 1);
        var map = Map.Object;
        SceneObject[] buttons =
        [
            map.Require("SafeArea/btn-play"),
            map.Require("SafeArea/btn-inbox"),
            map.Require("SafeArea/btn-mapList"),
        ];
        // Noted before the preview moves the buttons, since these are the places to which they
        // must return exactly.
        var places = buttons.Select(button => button.AnchoredPosition).ToList();
        Assert.False(IsLevelInView(9));

        // The buttons beside the road come from outside the window, and stand where they stood.
        Map.StartRoutine(RoadPreview.Show(Map));
        // The stage has not run since the routine began, so its first part must put the buttons
        // outside at once. Otherwise they would be seen for a moment in their usual places.
        Assert.All(buttons, button => Assert.False(IsInView(button)));
        Stage.Run(0.9f);
        Assert.True(IsLevelInView(9));
        Assert.Equal(places, buttons.Select(button => button.AnchoredPosition));

        Stage.Run(2);
        Assert.Equal((true, false, false), (IsLevelInView(1), IsLevelInView(9), Map.IsReturning));

        bool IsLevelInView(int level) => IsInView(MapRoad.Instance!.FindLevelButton(level)!);

        bool IsInView(SceneObject part)
        {
            var (x, y) = (MathF.Abs(part.Position.X), MathF.Abs(part.Position.Y));
            // Half the width is half the height times the aspect, about 0.56 of it at 640 by 1136.
            // Only the centre of a part is tested, so one that is cut by the edge may still count
            // as in view.
            return x < Stage.View.HalfHeight * Stage.View.Aspect && y < Stage.View.HalfHeight;
        }
    }

    [Fact]
    public void Snow_falls_behind_one_level_and_is_gone_in_the_next()
    {
        OpenMap(level: 6);
        StartLevel();
        var background = Screen.Object.Require("Background");
        background.Require<BoardBackground>().ShowWinter();
        Assert.Equal((true, "bg-map"), (IsSnowing(), Picture()));

        Win(stars: 2, score: 5000);
        ToMap();
        StartLevel();
        // The background found in the first level is read again here, so the test counts on the
        // level screen keeping that object and resetting its snow and picture.
        Assert.Equal((false, "bg-map-1"), (IsSnowing(), Picture()));

        bool IsSnowing() => background.Require("gamepay_snowfall").ActiveInTree;
        string Picture() => background.Require("bg-map").Require<ImageView>().Sprite;
    }

    /// <summary>A level is on the screen before its board has cells.</summary>
    [Fact]
    public void The_developer_panel_waits_for_the_board_on_which_it_shows_pieces_of_other_editions()
    {
        OpenMap(level: 6);
        LevelSource.OverrideDocument = ("test", SmallLevel);
        LevelLaunch.Open(boosts: [], crownPowers: []);
        // Right after the launch the grid has no cells, and the panel must answer with an empty
        // list instead of failing. Waiting for the board before this check would defeat the test.
        Assert.True(Play.Grid.IsEmpty);
        Assert.Empty(EditionsInLevel.Lines());

        WaitForBoard();
        foreach (var line in EditionsInLevel.Lines())
            line.Press!();
        var rocket = Stage.FindFirst<ColourRocket>()!.Object;
        // Z is set to 0 so that only the distance on the plane of the board counts, with 0.01 left
        // for rounding.
        Assert.True(Vector3.Distance(Play.BoardCentre, rocket.Position with { Z = 0 }) < 0.01f);
    }

    [Fact]
    public void A_main_menu_has_doors_to_windows_and_straight_into_a_level()
    {
        Restart();
        GameEditor.IsMakingLevels = true;
        Scenes.Load("MenuFirst");
        Until(() => Top == "MainMenu");
        Stage.Run(1);

        var tapSwitch = Window.Require("TapToFire");
        // Each round reads the text before it presses, so the switch is seen off, on and off
        // again. The third press turns it on once more, hence the stored 1 below.
        foreach (var state in (string[])["False", "True", "False"])
        {
            Assert.Equal(state, tapSwitch.Require("state").Require<TextView>().Text);
            tapSwitch.Require<TapToFireSwitch>().OnPressed();
        }

        Assert.Equal(1, Settings.GetInt(PieceTaps.TapToFireKey));

        // Kept in a variable because Window changes with each door, and the menu is checked again
        // once the level has started.
        var menu = Window;
        var windows = menu.Require<MenuWindows>();
        (Action Open, string Window)[] doors =
        [
            (windows.OpenLogin, "FacebookLogin"),
            (windows.OpenDailyBonus, "DailyRewards"),
            (windows.OpenLeaguePrize, "League_Winner_Rewards"),
            (windows.OpenTournamentStart, "TournamentStartScreen"),
            (windows.OpenTournamentEnd, "TournamentClosedScreen"),
        ];
        foreach (var (open, window) in doors)
        {
            open();
            Assert.Equal(window, Top);
            ScreenStack.Instance.RequestCloseTop();
            Until(() => Top == "MainMenu");
        }

        LevelSource.OverrideDocument = ("test", SmallLevel);
        menu.Require<MenuPlay>().PlayAtOnce();
        WaitForBoard();
        Assert.False(menu.ActiveSelf);
        Win(stars: 1, score: 1000);
        ToMap();
        Assert.True(Map.Ground!.ActiveInTree);
    }

    [Fact]
    public void A_map_with_a_button_for_the_login_hides_it_as_soon_as_the_game_is_online()
    {
        OpenMap(level: 5);
        Online.Switches.IsOffline = true;
        var panel = new SceneObject("panel", MapScreen.Instance!.Object);
        // The panel stays inactive until the three buttons are assigned, so that the component
        // does not wake up with empty fields.
        panel.SetActive(false);
        var connect = panel.Add<MapConnectButton>();
        connect.ConnectButton = AddButton("btn-connect");
        connect.SettingsButton = AddButton("btn-settings");
        connect.CoinButton = AddButton("btn-coin");
        panel.SetActive(true);
        Stage.Run(1);
        Assert.True(connect.ConnectButton.ActiveSelf);
        connect.OnConnectButtonPressed();
        Until(() => Top == "Facebook-Connection");
        Assert.Equal("Facebook-Connection", Top);

        Online.Switches.IsOffline = false;
        // Going online alone is not expected to change the panel. Switching it off and on makes
        // the component look again, and as no stage run follows, it must hide the button and shift
        // the settings to -10 right then.
        panel.SetActive(false);
        panel.SetActive(true);
        Assert.False(connect.ConnectButton.ActiveSelf);
        Assert.Equal(-10, connect.SettingsButton.AnchoredPosition.X);

        SceneObject AddButton(string name)
        {
            var button = new SceneObject(name, panel);
            button.GetOrAddRect();
            return button;
        }
    }
}
