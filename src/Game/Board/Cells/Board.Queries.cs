using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Questions about pieces and places that many parts of the board ask. Nothing here changes the board.
/// </summary>
public partial class Board
{
    /// <summary>
    /// The neighbours where a creature can go, or else those whose pieces can carry a count. Sides come before corners.
    /// </summary>
    public List<Cell> GetUsableNeighbours(Cell centre, bool forCreature)
    {
        List<Cell> found = [];
        ReadOnlySpan<Cell?> neighbours =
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
        foreach (var cell in neighbours)
        {
            if (cell is null)
                continue;
            var counts = forCreature
                ? cell.Code >= CellCode.FirstCell && (cell.Piece == null || !Boss.SmallYetis.Contains(cell.Piece))
                : cell.Piece != null && Trait.Counted.Has(cell.Piece.Kind());
            if (counts)
                found.Add(cell);
        }

        return found;
    }

    /// <summary>The middle cell of a line that the player has made with a swipe across it.</summary>
    public Cell GetCentreCell(List<Cell> line)
    {
        Func<Cell, int>? place = SwipeAxis switch
        {
            VerticalSwipe => cell => cell.Column,
            HorizontalSwipe => cell => cell.Row,
            _ => null,
        };
        if (place is null)
            return line[0];
        var middle = line.Sum(place) / line.Count;
        return line.Find(cell => place(cell) == middle) ?? line[0];
    }

    public void ShuffleList<T>(List<T> list) => Chance.Shuffle(list);

    public static bool HoldsKind(Cell cell, int kind) => cell.Piece != null && cell.Piece.IsKind(kind);

    internal static bool HoldsPlainSweet(Cell cell) => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet);

    internal static int KindOn(Cell cell) => cell.Piece == null ? PieceKind.None : cell.Piece.Kind();

    /// <summary>Whether a cell is in one of the groups.</summary>
    internal static bool Holds(List<List<Cell>> groups, Cell cell)
    {
        foreach (var group in groups)
            if (group.Contains(cell))
                return true;
        return false;
    }

    internal Vector3 BoardCentre
    {
        get
        {
            var (first, last) = (Grid[0, 0].Tile.Position, Grid.Last.Tile.Position);
            return ((first + last) / 2) with { Z = 0 };
        }
    }

    /// <summary>
    /// Where effects belong that play over the whole board. In an upright window that is its middle. In a wide one it
    /// is the board's middle, which lies to the right of the window's because of the panels.
    /// </summary>
    internal static Vector3 PlayCentre =>
        OrientationDetector.IsLandscape && LevelScreen.BuiltBoard != null ? Instance!.BoardCentre : Vector3.Zero;

    internal static bool IsUpright => OrientationDetector.Instance.CurrentOrientation == OrientationDetector.Portrait;

    internal static bool HasChild(SceneObject? piece, string name) => piece != null && piece.Find(name) != null;
}
