using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The page "Elements", on which developers find every kind of button, slider and field.</summary>
public sealed class ElementsTests : StageTest
{
    /// <summary>What the player does, and what the page says then.</summary>
    [Theory]
    [InlineData("tap btn-blue", "btn-blue was pressed")]
    [InlineData("tap toggle", "Switched off")]
    [InlineData("drag slider 600,0", "Slider at 10")]
    [InlineData("tap field; type Ann; enter", "Hello Ann")]
    [InlineData("tap kind; wait 0.1; tap option-2", "Kind 2")]
    [InlineData("tap kind; tap btn-blue; tap btn-green", "btn-green was pressed")]
    // The list is scrolled until that row is in view.
    [InlineData("drag row-4 row-1; wait 2; tap row-11", "row-11 was pressed")]
    [InlineData("tap power-7", "power-7 was pressed")]
    public void A_player_reaches_every_element(string script, string expected)
    {
        Scenes.Load("Elements");
        Stage.Run(0.1f);
        var input = Stage.Service<InputService>();
        input.Script = new InputScript(Stage, script);
        while (!input.Script.HasEnded)
            Stage.Step();
        Stage.Run(0.1f);
        Assert.Equal(expected, Stage.Find("said")!.Require<TextView>().Text);
    }
}
