using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the button of the wheel in the offer to play on, and whether a turn is free now.</summary>
internal static class RescueWheelButton
{
    internal static void Show(SceneObject button, bool isFree)
    {
        button.SetActive(true);
        var caption = (LevelScreen.IsTimed, isFree) switch
        {
            (true, true) => "txtFreeSeconds",
            (true, false) => "txtWinSeconds",
            (false, true) => "txtFreeMoves",
            (false, false) => "txtWinMoves",
        };
        button.Require("btn-spin/Text-extramove").Require<TextView>().SetTextById(caption);
        button.ShowPart("btn-spin/spin/Free", isFree);
        button.ShowPart("btn-spin/spin/Paid", !isFree);
        // The time until the next free turn.
        button.ShowPart("SpinTimer", !isFree);
    }
}
