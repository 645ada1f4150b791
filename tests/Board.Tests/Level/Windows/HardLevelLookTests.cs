/*
 * Checks that the levels counted as hard get their own frame, and that this look does not stick to
 * a window used again. One test goes through the real level window, one drives a bare
 * HardLevelFrame by switching its window on and off, and one reads the list of hard levels itself.
 * Level 20 is the hard case and level 21 the plain one.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>Hard levels have windows with a look of their own.</summary>
public sealed class HardLevelLookTests : WindowPlayTest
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
        // The window is off while the component gets its parts, so the first activation, in
        // FrameAt, finds them set.
        window.SetActive(false);
        var look = window.Add<HardLevelFrame>();
        look.MainContent = Part("frame");
        look.LevelHeader = Part("header");
        look.CloseButton = Part("close");
        look.MainContent.Sprite = "window-panel";

        // Level 20 is a hard one. After it the window looks as before.
        Assert.Equal("window-panel", FrameAt(level: 21));
        Assert.Equal("window-frame-hard", FrameAt(level: 20));
        Assert.Equal("window-panel", FrameAt(level: 21));

        ImageView Part(string name) => new SceneObject(name, window).Add<ImageView>();

        // The level is set before the window is switched on, because the look is read from that
        // activation. Switching it off again lets the next call activate the same window anew.
        string FrameAt(int level)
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
        Assert.Equal([10, 20, 30, 40, 50], Enumerable.Range(1, 50).Where(HardLevels.IsHardOnRoad));
    }
}
