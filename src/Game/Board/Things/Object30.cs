using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>An object that can be swapped and hit; no level places it.</summary>
public partial class GamePlay
{
    private static Thing Object30Row => new(HammerProof | Swapped | PlainForBlasts | NotInHints | Stays | HoldsIceBags | Shields
        | HitAcrossStick)
    {
        Feels = (hit, _) => hit.BySwipe,
    };
}
