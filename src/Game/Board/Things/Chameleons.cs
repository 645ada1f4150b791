using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Chameleons are coloured pieces that match like sweets. Players tap one to give it the next colour. Levels and
/// pictures call them "object A".
/// </summary>
public sealed class Chameleons : BoardThing
{
    internal void Make(SceneObject piece, int colour)
    {
        // A chameleon that turns has to be a sweet again to get the look of its new colour.
        piece.SetKind(PieceKind.Sweet);
        Recolour(piece, colour);
        SetPicture(piece, piece.PlainName() + "_ObjA");
        piece.SetKind(PieceKind.Chameleon);
    }

    /// <summary>A chameleon that is tapped takes the next colour of the level.</summary>
    internal void TurnColour(SceneObject piece)
    {
        var colours = Board.ColourBag.Colours;
        var next = colours[(colours.IndexOf(piece.Colour()) + 1) % colours.Count];
        Make(piece, next);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | NotInHints)
    {
        Hit = ClearOnly,
        Forms =
        [
            new(LevelId.ChameleonOfColour3, "Candy_{c}_ObjA", at => at.Board.Chameleons.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FirstColour = 3,
            },
        ],
    };
}
