using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What happens after every fall: objectives, objects that are ready to act, new matches, end of the move.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> CheckMatchingAutoUpdatedBlocks(bool finishMove)
    {
        affectedBlock.Clear();
        columnWithUpdate.Clear();
        DoneTeleportForThisCol.Clear();
        haveMatch = isCnadyLandSoundPlayed = false;
        if (affectedColumns.Count > 0)
        {
            yield return StartRoutine(CheckAllAffectedColumns(finishMove));
            yield break;
        }

        if (!finishMove || finishMoveCalled) yield break;
        finishMoveCalled = true;
        StartRoutine(afterMove(true, true));
    }
}
