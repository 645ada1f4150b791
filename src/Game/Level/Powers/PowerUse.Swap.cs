using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Uses the power that swaps any two sweets. The player taps one after the other.</summary>
public sealed partial class PowerUse
{
    /// <summary>What has been tapped so far: no sweet or one.</summary>
    private readonly List<Cell> swapChoice = [];

    private void PickForSwap(Cell cell)
    {
        swapChoice.Add(cell);
        Board.Score.Multiply(Hammer.Points);
        Board.SwapPower.PickUp(cell, swapChoice.Count);
        if (swapChoice.Count < 2)
            return;

        ArmedPower = 0;
        Board.Aim.HideArmed();
        StartClip(BoardClips.Instance.SwapPower);
        var (first, second) = (swapChoice[0], swapChoice[1]);
        swapChoice.Clear();
        StartRoutine(Swap(first, second));
    }

    private IEnumerator<Wait> Swap(Cell first, Cell second)
    {
        yield return StartRoutine(Board.SwapPower.Swap(first, second));
        OpenPowers(Board);
    }
}
