using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A tap on the board uses the power that the player has chosen in the bar (armed). Without one,
/// <see cref="PieceTaps"/> answers it.
/// </summary>
public partial class BoardInput
{
    private static void Tap(Vector2 pixel)
    {
        if (ObjectUnder(pixel) is not { } hit || LevelController.Instance!.GetCellByIndex(hit.Tag) is not { } cell)
            return;
        if (Board.Instance!.PowerUse.ArmedPower != 0)
            Board.Instance!.PowerUse.UseArmedPower(cell);
        else if (!LevelScreen.Instance!.IsPowerInUse)
            LevelController.Instance!.StartRoutine(Board.Instance!.PieceTaps.TapCell(cell));
    }
}
