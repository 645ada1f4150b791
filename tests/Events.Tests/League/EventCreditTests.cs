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

        // The seven moves that were left bring a point for every three.
        const int forMoves = 2;
        var win = WonLevels.Of(level: 3, eventName: "Level_5", movesLeft: 7);
        win.Stars = 2;
        EventCredits.OnLevelWon(win);
        Assert.Equal(2 * StarCredits.PointsOfStar + forMoves, Settings.GetInt("StarTournamentScore"));

        // The celebration brings the third star, and nothing more for the moves.
        win.Stars = 3;
        EventCredits.OnStarsIncreased(win, 2);
        const int forLevel = 3 * StarCredits.PointsOfStar + forMoves;
        Assert.Equal(forLevel, Settings.GetInt("StarTournamentScore"));
        Assert.Equal(forLevel, Settings.GetInt("StarTournamentScore_Level_3"));
    }
}
