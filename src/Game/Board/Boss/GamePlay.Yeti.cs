/*
 * Adds the board's lists and numbers for small yetis and frozen cells. Of these, selectRandomBlock
 * replaces and shuffles validBlockList on each run, so don't keep a reference to the old list.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Small yetis, and the objects that the boss freezes.</summary>
public partial class GamePlay
{
    public List<int> freezedRow = [], freezedCol = [], smallYetiMoveIntervalList = [];
    public List<BlockManager> freezedBlocks = [], validBlockList = [];
    public List<SceneObject> smallYetiContainer = [];
    public int smallYetiCounter, YetiAttackMode = -1;
    public float yetiHealthToReduce;

    private IEnumerator<Wait> checkForFreezedObject()
    {
        yield break;
    }

    private IEnumerator<Wait> CheckForYeti(bool moleAttacked)
    {
        yield break;
    }
}
