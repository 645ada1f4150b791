using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>An object that can be swapped and hit; no level places it.</summary>
public partial class Board
{
    private static ThingRules Piece30Row => new(HammerProof | Swappable | PlainForBlasts | NotInHints | Stays | BlocksIceBags | Shields
        | HitAcrossStick)
    {
        ReactsTo = (hit, _) => hit.BySwipe,
    };
}
