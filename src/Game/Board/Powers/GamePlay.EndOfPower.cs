using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of every power: what it has queued is cleared, the board comes to rest, and no move is taken.</summary>
public partial class GamePlay
{
    public bool isPowerInUseFlag;

    public IEnumerator<Wait> EndPower()
    {
        // The cascade must not end a move of its own.
        finishMoveCalled = true;
        yield return StartRoutine(UpdateMatchBlocks());
        yield return StartRoutine(CheckAllAffectedColumns(false));
        yield return StartRoutine(afterMove(countMove: false));
    }
}
