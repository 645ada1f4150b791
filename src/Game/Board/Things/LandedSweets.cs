using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Keeps the numbers in the rows of the orders for sweets of one colour. <see cref="SweetCounts"/> counts a sweet as
/// soon as it is cleared, but its row shows it only when its copy has flown there.
/// </summary>
public sealed class LandedSweets : ThingOnBoard
{
    /// <summary>By colour, from 1 on.</summary>
    private readonly int[] landedSweets = new int[ColourBag.ColourCount + 1];

    public int CountOf(int colour) => landedSweets[colour];

    // ---- Counting ----

    /// <summary>A copy of a sweet has landed, at its goal or at the boss.</summary>
    internal void Count(SceneObject copy)
    {
        var colour = SweetCopies.ColourOf(copy);
        if (colour == 0)
            return;
        CountAllCleared(colour, Board.SleepingSweets.Uncounted(colour));
        Show(colour);
    }

    /// <summary>All sweets of a colour that were cleared until now have landed.</summary>
    /// <param name="uncounted">Sweets that have landed although their cells are cleared only later.</param>
    internal void CountAllCleared(int colour, int uncounted = 0) =>
        landedSweets[colour] = Board.SweetCounts.ClearedOf(colour) + uncounted;

    /// <summary>The sweet on a cell was cleared or became a special. No copy of it flies to the row.</summary>
    internal void CountWithoutFlight(Cell cell)
    {
        if (!HoldsKind(cell, PieceKind.Sweet))
            return;
        var colour = cell.Piece!.Colour();
        if (colour > 0)
            CountAllCleared(colour);
    }

    // ---- Showing ----

    internal void Show(int colour) => Board.GoalPanel.ShowOrder(SweetCounts.OrderIdOf(colour), CountOf(colour));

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
            if (!Board.OpenOrders.Has(SweetCounts.OrderIdOf(colour)))
                continue;
            CountAllCleared(colour);
            Show(colour);
        }
    }
}
