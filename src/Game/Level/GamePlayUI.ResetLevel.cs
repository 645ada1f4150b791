/*
 * Resets the texts and the egg flag, empties the board, then destroys the components that ran the
 * level.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clears the screen of a level that has ended.</summary>
public partial class GamePlayUI
{
    public void ResetLevel()
    {
        isEggLevel = false;
        // Has to come before the removals below, as it needs the containers of GameProcess and the
        // sticks of GamePlay.
        if (GameProcess.instance != null) GameProcess.instance!.RemoveBoardData();
        if (txtScore != null) txtScore.Text = "0";
        if (txtMoves != null) txtMoves.Text = "";
        if (GamePlayRootPanel == null) return;
        Remove<MatchIndicator>();
        Remove<GamePlay>();
        Remove<GameProcess>();
    }

    private void Remove<T>() where T : Component
    {
        var part = GamePlayRootPanel!.Get<T>();
        if (part != null) Destroy(part);
    }
}
