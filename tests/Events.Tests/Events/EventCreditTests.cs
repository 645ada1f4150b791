/*
 * Credits one won level to the star tournament twice, first for the win and then for its raised
 * stars, and checks the running total after each call.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

public sealed class EventCreditTests : StageTest
{
    [Fact]
    public void Stars_of_the_celebration_are_added_without_paying_the_moves_twice()
    {
        StarTournamentController.Instance.RunSample(0);
        var win = new WonLevel(new LevelRecord { LevelNo = 3 }, "Level_5", true, 0, 0, 7, 0, 0) { Stars = 2 };
        EventCredits.LevelWon(win);
        Assert.Equal(2 + 10, Settings.GetInt("StarTournamentScore"));
        win.Stars = 3;
        // The former count, 2, goes in beside the new 3, and the score rises by 5, from 12 to 17.
        EventCredits.StarsRose(win, 2);
        Assert.Equal(17, Settings.GetInt("StarTournamentScore"));
        Assert.Equal(17, Settings.GetInt("StarTournamentScore_Level_3"));
    }
}
