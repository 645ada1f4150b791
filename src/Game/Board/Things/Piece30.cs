using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// What the kind of pieces with the number 30 is like. No level places any and nothing makes one, but each number below
/// PieceKind.Count needs a row.
/// </summary>
public partial class Board
{
    private static ThingRules Piece30Row =>
        new(HammerProof | Swappable | PlainForBlasts | NotInHints | Stays | BlocksIceBags | Shields | HitAcrossStick)
        {
            ReactsTo = (hit, _) => hit.BySwipe,
        };
}
