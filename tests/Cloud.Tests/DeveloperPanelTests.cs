using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The panel in which developers look into the running game and change it. Its chapters are tabs, with a button in each
/// row that can do something.
/// </summary>
public sealed class DeveloperPanelTests : StageTest
{
    /// <summary>What a button does is of interest to the tests of its chapter. Here none may fail.</summary>
    [Fact]
    public void Every_chapter_opens_and_its_first_buttons_can_be_pressed()
    {
        const int pressed = 12;
        DeveloperPanel.Toggle();
        var panel = Stage.FindFirst<DeveloperPanel>()!;
        foreach (var tab in panel.Object.Require("tabs").Children.Where(tab => tab.ActiveSelf).ToArray())
        {
            panel.OnTab(tab.Require<Button>());
            Stage.Run(0.2f);
            var rows = panel
                .Object.Require("view/content")
                .Children.Where(row => row.ActiveSelf && row.Require("press").ActiveSelf)
                .ToArray();
            Assert.NotEmpty(rows);
            foreach (var row in rows.Take(pressed))
                panel.OnPress(row.Require("press").Require<Button>());

            // Some buttons have switched the network off, or made it slow.
            Online.Switches.Read("online; delay 0; fail 0; page 0; clock 0");
            (Online.Switches.WindowToShow, Online.Switches.FailuresLeft) = ("", 0);
            Stage.Run(0.2f);
        }

        DeveloperPanel.Toggle();
        Stage.Step();
        Assert.Null(Stage.FindFirst<DeveloperPanel>());
    }
}
