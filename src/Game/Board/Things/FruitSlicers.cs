using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Fruit slicers never move. They cut the <see cref="Pineapples"/> that come to stand on top of them.
/// </summary>
internal static class FruitSlicers
{
    private const Trait Traits =
        HammerProof
        | TakenByBlasts
        | Stays
        | Heavy
        | BlocksIceBags
        | BlocksCandyBags
        | KeepsWebsOff
        | KeepsFrogsOff
        | KeepsStonesOff;

    internal static ThingRules Rules => new(Traits)
    {
        Forms = [new(LevelId.FruitSlicer, "box_pack", at => Make(at.Piece))],
    };

    /// <summary>The figure below the piece.</summary>
    internal const string Look = "fruitSlicer";

    private static void Make(SceneObject piece)
    {
        Dress(piece, "GamePlay/box_pack", Look, Vector3.Zero);
        piece.Name += ",FruitSlicer";
        piece.SetKind(PieceKind.FruitSlicer);
    }
}
