using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Sweets that get another colour during play.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class RecolouredSweetTests : BoardTest
{
    /// <summary>What turns its colour at a tap goes through those of the level.</summary>
    [Fact]
    public void A_tap_turns_the_colour()
    {
        var board = Build("3:Chameleon 1 2 / 1 2 3\ncolours 4");
        foreach (var colour in (int[])[4, 1])
        {
            LevelController.Instance!.StartRoutine(board.PieceTaps.TapCell(At("0,0")));
            var thing = At("0,0").Piece!;
            Assert.Equal(colour, thing.Colour());
            Assert.Equal(PieceKind.Chameleon, thing.Kind());
            Assert.Equal($"Candy_{colour}_ObjA", thing.Require<BoardSprite>().Sprite);
        }
    }

    [Fact]
    public void A_sweet_that_a_flight_has_recoloured_matches_at_once()
    {
        var board = Build(
            """
            1 1 2 4
            3 4 3 2
            4 5 4 3
            colours 5
            refill 5 3 2
            """
        );
        board.StartMove();

        // A wrapper of colour 1 flies to the cell beside the two other ones.
        var cell = At("0,2");
        new SceneObject("bomb", board.Object)
            .Add<BigBombFlight>()
            .StartAnimation(start: default, cell.Piece!.Position, cell, SpecialType.Wrapper, pieceColour: 1);
        Stage.Run(SpecialFlight.FlightTime + 0.1f);
        Assert.Equal(PieceKind.Wrapper, At("0,2").Piece!.Kind());
        board.Unsettled.AddToFall(2);
        board.StartRoutine(board.PowerEffects.EndPower());
        WaitForInput();
        Assert.DoesNotContain(board.Grid, cell => board.MatchFinder.FindMatches(cell).Count > 0);
    }
}
