/*
 * Checks the numbers shown on pieces and the ghosts that come on feast days. Each test builds a
 * tiny board from text, sets the state it needs by hand and calls the board's routine directly,
 * without playing a move. The outcome is read from the scene or from a named field.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Counts on sweets, and ghosts.</summary>
public sealed class BadgeTests : BoardTest
{
    [Theory]
    [InlineData(PieceKind.Sweet, true)]
    [InlineData(PieceKind.Pretzel, false)]
    public void A_reset_takes_counts_away_and_shows_hidden_sweets(int kind, bool isSeen)
    {
        var board = Build("1 2 3");
        var piece = At("0,1").Piece!;
        piece.SetKind(kind);
        // Hidden beforehand, so that a sweet seen afterwards was shown by the reset; the pretzel
        // has to stay hidden.
        piece.Require<SpriteView>().Enabled = false;
        var count = piece.Require("candyCount");
        count.Require<TextView>().Text = "+4";
        count.SetActive(true);

        board.RemoveCountBadges();

        Assert.Equal(isSeen, piece.Require<SpriteView>().Enabled);
        Assert.Equal("+0", count.Require<TextView>().Text);
        Assert.False(count.ActiveSelf);
    }

    [Theory]
    [InlineData(true, 19, 1)] // the second move is the next
    [InlineData(true, 18, 0)]
    [InlineData(false, 19, 7)]
    public void On_feast_days_a_ghost_comes_with_every_second_move(bool isFeast, int movesLeft, int expected)
    {
        // On a feast day the 7 becomes 1 with 19 of 20 moves left, and 0 with 18. On other days it
        // stays 7.
        var board = Build("1 2 3\nmoves 20\nset ghostsToCome 7");
        board.GhostSweets.SetCounted(isFeast);
        LevelScreen.Instance!.LeaveMoves(movesLeft);
        board.GhostSweets.DecideNextGhost();
        Assert.Equal($"{expected}", BoardBuilder.ReadField(board, "ghostsToCome"));
    }

    [Fact]
    public void Only_a_match_of_ghosts_alone_is_counted()
    {
        var board = Build("1:Ghost 1:Ghost 1:Ghost 2");
        board.GhostSweets.SetCountsShown(true);
        // 0,3 holds a plain sweet, so this mixed group brings up no count.
        board.GhostSweets.ShowCountOfMatch([At("0,0"), At("0,3")]);
        Assert.Null(Stage.Find("ghost_candy_collection(Clone)"));
        board.GhostSweets.ShowCountOfMatch([At("0,0"), At("0,1"), At("0,2")]);
        Assert.Equal("+3", Stage.Find("ghost_candy_collection(Clone)")!.Require("txt-score").Require<TextView>().Text);
        Stage.Run(2);
        Assert.Null(Stage.Find("ghost_candy_collection(Clone)"));
    }
}
