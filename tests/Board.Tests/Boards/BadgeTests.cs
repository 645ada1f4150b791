using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Counts on sweets, and ghosts.</summary>
public sealed class BadgeTests : BoardTest
{
    [Theory]
    [InlineData(ObjectKind.Candy, true)]
    [InlineData(ObjectKind.Pretzel, false)]
    public void A_reset_takes_counts_away_and_shows_hidden_sweets(int kind, bool isSeen)
    {
        var board = Build("1 2 3");
        var candy = At("0,1")._Candy!;
        candy.SetKind(kind);
        candy.Require<SpriteView>().Enabled = false;
        var count = candy.Require("candyCount");
        count.Require<TextView>().Text = "+4";
        count.SetActive(true);

        board.resetCountEntireBoard();

        Assert.Equal(isSeen, candy.Require<SpriteView>().Enabled);
        Assert.Equal(("+0", false), (count.Require<TextView>().Text, count.ActiveSelf));
    }

    [Theory]
    [InlineData(true, 19, 1)] // the second move is the next
    [InlineData(true, 18, 0)]
    [InlineData(false, 19, 7)]
    public void On_feast_days_a_ghost_comes_with_every_second_move(bool isFeast, int movesLeft, int expected)
    {
        var board = Build("1 2 3\nmoves 20\nset ghostsToGenerate 7");
        board.GhostSweets.SetCounted(isFeast);
        GamePlayUI.instance!.moveCount = movesLeft;
        board.GhostSweets.setGhostToGenerate();
        Assert.Equal($"{expected}", BoardBuilder.ReadField(board, "ghostsToGenerate"));
    }

    [Fact]
    public void Only_a_match_of_ghosts_alone_is_counted()
    {
        var board = Build("1:43 1:43 1:43 2");
        board.GhostSweets.ShowCounts(true);
        board.GhostSweets.checkForCountAnimOnGhost([At("0,0"), At("0,3")]);
        Assert.Null(Stage.Find("ghost_candy_collection(Clone)"));
        board.GhostSweets.checkForCountAnimOnGhost([At("0,0"), At("0,1"), At("0,2")]);
        Assert.Equal("+3", Stage.Find("ghost_candy_collection(Clone)")!.Require("txt-score").Require<TextView>().Text);
        Stage.Run(2);
        Assert.Null(Stage.Find("ghost_candy_collection(Clone)"));
    }
}
