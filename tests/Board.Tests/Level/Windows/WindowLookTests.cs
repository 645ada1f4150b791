/*
 * Checks how several windows and effects look and react, each test on its own. Some go through the
 * map and open real windows, while others spawn a template or build a few scene objects by hand
 * and let the stage run. What is shown depends on state that must be set beforehand, such as the
 * player's current level or the newest win. Effects take time, so they are checked after the stage
 * has run for a while.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The look of windows before hard levels, the rows of stars after a win, and some small windows.</summary>
public sealed class WindowLookTests : WindowPlayTest
{
    [Theory]
    [InlineData(20, "window-frame-hard", true)]
    [InlineData(21, "window-frame", false)]
    public void Hard_levels_have_a_look_of_their_own(int level, string frame, bool isMarked)
    {
        OpenMap(level);
        OpenLevelWindow();
        var content = Window.Require("SafeArea/BoostScreen-Content/MainContent");
        Assert.Equal(frame, content.Require("frame").Require<ImageView>().Sprite);
        Assert.Equal(isMarked, content.Require("txt-hard").ActiveSelf);
    }

    [Fact]
    public void On_other_levels_a_window_looks_as_its_template_says()
    {
        OpenMap(21);
        var window = new SceneObject("window");
        // The window stays off while it is put together, so its parts are all set when FrameBefore
        // first switches it on.
        window.SetActive(false);
        var look = window.Add<HardLevelFrame>();
        look.MainContent = Part("frame");
        look.LevelHeader = Part("header");
        look.CloseButton = Part("close");
        // This differs from the usual "window-frame", so the test can tell a picture that was put
        // back from a fixed one for ordinary levels.
        look.MainContent.Sprite = "window-panel";

        // Level 20 is a hard one. After it the window looks as before.
        Assert.Equal("window-panel", FrameBefore(level: 21));
        Assert.Equal("window-frame-hard", FrameBefore(level: 20));
        Assert.Equal("window-panel", FrameBefore(level: 21));

        ImageView Part(string name) => new SceneObject(name, window).Add<ImageView>();

        // The look is chosen when the window is switched on, so the level must be set first.
        // Switching it off again lets the next call choose anew.
        string FrameBefore(int level)
        {
            UserProfile.SetCurrentLevel(level);
            window.SetActive(true);
            var frame = look.MainContent.Sprite;
            window.SetActive(false);
            return frame;
        }
    }

    [Fact]
    public void The_list_of_hard_levels_is_read()
    {
        OpenMap(1);
        // Asking about all 50 levels reveals a surplus hard level as well as a missing one.
        Assert.Equal([10, 20, 30, 40, 50], Enumerable.Range(1, 50).Where(HardLevels.IsHardOnRoad));
    }

    [Fact]
    public void Stars_drop_in_and_float()
    {
        var stars = Templates.Load("Effects/star_drop")!.Spawn();
        var show = stars.Require<WonStars>();
        show.StartRoutine(show.DropStars(2));
        Stage.Run(2);
        Assert.True(stars.Require("star1").ActiveSelf);
        Assert.True(stars.Require("star2").ActiveSelf);
        Assert.False(stars.Require("star3").ActiveSelf);
        stars.SetActive(false);
        // Hiding the whole show must also switch off the single stars.
        Assert.False(stars.Require("star1").ActiveSelf);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_row_of_stars_ends_with_the_last_one_that_was_won(int won)
    {
        var win = WonLevels.Of(level: 0);
        win.Stars = won;
        // The row takes its number of stars from the newest win, so this has to come before the
        // row is spawned.
        NewestWin.Note(win);
        var row = Templates.Load("Effects/star_row")!.Spawn();
        Stage.Run(0.5f);
        Assert.Equal(0, Shown(2));
        Stage.Run(2);
        // Stars that were won have reached full size by now, and the others are still hidden: two
        // won stars give 1, 1, 0.
        Assert.Equal([1, won > 1 ? 1 : 0, won > 2 ? 1 : 0], Enumerable.Range(1, 3).Select(Shown));

        // A hidden star counts as 0, and one that is still growing gives its present scale.
        float Shown(int star) =>
            row.Require($"place{star}/star") is { ActiveSelf: true } shown ? shown.LocalScale.X : 0;
    }

    [Fact]
    public void A_touch_on_the_offer_of_moves_shuts_the_input_for_a_moment()
    {
        var panel = new SceneObject("panel");
        panel.Add<ExtraMovesPanel>();
        var button = new SceneObject("btn-claim", panel);
        button.SetLayer(SceneLayers.Flight, withChildren: true);
        button.Add<HitArea>();
        Stage.Step();
        // The button was never moved from the origin, so the press aims at the pixel of that
        // point. The next step handles it.
        Stage.Service<InputService>().Press(0, Stage.View.ToPixel(default));
        Stage.Step();
        Assert.False(InputController.IsInputEnabled);
        // The input is shut right after the touch and must be open again within 0.6 seconds.
        Stage.Run(0.6f);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Friends_are_asked_for_lives_after_a_login()
    {
        OpenMap(1);
        ScreenStack.Instance.OpenScreen("FullLifeScreen");
        Stage.Run(1);
        Tap("btn-ask");
        Stage.Run(2);
        // The window about lives has made way for the login and does not stay beneath it.
        Assert.Equal(
            [ScreenNames.Map, "Facebook-Connection"],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
    }
}
