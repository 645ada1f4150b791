using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>The numbers on sweets that count for several, and the number that a match of ghosts shows.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class BadgeTests : BoardTest
{
    [Theory]
    [InlineData(PieceKind.Sweet, true)]
    [InlineData(PieceKind.Pretzel, false)] // drawn by its parts: its own picture stays hidden
    public void A_reset_takes_counts_away_and_shows_hidden_sweets(int kind, bool isSeen)
    {
        var board = Build("1 2 3");
        var piece = At("0,1").Piece!;
        piece.SetKind(kind);
        piece.Require<SpriteView>().Enabled = false;
        var count = piece.Require("candyCount");
        count.Require<TextView>().Text = "+4";
        count.SetActive(true);

        SweetBadge.RemoveAllAndShowSweets(board.Grid);

        Assert.Equal(isSeen, piece.Require<SpriteView>().Enabled);
        Assert.Equal("+0", count.Require<TextView>().Text);
        Assert.False(count.ActiveSelf);
    }

    /// <summary>The level has 20 moves.</summary>
    [Theory]
    [InlineData(true, 19, true)] // the second move is the next
    [InlineData(true, 18, false)]
    [InlineData(false, 19, false)]
    public void On_feast_days_a_ghost_comes_with_every_second_move(bool isFeast, int movesLeft, bool isExpected)
    {
        var board = Build("1 2 3\nmoves 20");
        board.GhostArrivals.Begin(isFeast);
        LevelScreen.Instance!.Moves.SetLeft(movesLeft);
        board.GhostArrivals.DecideNextGhost();
        Assert.Equal(isExpected, board.GhostArrivals.TryTakeGhost());
    }

    [Fact]
    public void Only_a_match_of_ghosts_alone_is_counted()
    {
        var board = Build("1:Ghost 1:Ghost 1:Ghost 2");
        board.GhostCounts.SetEnabled(true);
        board.GhostCounts.ShowForMatch([At("0,0"), At("0,3")]);
        Assert.Null(ShownCount());

        board.GhostCounts.ShowForMatch([At("0,0"), At("0,1"), At("0,2")]);
        Assert.Equal("+3", ShownCount()!.Require("txt-score").Require<TextView>().Text);
        Stage.Run(2);
        Assert.Null(ShownCount());

        SceneObject? ShownCount() => Stage.Find("ghost_candy_collection(Clone)");
    }
}
