using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the level editor the whole width of the program's window, and the game its view back.</summary>
internal sealed class CameraWidening
{
    private float halfHeightOfGame;

    internal void Widen()
    {
        const float halfHeight = 5;
        DeviceScreen.Window.Widen(true);
        halfHeightOfGame = Stage.Current.View.HalfHeight;
        Stage.Current.View.HalfHeight = halfHeight;
    }

    internal void Restore()
    {
        Stage.Current.View.HalfHeight = halfHeightOfGame;
        DeviceScreen.Window.Widen(false);
    }

    /// <summary>Stretches the board with the window, as the controls are.</summary>
    internal void Stretch(SceneObject board)
    {
        // The controls are laid out in a window of 480 by 320.
        const float usualAspect = 480f / 320;
        board.LocalScale = new Vector3(Stage.Current.View.Aspect / usualAspect, 1, 1);
    }
}
