using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a move, once the board is still: the player gets the board back.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> afterMove(bool countMove, bool affected)
    {
        InputController.instance.EnableInput();
        if (MatchIndicator.instance != null) MatchIndicator.instance.StartHint();
        yield break;
    }
}
