/*
 * Works the developer panel as its user would: it finds a line by its text, presses it, and reads
 * the lines again to see what has changed.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The developer panel, in which those who make the game begin and end all sales.</summary>
public sealed class SaleSectionTests : SaleTest
{
    [Fact]
    public void All_sales_can_be_begun_and_ended_and_their_windows_opened()
    {
        OpenMap();
        var panel = new SaleSection();
        foreach (var name in new[] { "The sale for everybody", "The special offer", "The spring sale" })
        {
            Press(name, "begin");
            // Press returns the line as it was before the press, so this text still tells the time
            // left of the running sale.
            Assert.Contains(" left", Press(name, "end").Text);
            Assert.Equal("begin", Line(name).Button);
        }

        var linesOfWindows = panel.Lines().Where(line => line.Button == "open").ToList();
        foreach (var window in linesOfWindows)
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

        // Checks the button's word first, so a sale in the wrong state fails here and is not
        // switched the wrong way.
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
