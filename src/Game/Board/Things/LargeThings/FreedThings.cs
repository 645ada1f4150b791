using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Objects that cover several cells, such as birds and popsicles, leave the board when nothing holds them any more.
/// This happens after a fall, before matches are looked for.
/// </summary>
public sealed class FreedThings : BoardPart
{
    /// <summary>One has left in this step.</summary>
    private bool hasThingLeft;

    /// <summary>Called for each thing as it leaves.</summary>
    internal void MarkThingLeft() => hasThingLeft = true;

    /// <summary>The steps come in a fixed order; each is in the file of its thing.</summary>
    internal IEnumerator<Wait> Collect()
    {
        const float pauseAfterFall = 0.5f;
        hasThingLeft = false;
        yield return StartRoutine(Board.Birds.Collect());
        yield return StartRoutine(Board.Cones.Collect());
        yield return StartRoutine(Board.CakeBoxes.Collect());
        yield return StartRoutine(Board.BigWorms.Collect());
        yield return StartRoutine(Board.Popsicles.Collect());
        yield return StartRoutine(Board.BigBombs.Collect());
        yield return StartRoutine(Board.SlottedBombs.Collect());
        yield return StartRoutine(Board.Worms.Collect());
        if (!hasThingLeft)
            yield break;
        Board.GoalProgress.CloseOrders();
        yield return StartRoutine(Settle(finishMove: false));
        yield return Wait.Seconds(pauseAfterFall);
    }
}
