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
        | ClearedByBlasts
        | NeverFalls
        | ResistsBlastWaves
        | BlocksIceBags
        | BlocksCandyBags
        | BlocksWebs
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        Forms = [new(LevelId.FruitSlicer, "box_pack", at => Make(at.Piece))],
    };

    /// <summary>The figure below the piece.</summary>
    internal const string FigureName = "fruitSlicer";

    private static void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/box_pack", FigureName, Vector3.Zero);
        piece.PreventSweetMatches("FruitSlicer");
        piece.SetKind(PieceKind.FruitSlicer);
    }
}
