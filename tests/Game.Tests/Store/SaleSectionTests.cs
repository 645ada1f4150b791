/*
 * Presses the buttons of the developer panel while the map is open: three sales are begun and
 * ended, then each window on offer is opened and must have something to sell. Lines are fetched
 * anew for each step, as their buttons change with the sale.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The developer panel, in which those who make the game begin and end all sales.</summary>
public sealed class SaleSectionTests : SaleTest
{
    /// <summary>In the developer panel.</summary>
    [Fact]
    public void Those_who_make_the_game_begin_and_end_all_of_them()
    {
        OpenMap();
        var panel = new SaleSection();
        foreach (var name in new[] { "The sale for everybody", "The special offer", "The spring sale" })
        {
            Press(name, "begin");
            // Press hands back the line it fetched before pressing "end", when the sale still had
            // time left.
            Assert.Contains(" left", Press(name, "end").Text);
            Assert.Equal("begin", Line(name).Button);
        }

        // The list is fixed first, since the loop opens and closes windows.
        foreach (var window in panel.Lines().Where(line => line.Button == "open").ToList())
        {
            window.Press!();
            Stage.Run(1);
            Assert.Equal(window.Text, Top);
            Assert.NotEmpty(Sold);
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        DeveloperLine Line(string name) =>
            panel.Lines().First(line => line.Text.StartsWith(name, StringComparison.Ordinal));

        DeveloperLine Press(string name, string button)
        {
            var line = Line(name);
            Assert.Equal(button, line.Button);
            line.Press!();
            Stage.Run(0.5f);
            return line;
        }
    }
}
