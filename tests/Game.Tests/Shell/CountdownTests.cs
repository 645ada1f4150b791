using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

public sealed class CountdownTests : StageTest
{
    /// <summary>A window opens between two seconds, and the button that leads there has counted on.</summary>
    [Fact]
    public void A_clock_that_begins_later_shows_the_same_time()
    {
        TrophyClock.Instance.StartTimer(TimeSpan.FromSeconds(100.6));
        var first = Clock();
        for (var i = 0; i < 8; i++)
        {
            Stage.Run(0.37f);
            Assert.Equal(first.Text, Clock().Text);
        }

        Assert.Equal("00:01:38", first.Text);
    }

    private static TextView Clock()
    {
        var text = new SceneObject("clock").Add<TextView>();
        text.Object.Add<TrophyTimer>();
        return text;
    }
}
