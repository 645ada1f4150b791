using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Candy bags change their place from move to move.</summary>
public partial class GamePlay
{
    private static Thing CandyBagRow => new(Swapped | InRuns | MatchedAfterSwap | Post | NeverSpecial)
    {
        Hit = (board, hit) => board.case37(hit.Cell, hit.Candy),
    };

    /// <param name="bagHealth">Hits until it bursts.</param>
    public void GenerateCandyBag(SceneObject Candy, int candyNo, bool fromTop, int bagHealth) => NotMadeYet();

    public IEnumerator<Wait> case37(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    private IEnumerator<Wait> checkForCandyBag()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveCandyBag()
    {
        yield break;
    }
}
