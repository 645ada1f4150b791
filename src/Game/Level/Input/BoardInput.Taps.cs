using System.Numerics;

namespace Pelloria.Game;

/// <summary>What a tap on the board does: it uses the armed power, or sets off the special under it.</summary>
public partial class BoardInput
{
    private static void Tap(Vector2 pixel)
    {
        if (ObjectUnder(pixel) is not { } hit || LevelController.Instance!.GetCellByIndex(hit.Tag) is not { } cell) return;
        if (Board.Instance!.PowerUse.ArmedPower != 0) Board.Instance!.PowerUse.UseArmedPower(cell);
        else if (!LevelScreen.Instance!.IsPowerInUse) LevelController.Instance!.StartRoutine(Board.Instance!.PieceTaps.TapCell(cell));
    }
}
