using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Questions that many parts of the board ask: what lies on a cell, and where the board is on the screen. Nothing here
/// changes the board.
/// </summary>
public partial class Board
{
    public static bool HoldsKind(Cell cell, int kind) => cell.Piece != null && cell.Piece.IsKind(kind);

    internal static bool HoldsPlainSweet(Cell cell) => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet);

    internal static int KindOn(Cell cell) => cell.Piece == null ? PieceKind.None : cell.Piece.Kind();

    internal static bool HasChild(SceneObject? piece, string name) => piece != null && piece.Find(name) != null;

    // ---- Places on the screen ----

    internal Vector3 BoardCentre
    {
        get
        {
            var (upperLeft, lowerRight) = (Grid[0, 0].Tile.Position, Grid.Last.Tile.Position);
            return ((upperLeft + lowerRight) / 2) with { Z = 0 };
        }
    }

    /// <summary>
    /// Where effects belong that play over the whole board. In an upright window that is its middle. In a wide one it
    /// is the board's middle, which lies to the right of the window's because of the panels.
    /// </summary>
    internal static Vector3 PlayCentre =>
        OrientationDetector.IsLandscape && LevelScreen.BuiltBoard != null ? Instance!.BoardCentre : Vector3.Zero;

    internal static bool IsPortrait => OrientationDetector.Instance.CurrentOrientation == Orientation.Portrait;
}
