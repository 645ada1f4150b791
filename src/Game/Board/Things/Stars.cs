using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Stars stand still, and things fall past them. No rule collects a star, so an order for stars could never be met. No
/// level on the map has any.
/// </summary>
public sealed class Stars : ThingOnBoard
{
    private readonly OrderTally collectedStars = new();

    private void Make(SceneObject piece)
    {
        Dress(piece, "GamePlay/starObj", "starObj", Vector3.Zero);
        piece.Name += ",Star";
        piece.SetKind(PieceKind.Star);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits = HammerProof | Post | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff;

    internal static ThingRules Rules => new(Traits)
    {
        Forms = [new(LevelId.Star, "starObj", at => at.Board.Stars.Make(at.Piece))],
        Orders = [new(OrderId.Star, "star-object", board => board.Stars.collectedStars)],
    };
}
