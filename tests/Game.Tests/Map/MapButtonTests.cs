/*
 * Runs the map on a simulated stage, where time passes only as the tests step it. A test opens the
 * map at a level and then either taps a button by its name and waits for the window on top, or
 * changes a setting and looks at how the button is shown. Settings, profile and input lock are
 * static, so changes are made after OpenMap.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>The buttons around the road open their windows, or say why they don't.</summary>
public sealed class MapButtonTests : RoadTest
{
    [Fact]
    public void The_play_button_is_grey_for_who_has_won_all_until_there_are_new_levels()
    {
        OpenMap(level: 41);
        Assert.Equal("button-green", PictureOfPlayButton());
        // The button is grey while the stored number equals TotalLevels. A number smaller by one
        // LandSize stands for levels added since then, and turns it green again.
        Settings.SetInt("gameComplete", UserProfile.TotalLevels);
        Assert.Equal("button-grey", PictureOfPlayButton());
        Settings.SetInt("gameComplete", UserProfile.TotalLevels - LandSize);
        Assert.Equal("button-green", PictureOfPlayButton());

        static string PictureOfPlayButton()
        {
            var playButton = MapScreen.Instance!.PlayButton;
            playButton.Refresh();
            // The map is hidden during a level.
            playButton.Button!.SetActive(false);
            playButton.Button.SetActive(true);
            return playButton.Button.Require<ImageView>().Sprite;
        }
    }

    [Fact]
    public void The_window_of_the_next_level_answers_at_once()
    {
        OpenMap(level: 12);
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen);
        // The window has only 0.2 seconds from its appearance to open the input.
        Stage.Run(0.2f);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_level_without_a_board_says_so_and_takes_no_life()
    {
        OpenMap(LastEpisode.Level);
        // As if the next land had been announced, but not fetched.
        UserProfile.SetLastUnlockedLevel(LastEpisode.Level + 1);
        Tap("btn-play");
        Until(() => Top != ScreenNames.Map);
        Assert.Equal("CommonPopup", Top);
        // A full count shows that no life was taken.
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
    }

    [Theory]
    [InlineData("btn-mapList", "MapProgress")]
    [InlineData("btn-megaBonus", "MegaBonus")]
    [InlineData("btn-removeAds", "RemoveAdsInfoPopup")]
    public void Buttons_open_their_windows_and_leave_the_input_open(string button, string window)
    {
        OpenMap(level: 5);
        Tap(button);
        Until(() => Top == window);
        Assert.False(InputController.IsInputEnabled);
        Until(() => InputController.IsInputEnabled, 3);
        // The object may be missing or inactive, so null passes as well as false.
        Assert.NotEqual(true, GameUIController.Instance.UICanvas!.Find("CommonSync")?.ActiveInTree);
    }

    [Fact]
    public void Without_friends_there_is_no_way_to_them()
    {
        OpenMap(level: 5);
        Settings.SetInt(ServerConstants.SocialSwitch, 0);
        // The switch changed after the map had opened, so the return has to run again before the
        // button is checked.
        Map.RestartReturn();
        Stage.Run(1);
        Assert.False(MapScreen.Instance!.Object.Require("SafeArea/btn-inbox").ActiveSelf);
    }
}
