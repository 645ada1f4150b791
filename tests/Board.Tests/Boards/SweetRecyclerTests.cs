using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What has left the board becomes a plain sweet again and lies among the spares, from which new sweets are taken.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class SweetRecyclerTests : BoardTest
{
    [Fact]
    public void Cleared_objects_come_back_plain_and_only_once()
    {
        var board = Build("1 2 / 3 4");
        var piece = At("0,0").Piece!;
        piece.Name = "Candy_1,Licorice";
        piece.SetKind(PieceKind.Licorice);
        _ = new SceneObject("ColorShell", piece);
        At("0,0").Piece = null;

        board.StartRoutine(board.SweetRecycler.Recycle(piece, isAnimated: true));
        Assert.Equal("Candy_1", piece.Name);
        Assert.Equal(PieceKind.Sweet, piece.Kind());

        // Sent back again, on its way and when it has arrived.
        Stage.Run(0.1f);
        board.StartRoutine(board.SweetRecycler.Recycle(piece, isAnimated: false));
        Assert.DoesNotContain(piece, board.SpareSweets.All);
        Stage.Run(0.2f);
        board.StartRoutine(board.SweetRecycler.Recycle(piece, isAnimated: false));
        Stage.Run(0.5f);

        Assert.Single(board.SpareSweets.All, spare => spare == piece);
        Assert.False(piece.ActiveSelf);
        Assert.Empty(piece.Children);
        Assert.Equal(Vector3.One, piece.LocalScale);
        Assert.Equal("Candy_1", piece.Require<BoardSprite>().Sprite);
    }

    [Fact]
    public void Nothing_moves_a_spare_any_more()
    {
        var board = Build("1 2 / 3 4");
        var piece = At("0,0").Piece!;
        At("0,0").Piece = null;
        const float longTime = 5;

        // What moved it before ends as it leaves.
        Tween.MoveTo(piece, new Vector3(1, 1, 0), longTime);
        board.StartRoutine(board.SweetRecycler.Recycle(piece, isAnimated: false));
        Assert.False(Tween.IsRunning(piece));

        // So does what begins while it is on its way.
        piece.DoMove(new Vector3(2, 2, 0), longTime);
        piece.Require<BoardSprite>().DoFade(0, longTime);
        Stage.Run(0.3f);
        Assert.False(Tween.IsRunning(piece));
        Assert.Equal(SweetMaker.SparePosition, piece.Position);
        Assert.Equal(Color.White, piece.Require<BoardSprite>().Color);
    }
}
