using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The rows on the screen that say how many sweets of a colour the level still asks for. <see cref="SweetCounts"/>
/// counts a sweet as soon as it is cleared, but its row waits until a copy of it has flown there. The copies are not
/// counted one by one: each that lands lets the row catch up with all sweets of its colour that have gone until then.
/// </summary>
public sealed class SweetRows : BoardThing
{
    /// <summary>How many sweets the row of each colour counts. Colours begin with 1.</summary>
    private readonly int[] countsInRows = new int[ColourBag.ColourCount + 1];

    public int CountOf(int colour) => countsInRows[colour];

    /// <summary>A copy of a sweet has landed, at its goal or at the boss.</summary>
    internal void Land(SceneObject copy)
    {
        var colour = SweetCopies.ColourOf(copy);
        if (colour == 0)
            return;
        // Sweets set out as a blast passes them, but are cleared only after it.
        var passedByBlast = Board.EarlyHiddenSweets.CountUncounted(colour);
        CatchUp(colour, alsoGone: passedByBlast);
        Show(colour);
    }

    /// <summary>
    /// A sweet that stays on its cell has changed the count: it becomes a special, or was one until now. No copy of it
    /// flies to the row.
    /// </summary>
    internal void CountWithoutFlight(Cell cell)
    {
        if (!HoldsKind(cell, PieceKind.Sweet))
            return;
        var colour = cell.Piece!.Colour();
        if (colour > 0)
            CatchUp(colour);
    }

    /// <param name="alsoGone">Sweets that have left the board, beside those that were cleared.</param>
    internal void CatchUp(int colour, int alsoGone = 0) =>
        countsInRows[colour] = Board.SweetCounts.ClearedOf(colour) + alsoGone;

    internal void Show(int colour) => Board.GoalPanel.ShowOrder(OrderId.OfSweet(colour), CountOf(colour));

    /// <summary>
    /// Called when the player gets the next move. Sweets without a flight, such as those in a burst honey jar, are
    /// shown once the last flight must be over.
    /// </summary>
    internal IEnumerator<Wait> ShowAllAtRest()
    {
        const float longestFlight = 1.2f;
        yield return Wait.Seconds(longestFlight);
        if (!InputController.IsInputEnabled || Board.IsGameOver || IsWon)
            yield break;
        for (var colour = 1; colour <= ColourBag.ColourCount; colour++)
        {
            if (!Board.OpenOrders.Has(OrderId.OfSweet(colour)))
                continue;
            CatchUp(colour);
            Show(colour);
        }
    }
}
