using System.Numerics;

namespace Pelloria.Game;

/// <summary>What a tap on the board does: it uses the armed power, or sets off the special under it.</summary>
public partial class GamePlayInput
{
    private static void Tap(Vector2 pixel)
    {
        if (ObjectUnder(pixel) is not { } hit || GameProcess.instance!.GetBlockByIndex(hit.Tag) is not { } cell) return;
        if (GamePlay.instance!.PowerUse.ArmedPower != 0) GamePlay.instance!.PowerUse.UseArmedPower(cell);
        else if (!GamePlayUI.instance!.isPowerInUse) GameProcess.instance!.StartRoutine(GamePlay.instance!.PowerUse.triggerThis(cell));
    }
}
