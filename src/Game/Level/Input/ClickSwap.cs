using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets players swap two neighbouring sweets by a click on each, and not only by a swipe. The first one is marked until
/// the second click.
/// </summary>
public sealed class ClickSwap : Component
{
    /// <summary>The part of a cell that marks it.</summary>
    private const string Mark = "root/selection";

    /// <summary>Where the click began, in window pixels.</summary>
    private Vector2 start;

    /// <summary>The cell that was clicked first; null before that.</summary>
    internal static Cell? SelectedCell { get; private set; }

    protected override void OnEnable()
    {
        Touches.Down += OnDown;
        Touches.Up += OnUp;
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnDown;
        Touches.Up -= OnUp;
        ClearSelection();
    }

    private void OnDown(Touch touch) => start = touch.Position;

    private void OnUp(Touch touch)
    {
        var (input, screen) = (BoardInput.Instance, LevelScreen.Instance);
        if (input == null || screen == null || LevelController.Instance == null)
            return;
        if (!screen.AcceptsTouches || screen.ArePowersDisabled || touch.IsCancelled)
        {
            ClearSelection();
            return;
        }

        var wasSwipe = input.SwipeThreshold.IsReachedBy(touch.Position - start);
        if (wasSwipe || BoardInput.CellUnder(touch.Position) is not { } cell)
            ClearSelection();
        else
            Select(cell);
    }

    /// <summary>
    /// Swaps the cell with the first one if they are neighbours. If not, or if there is no first one, the cell is the
    /// first one now. A second click on the same cell only takes the mark away.
    /// </summary>
    private static void Select(Cell cell)
    {
        var first = SelectedCell;
        ClearSelection();
        if (first == cell || !PlayerSwap.IsMovable(cell))
            return;
        if (first is not null && PlayerSwap.CanSwap(first, cell))
        {
            PlayerSwap.TrySwap(first, cell);
            return;
        }

        SelectedCell = cell;
        cell.Tile.ShowPart(Mark, true);
    }

    /// <summary>Forgets the cell that was clicked first.</summary>
    public static void ClearSelection()
    {
        if (SelectedCell is { } cell && cell.Tile != null)
            cell.Tile.ShowPart(Mark, false);
        SelectedCell = null;
    }
}
