using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Rocks enter from the top and only stand in the way. Nothing breaks them, and no frog lands on one.
/// </summary>
internal static class Rocks
{
    private const Trait Traits =
        HammerProof | BlocksIceBags | Shields | BlocksCandyBags | BlocksFrogs | PassedByJellyMonsters;

    internal static ThingRules Rules => new(Traits)
    {
        Forms =
        [
            new(ThingForm.NoLevelId, "", at => Make(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Rock)],
            },
        ],
    };

    private static void Make(SceneObject piece)
    {
        SetPicture(piece, "Rock");
        piece.PreventSweetMatches("Rock");
        piece.SetKind(PieceKind.Rock);
    }
}
