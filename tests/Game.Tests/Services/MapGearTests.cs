/*
 * Drives the map screen by taps, the back key and direct calls on the side panel, then checks
 * which window is in front. Each test opens the map at level 5, acts, and lets the stage run
 * before it compares Top with a window's name. Beside that name it checks what is left behind, the
 * gear's buttons or the panel's open tab, so a menu that stays open under the right window fails
 * too.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The gear of the map and the side panel lead to the settings and to other windows.</summary>
public sealed class MapGearTests : SettingsTest
{
    private const string ButtonsOfGear = "SafeArea/Top-Panel/Settings-Panel/Settings-Content";

    [Theory]
    [InlineData("btn-settings", "Settings")]
    [InlineData("btn-help", "HowToPlay")]
    [InlineData("btn-exit", "QuitConfirm-Game")]
    public void The_gear_of_the_map_opens_three_ways(string button, string window)
    {
        OpenMap(level: 5);
        TapAndWait("btn-settings-main");
        TapAndWait(button);
        Stage.Run(0.5f);
        Assert.Equal(window, Top);
        Assert.False(MapScreen.Instance!.Object.Require(ButtonsOfGear).ActiveSelf);
    }

    [Fact]
    public void The_back_key_closes_the_buttons_of_the_gear_before_it_asks_whether_to_leave()
    {
        OpenMap(level: 5);
        TapAndWait("btn-settings-main");
        PressBack();
        Assert.Equal("EpisodeScreen", Top);
        Assert.False(MapScreen.Instance!.Object.Require(ButtonsOfGear).ActiveSelf);
        // The first press was used up by folding the buttons away, so only this one reaches the
        // map itself and brings up the question.
        PressBack();
        Assert.Equal("QuitConfirm-Game", Top);

        void PressBack()
        {
            Stage.Service<InputService>().Back();
            Stage.Run(1);
        }
    }

    [Fact]
    public void The_side_panel_holds_one_screen_and_gives_the_map_back()
    {
        OpenMap(level: 5);
        ServiceSection.ToggleSidePanel(MapScreen.Instance!.Object);
        var panel = MapScreen.Instance.Object.Require("SidePanel").Require<RightSidePanel>();

        Open("settings");
        Assert.Equal(("SettingsScreen", RightSidePanel.Tab.Settings), (Top, panel.OpenTab));
        Open("map");
        Assert.Equal(("MapProgress", RightSidePanel.Tab.Map), (Top, panel.OpenTab));
        // The two are the map and MapProgress. A count of 3 would mean that the settings stayed
        // open beneath the new tab.
        Assert.Equal(2, ScreenStack.Instance.OpenScreens.Count);
        Stage.Service<InputService>().Back();
        Stage.Run(1);
        Assert.Equal(("EpisodeScreen", null), (Top, panel.OpenTab));

        // A screen that leads on to another window closes the panel.
        Open("settings");
        TapAndWait("btn-support");
        Assert.Equal(("SupportScreen", null), (Top, panel.OpenTab));
        Assert.False(RightSidePanel.IsAnyOpen);

        // Its own button asks whether to close the game, whatever is open.
        ScreenStack.Instance.CloseAllExcept("EpisodeScreen");
        Stage.Run(1);
        Open("settings");
        panel.OnHomeButtonPressed();
        Stage.Run(1);
        Assert.Equal(("QuitConfirm-Game", null), (Top, panel.OpenTab));

        void Open(string tab)
        {
            panel.OnTabPressed(tab);
            // The map does not light up between two tabs.
            Stage.Step();
            // Looked at after a single step, since a short dip of the shade would be over after
            // the full second below. It also holds for a panel opened from the bare map, so the
            // shade has to be full at once.
            Assert.Equal(1, panel.Shade!.Require<ImageView>().Alpha);
            Stage.Run(1);
        }
    }
}
