using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>What the player sees when something is hit: it splashes, or gives way.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class HitLookTests : BoardTest
{
    [Theory]
    [InlineData(PieceKind.TimerBomb)]
    [InlineData(PieceKind.ExtraTime)]
    [InlineData(PieceKind.IceCreamCup)]
    public void What_is_matched_for_its_colour_splashes_like_a_sweet(int kind)
    {
        var board = Build($"1 2 3 4 / 3 4:{kind} 1 2 / 1 2 3 4");
        board.StartRoutine(board.HitPiece(At("1,1")));
        Assert.True(CountSplashes() > 0);
    }

    /// <summary>A stripe is drawn by a part of its sweet, and splashes all the same.</summary>
    [Fact]
    public void A_stripe_that_goes_off_splashes_with_its_column()
    {
        var board = Build("1 2 3 / 3 4:StripeUp 2 / 1 2 3");
        board.StartRoutine(board.HitPiece(At("1,1")));
        Assert.Equal(3, CountSplashes());
    }

    /// <summary>What takes several hits gives way under each: a number alone is overlooked.</summary>
    /// <param name="look">The part that is squeezed; empty for the thing itself.</param>
    [Theory]
    [InlineData("4:GiftBox:3", "giftPacking")]
    [InlineData("4:RocketBox:3", "Rocket")]
    [InlineData("4:PartyPack:3", "")]
    public void A_hit_is_felt(string thing, string look)
    {
        var board = Build($"1 2 3 4 / 3 {thing} 1 2 / 1 2 3 4");
        var hit = look.Length > 0 ? At("1,1").Piece!.Require(look) : At("1,1").Piece!;
        board.StartRoutine(board.HitPiece(At("1,1")));
        Stage.Run(0.1f);
        Assert.NotEqual(hit.LocalScale.X, hit.LocalScale.Y);
        Stage.Run(1);
        Assert.Equal(1, hit.LocalScale.X);
    }

    private static int CountSplashes() =>
        LevelController.Instance!.PieceRoot!.Children.Count(part =>
            part is { Name: "CandyBasicParticle", ActiveSelf: true }
        );
}
