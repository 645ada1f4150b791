using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Stars are posts with which makers of levels can divide the board: they stand still, nothing clears them, and sweets
/// fall past them.
/// </summary>
public sealed class Stars : BoardThing
{
    /// <summary>What an order for stars shows. It stays at 0, as no star ever leaves the board.</summary>
    private readonly OrderTally collectedStars = new();

    private void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/starObj", "starObj", Vector3.Zero);
        piece.PreventSweetMatches("Star");
        piece.SetKind(PieceKind.Star);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits = HammerProof | Post | BlocksIceBags | BlocksCandyBags | BlocksFrogs | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        Forms = [new(LevelId.Star, "starObj", at => at.Board.Stars.Make(at.Piece))],
        Orders = [new(OrderId.Star, "star-object", board => board.Stars.collectedStars)],
    };
}
