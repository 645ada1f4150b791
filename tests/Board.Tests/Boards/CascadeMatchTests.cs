using System.Numerics;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Sweets that come together by falling match without a swap.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "-" an empty cell.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class CascadeMatchTests : BoardTest
{
    /// <summary>The 3 above the gap falls into it, and joins the others of its colour.</summary>
    /// <param name="special">What the match makes. StripeUp stands for stripes in either direction.</param>
    [Theory]
    [InlineData("3 1 2 4 / - 3 3 2 / 1 2 4 1", PieceKind.None)]
    [InlineData("3 1 2 4 / - 3 3 3 / 1 2 4 1", PieceKind.StripeUp)]
    [InlineData("1 4 3 1 2 / 3 3 - 3 3 / 1 2 4 1 2", PieceKind.ColourBomb)]
    [InlineData("3 1 2 4 / - 3 3 2 / 3 2 4 1 / 3 4 1 2", PieceKind.Wrapper)]
    [InlineData("3 1 2 4 / - 3 1 2 / 3 3 4 1 / 1 4 1 2", PieceKind.RocketSquare)]
    public void The_shape_decides_what_is_made(string rows, int special)
    {
        var board = Build(rows + "\ncolours 7\nrefill 6 7 5");
        board.StartMove();
        board.Unsettled.AddAllToFall();
        board.StartRoutine(board.LetPiecesFall(finishMove: true));
        Stage.Run(5);

        var made = board
            .Grid.Select(cell => cell.Piece!.Kind())
            .Where(kind => kind != PieceKind.Sweet)
            .Select(kind => kind == PieceKind.StripeSide ? PieceKind.StripeUp : kind);
        Assert.Equal(special == PieceKind.None ? [] : [special], made);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(BoardBuilder.DefaultMoves - 1, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void What_is_still_on_its_way_lands_before_it_matches()
    {
        // The third sweet of the match belongs to its cell already, but is seen one cell above it.
        var board = Build("3 3 3 2 / 1 2 4 1");
        var late = At("0,2").Piece!;
        late.LocalPosition += new Vector3(0, 1, 0);
        board.PieceMotion.JumpTo(late, At("0,2"), Board.MoveTime);
        board.Unsettled.AddLanded(At("0,0"));
        board.StartRoutine(board.ResolveCascadeStep(finishMove: false));

        // A move takes a fifth of a second.
        Stage.Run(0.15f);
        Assert.Equal(late, At("0,2").Piece);
        Stage.Run(0.1f);
        Assert.NotEqual(late, At("0,2").Piece);
    }
}
