using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Jelly monsters ("moving objects", "robots") walk up or down to their saucer.</summary>
public partial class GamePlay
{
    private static Thing JellyMonsterRow => new(Swapped | InRuns | MatchedAfterSwap | Post)
    {
        Hit = (board, hit) => board.case39(hit.Cell, hit.Candy),
    };

    public IEnumerator<Wait> case39(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    private IEnumerator<Wait> checkForMovingObject()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveMovingObject()
    {
        yield break;
    }

    private IEnumerator<Wait> LetMovingObjectsIn()
    {
        yield break;
    }

    /// <summary>Those that stand before their saucer laugh now and then.</summary>
    public void robotLaughProcess()
    {
    }
}
