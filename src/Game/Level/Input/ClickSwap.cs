using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>With a mouse two neighbours can also be swapped by a click on each.</summary>
public sealed class ClickSwap : Component
{
    private const string Mark = "root/selection";
    private const int CellLayers = 1 << 8;

    private Vector2 start;

    private static List<Cell> Chosen => LevelController.Instance!.TappedCells;

    protected override void OnEnable()
    {
        Touches.Down += OnDown;
        Touches.Up += OnUp;
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnDown;
        Touches.Up -= OnUp;
    }

    private void OnDown(Touch touch) => start = touch.Position;

    private void OnUp(Touch touch)
    {
        var (input, screen) = (BoardInput.Instance, LevelScreen.Instance);
        if (!KeyboardNavigationController.IsKeyboardNavigation || input == null || screen == null || LevelController.Instance == null) return;
        if (!screen.TakesTouches || screen.IsPowerInUse || touch.IsCancelled)
        {
            Clear();
            return;
        }

        var way = Vector2.Abs(touch.Position - start);
        if (way.X > input.MinimumSwipeX || way.Y > input.MinimumSwipeY || CellUnder(touch.Position) is not { } cell) Clear();
        else Choose(input, cell);
    }

    private static Cell? CellUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : LevelController.Instance!.GetCellByIndex(area.Object.Tag);
    }

    private static void Choose(BoardInput input, Cell cell)
    {
        var first = Chosen.Count > 0 ? Chosen[0] : null;
        Clear();
        if (first == cell || cell.Piece == null || !BoardInput.IsSwappable(cell.Piece.Kind())) return;
        if (first is not null && BoardInput.CanSwap(first, cell))
        {
            var way = new Vector2(first.Column - cell.Column, cell.Row - first.Row);
            input.AttemptSwap(first, input.GetSwipeTarget(way, first));
            return;
        }

        Chosen.Add(cell);
        cell.Tile.ShowPart(Mark, true);
    }

    /// <summary>Nothing is chosen any more.</summary>
    public static void Clear()
    {
        foreach (var cell in Chosen)
            if (cell.Tile != null) cell.Tile.ShowPart(Mark, false);
        Chosen.Clear();
    }
}
