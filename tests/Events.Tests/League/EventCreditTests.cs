using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>What a won level brings to the tournament for stars.</summary>
public sealed class EventCreditTests : StageTest
{
    [Fact]
    public void Stars_of_the_celebration_are_added_without_paying_the_moves_twice()
    {
        StarTournamentController.Instance.RunSample(score: 0);

        // Two stars bring five points each, and the seven moves that were left one for every three.
        var win = WonLevels.Of(level: 3, eventName: "Level_5", movesLeft: 7);
        win.Stars = 2;
        EventCredits.OnLevelWon(win);
        Assert.Equal(10 + 2, Settings.GetInt("StarTournamentScore"));

        // The celebration brings the third star, and nothing more for the moves.
        win.Stars = 3;
        EventCredits.OnStarsIncreased(win, 2);
        Assert.Equal(17, Settings.GetInt("StarTournamentScore"));
        Assert.Equal(17, Settings.GetInt("StarTournamentScore_Level_3"));
    }
}
