/*
 * Marks a number of wins on the shared streak, switches on a crown built by hand, and checks which
 * of three pictures its sprite then shows.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A crown stands on the board after several wins in a row.</summary>
public sealed class CrownOnBoardTests : BoardTest
{
    private const string Bronze = "crown-1",
        Silver = "crown-2",
        Gold = "crown";

    [Theory]
    [InlineData(2, Bronze)]
    [InlineData(4, Silver)]
    [InlineData(5, Gold)]
    public void The_crown_on_the_board_is_that_of_the_row_of_wins(int wins, string picture)
    {
        TrophyTournamentManager.Instance.Streak.MarkWinsShown(wins);
        var crown = new SceneObject("crown");
        // The crown stays off until the chooser has its object and pictures, so both are set when
        // it is switched on.
        crown.SetActive(false);
        crown.Add<SpriteView>();
        var chooser = crown.Add<CrownOnBoard>();
        (chooser.TrophyObject, chooser.Pictures) = (crown, [Bronze, Silver, Gold]);
        crown.SetActive(true);
        Assert.Equal(picture, crown.Require<SpriteView>().Sprite);
    }
}
