using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What lives on the board, each in its turn of the end of a move.</summary>
public partial class GamePlay
{
    /// <summary>Cages open and close.</summary>
    private void checkForOpenClose()
    {
    }

    private IEnumerator<Wait> checkForMovingObject()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveMovingObject()
    {
        yield break;
    }

    private IEnumerator<Wait> checkForCandyBag()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveCandyBag()
    {
        yield break;
    }

    private void InfectBlocks()
    {
    }

    private IEnumerator<Wait> resetBugBulb(int type, SceneObject bug)
    {
        yield break;
    }

    /// <param name="mode">1 good bugs, 0 bad ones, -1 all.</param>
    private IEnumerator<Wait> MoveBug(int mode)
    {
        yield break;
    }

    private void MoveBugWings(int mode)
    {
    }

    private IEnumerator<Wait> checkForFreezedObject()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveRock()
    {
        yield break;
    }

    private IEnumerator<Wait> CheckForYeti(bool moleAttacked)
    {
        yield break;
    }

    private IEnumerator<Wait> selectRandomBlock()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveSpider()
    {
        yield break;
    }

    private void MoveSpiderWings()
    {
    }
}
