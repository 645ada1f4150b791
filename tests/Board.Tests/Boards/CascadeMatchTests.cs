using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>What comes together by falling.</summary>
public sealed class CascadeMatchTests : BoardTest
{
    [Theory]
    [InlineData("3 1 2 4 / - 3 3 2 / 1 2 4 1", "")]
    [InlineData("3 1 2 4 / - 3 3 3 / 1 2 4 1", "stripe")]
    [InlineData("1 4 3 1 2 / 3 3 - 3 3 / 1 2 4 1 2", "4")]
    [InlineData("3 1 2 4 / - 3 3 2 / 3 2 4 1 / 3 4 1 2", "3")]
    [InlineData("3 1 2 4 / - 3 1 2 / 3 3 4 1 / 1 4 1 2", "47")]
    public void The_shape_decides_what_is_made(string rows, string made)
    {
        var board = Build(rows + "\ncolours 7\nrefill 6 7 5");
        board.BeginMove();
        board.Unsettled.AddAllToFall();
        board.StartRoutine(board.LetPiecesFall(true));
        Stage.Run(5);

        var specials = board.Grid.Select(cell => cell.Piece!.Kind()).Where(kind => kind != PieceKind.Sweet);
        Assert.Equal(
            made,
            string.Join(
                ' ',
                specials.Select(kind => kind is PieceKind.StripeUp or PieceKind.StripeSide ? "stripe" : $"{kind}")
            )
        );
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(29, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void What_is_still_on_its_way_lands_before_it_matches()
    {
        var board = Build("3 3 3 2 / 1 2 4 1");
        var late = At("0,2").Piece!;
        late.LocalPosition += Vector3.UnitY;
        board.MovePiece(late, At("0,2"), Board.MoveTime);
        board.Unsettled.AddLanded(At("0,0"));
        board.StartRoutine(board.ResolveCascadeStep(false));
        Stage.Run(0.15f);
        Assert.Equal(late, At("0,2").Piece);
        Stage.Run(0.1f);
        Assert.NotEqual(late, At("0,2").Piece);
    }
}
