/*
 * Routes hits on power generators: the row sends both a hit on the cell and one beside it to
 * case55, which clears through ClearUnhandledInSteps.
 */
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Power generators give a special when their count has run out.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Only the last argument tells the two hits apart, true meaning from beside. AtOnce is not
    /// needed, as case55 itself returns the steps to wait for.
    /// </summary>
    private static Thing PowerGeneratorRow => new(Swapped | MatchedAfterSwap | PlainForBlasts | Taken
        | HoldsIceBags | HitOnItsCell | HitAcrossStick | RocketObstacle)
    {
        Hit = (board, hit) => board.case55(hit.Cell, hit.Candy, false),
        HitBeside = (board, hit) => board.case55(hit.Cell, hit.Candy, true),
    };

    public List<int> PowerGeneratorPowersList = [], PowerGeneratorOnBoardPowersList = [];
    public List<float> PowerGeneratorPowersProb = [];

    public void GeneratePowerGenerator(SceneObject Candy, int candyNo, bool fromTop) => NotMadeYet();

    public IEnumerator<Wait> case55(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch) => ClearUnhandledInSteps(b);
}
