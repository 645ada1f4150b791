using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds cells around others, for creatures and lines of the game's other editions. Nothing in this one calls it.
/// </summary>
public static class OtherEditionQueries
{
    /// <summary>The neighbours where a creature can go. Sides come before corners.</summary>
    public static List<Cell> NeighboursForCreature(Cell centre) => NeighboursOf(centre).FindAll(cell => !cell.IsHole);

    /// <summary>The neighbours whose pieces can carry a count. Sides come before corners.</summary>
    public static List<Cell> NeighboursWithCount(Cell centre) =>
        NeighboursOf(centre).FindAll(cell => cell.Piece != null && Trait.Counted.Has(cell.Piece.Kind()));

    private static List<Cell> NeighboursOf(Cell centre)
    {
        Cell?[] neighbours =
        [
            centre.Up,
            centre.Right,
            centre.Down,
            centre.Left,
            centre.UpLeft,
            centre.UpRight,
            centre.DownLeft,
            centre.DownRight,
        ];
        return [.. neighbours.OfType<Cell>()];
    }

    /// <summary>
    /// The middle cell of a line that the player has made with a swipe across it: of the columns 2, 3 and 4, that in
    /// column 3.
    /// </summary>
    /// <param name="swipe"><see cref="VerticalSwipe"/> or <see cref="HorizontalSwipe"/>; 0 before the first
    /// swipe.</param>
    public static Cell MiddleOf(List<Cell> line, int swipe)
    {
        if (swipe is not (VerticalSwipe or HorizontalSwipe))
            return line[0];
        Func<Cell, int> placeOf = swipe == VerticalSwipe ? cell => cell.Column : cell => cell.Row;
        var middle = line.Sum(placeOf) / line.Count;
        return line.Find(cell => placeOf(cell) == middle) ?? line[0];
    }
}
