using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Counters go down with every move and burst when they are matched.</summary>
public partial class GamePlay
{
    private static Thing CounterRow => new(Swapped | InRuns | MatchedAfterSwap)
    {
        Hit = Clears((board, hit) => board.CountCounter(hit)),
    };

    public List<BlockManager> incrementedBlocks = [];
    public bool isCounterLaughed, isCounterCreatedObject, isCounterSplashDone;
    public List<SceneObject> counterObjContainer = [], counterObjContainerFromTop = [];
    public List<int> CounterObjCountList = [], CounterBigObjCountList = [];

    public void GenerateCounterCandy(SceneObject Candy, int candyNo, bool fromTop, bool isBigCounter) => NotMadeYet();

    private IEnumerator<Wait> CountDownCounters()
    {
        yield break;
    }

    /// <summary>The burst of the counter objects among the matched cells, before they are cleared.</summary>
    public IEnumerator<Wait> CounterObjectDestroyAnimation()
    {
        yield break;
    }

    private void checkForMultiCountScore()
    {
    }

    private void CountCounter(ObjectHit hit)
    {
        AddPoints(2500, hit.Cell);
        counterObjContainer.Remove(hit.Candy);
    }
}
