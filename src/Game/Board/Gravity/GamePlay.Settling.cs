using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the board fall, fill and come to rest.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> CheckAllAffectedColumns(bool finishMove)
    {
        yield break;
    }

    public IEnumerator<Wait> checkForSideFill(bool finishMove)
    {
        yield break;
    }

    public IEnumerator<Wait> ShuffleBoard(bool PowerUsed)
    {
        yield break;
    }
}
