using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What comes by the number of moves: rockets, bombs, counters, entries, conveyors and what falls from the top.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> FireColourRockets()
    {
        readyRockets.Clear();
        yield break;
    }

    private void checkForMultiCountScore()
    {
    }

    private void CheckForBomb()
    {
    }

    private IEnumerator<Wait> CountDownCounters()
    {
        yield break;
    }

    private IEnumerator<Wait> FillIceCreams()
    {
        yield break;
    }

    private IEnumerator<Wait> LetSpidersIn()
    {
        yield break;
    }

    private IEnumerator<Wait> LetMovingObjectsIn()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveConveyors()
    {
        yield break;
    }

    private IEnumerator<Wait> SwipeRows(List<int> IndexList, List<int> Direction)
    {
        yield break;
    }

    private IEnumerator<Wait> SwipeColomns(List<int> IndexList, List<int> Direction)
    {
        yield break;
    }

    private void PlanFromTop()
    {
    }

    /// <summary>Puts every object exactly onto its cell. Those on their way get there by themselves; creatures stand as they like.</summary>
    private void ResetBoardPosition()
    {
        foreach (var cell in _BlockList.SelectMany(row => row))
        {
            var candy = cell._Candy;
            if (candy == null || candy.IsKind(ObjectKind.Bug) || Tween.IsMoving(candy)) continue;
            candy.LocalPosition = cell._Block.LocalPosition with { Z = candy.LocalPosition.Z };
        }
    }
}
