using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A honeycomb, which lies over several cells of the board and collects sweets of its colour
/// (<see cref="Honeycombs"/>).
/// </summary>
/// <param name="colour">Of the sweets that it collects.</param>
/// <param name="count">How many sweets it takes.</param>
/// <param name="cells">The first one carries its figure.</param>
public sealed class Honeycomb(int colour, int count, List<Cell> cells)
{
    /// <summary>Its figure below the piece of its first cell, and the badge with its number in there.</summary>
    internal const string FigureName = "shapedHC",
        Badge = "badge";

    public int Colour { get; } = colour;

    /// <summary>How many sweets still have to set out for it.</summary>
    public int SweetsLeft { get; private set; } = count;

    public List<Cell> Cells { get; } = cells;

    public void CountSweet() => SweetsLeft--;

    /// <summary>Whether the next sweet of its colour can fly into it.</summary>
    internal bool WaitsForSweets => SweetsLeft > 0 && ShownNumber != null;

    /// <summary>Null if something else stands on its first cell.</summary>
    internal SceneObject? Figure
    {
        get
        {
            var carrier = Cells[0].Piece;
            return carrier == null ? null : carrier.Find(FigureName);
        }
    }

    /// <summary>The number that players see. Null once the comb has begun to break.</summary>
    internal SceneObject? ShownNumber
    {
        get
        {
            var figure = Figure;
            return figure == null ? null : figure.Find($"{Badge}/{Board.CountPart}");
        }
    }
}
