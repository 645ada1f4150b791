using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a move, once the board is still.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> afterMove(bool countMove, bool affected)
    {
        yield break;
    }
}
