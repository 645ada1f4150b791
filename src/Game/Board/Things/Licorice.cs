using Pelloria.Engine;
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

    /// <param name="colorId">The colour of a shell that only this colour breaks; 0 is no shell. The sweet keeps its own.</param>
    public void GenerateObjectBreak(SceneObject Candy, int colorId, bool isTwoLayered) => NotMadeYet();
}
