using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Texts that count down to the end of an event. There may be several of the same event.</summary>
public sealed class CountdownTests : StageTest
{
    /// <summary>A window opens between two seconds, and shows the same time as the button that has led there.</summary>
    [Fact]
    public void A_countdown_that_begins_later_shows_the_same_time()
    {
        TrophyClock.Instance.StartTimer(TimeSpan.FromSeconds(100.6));
        var first = AddCountdown();
        for (var i = 0; i < 8; i++)
        {
            Stage.Run(0.37f);
            Assert.Equal(first.Text, AddCountdown().Text);
        }

        Assert.Equal("00:01:38", first.Text);
    }

    private static TextView AddCountdown()
    {
        var text = new SceneObject("countdown").Add<TextView>();
        text.Object.Add<TrophyTimer>();
        return text;
    }
}
