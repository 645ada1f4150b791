using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// "Object A" is a coloured piece that is matched like a sweet. Players tap it to give it the next colour. Levels and
/// pictures have no other name for it.
/// </summary>
public sealed class ObjectAs : ThingOnBoard
{
    internal void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        SetPicture(piece, piece.PlainName() + "_ObjA");
        piece.SetKind(PieceKind.ObjectA);
    }

    /// <summary>An object A that is tapped takes the next colour of the level.</summary>
    internal void TurnColour(SceneObject piece)
    {
        var colours = Board.ColourBag.Colours;
        var next = colours[(colours.IndexOf(piece.Colour()) + 1) % colours.Count];
        piece.SetKind(PieceKind.Sweet);
        Make(piece, next);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | NotInHints)
    {
        Hit = OnlyClears,
        Forms =
        [
            new(LevelId.ObjectA3, "Candy_{c}_ObjA", at => at.Board.ObjectAs.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FirstColour = 3,
            },
        ],
    };
}
