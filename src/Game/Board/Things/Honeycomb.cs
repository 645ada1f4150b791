namespace Pelloria.Game;

/// <summary>One honeycomb on the board.</summary>
/// <param name="colour">Of the sweets that it collects.</param>
/// <param name="count">How many sweets it takes.</param>
/// <param name="cells">The first one carries its picture.</param>
public sealed class Honeycomb(int colour, int count, List<Cell> cells)
{
    public int Colour { get; } = colour;

    /// <summary>How many sweets still have to set out for it.</summary>
    public int SweetsLeft { get; private set; } = count;

    public List<Cell> Cells { get; } = cells;

    public void TakeSweet() => SweetsLeft--;
}
