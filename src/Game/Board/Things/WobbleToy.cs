using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Wobble toys are freed by a match of their colour.</summary>
public partial class GamePlay
{
    private static Thing WobbleToyRow => new(InRuns | Taken | Stays | HoldsIceBags | RocketObstacle)
    {
        Hit = Clears((board, hit) => board.FreeWobbleToy(hit)),
    };

    public void GenerateObjB(SceneObject Candy, int candyNo) => NotMadeYet();
}
