/*
 * Checks that showing a CrownOnBoard object picks its picture by the wins in a row.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A crown stands on the board after several wins in a row.</summary>
public sealed class CrownOnBoardTests : BoardTest
{
    [Theory]
    [InlineData(2, "crown-1")]
    [InlineData(4, "crown-2")]
    [InlineData(5, "crown")]
    public void The_crown_on_the_board_is_that_of_the_row_of_wins(int wins, string picture)
    {
        TrophyTournamentManager.Instance.Streak.MarkWinsShown(wins);
        var crown = new SceneObject("crown");
        // Hidden until its pictures are set, because the choice is made on showing: the check
        // follows without a step of the stage.
        crown.SetActive(false);
        crown.Add<SpriteView>();
        var chooser = crown.Add<CrownOnBoard>();
        (chooser.TrophyObject, chooser.Pictures) = (crown, ["crown-1", "crown-2", "crown"]);
        crown.SetActive(true);
        Assert.Equal(picture, crown.Require<SpriteView>().Sprite);
    }
}
