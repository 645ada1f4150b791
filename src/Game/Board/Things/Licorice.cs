using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Licorice of one or two layers, some with a shell that only its own colour breaks.</summary>
public partial class GamePlay
{
    private static Thing LicoriceRow => new(Swapped | PlainForBlasts | Taken | HoldsIceBags | HitOnItsCell
        | HitWithoutStick | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.HitLicorice(hit)),
        HitBeside = (board, hit) => board.DestroyAsMatched(hit),
    };
}
