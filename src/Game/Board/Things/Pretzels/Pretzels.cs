using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Pretzels are matched like sweets. A cleared one flies into a pretzel jar, see <see cref="PretzelJars"/>.
/// </summary>
public sealed class Pretzels : BoardThing
{
    /// <summary>The figure of a pretzel stands on its foot, which is in the lower half of the cell.</summary>
    internal static readonly Vector3 PlaceOnCell = new(0, -0.25f, 0);

    private void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/pretzel", "pretzel", PlaceOnCell);
        // Pieces match by their whole names. All pretzels share one, whatever colour their sweets had.
        piece.Name = NameOfFirstColour(",pretzel");
        piece.SetKind(PieceKind.Pretzel);
        SweetBadge.OutlineColourless(piece);
        ResetPieceScale(piece);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | ClearedByAll | HasBadge)
    {
        Hit = ClearOnly,
        Forms =
        [
            new(LevelId.Pretzel, "pretzel", at => at.Board.Pretzels.Make(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Several(FromTopId.Pretzel),
                    FromTopKind.Several(FromTopId.PretzelByMatches),
                ],
            },
        ],
        Orders = [PretzelJars.JarOrder],
    };
}
