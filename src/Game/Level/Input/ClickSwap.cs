using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>With a mouse two neighbours can also be swapped by a click on each.</summary>
public sealed class ClickSwap : Component
{
    private const string Mark = "root/selection";
    private const int CellLayers = 1 << 8;

    private Vector2 start;

    private static List<BlockManager> Chosen => GameProcess.instance!.tappedObjects;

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
        var (input, screen) = (GamePlayInput.instance, GamePlayUI.instance);
        if (!KeyboardNavigationController.isKeyBoardNavigation || input == null || screen == null || GameProcess.instance == null) return;
        if (!screen.TakesTouches || screen.isPowerInUse || touch.IsCancelled)
        {
            Clear();
            return;
        }

        var way = Vector2.Abs(touch.Position - start);
        if (way.X > input.DefaultMinimunMoveX || way.Y > input.DefaultMinimunMoveY || CellUnder(touch.Position) is not { } cell) Clear();
        else Choose(input, cell);
    }

    private static BlockManager? CellUnder(Vector2 pixel)
    {
        var area = HitArea.At(pixel, CellLayers);
        return area == null ? null : GameProcess.instance!.GetBlockByIndex(area.Object.Tag);
    }

    private static void Choose(GamePlayInput input, BlockManager cell)
    {
        var first = Chosen.Count > 0 ? Chosen[0] : null;
        Clear();
        if (first == cell || cell._Candy == null || !GamePlayInput.IsSwappable(cell._Candy.Kind())) return;
        if (first is not null && GamePlayInput.CanSwap(first, cell))
        {
            var way = new Vector2(first._ColumnID - cell._ColumnID, cell._RowID - first._RowID);
            input.swipeChecking(first, input.GetSwipeDirection(way, first));
            return;
        }

        Chosen.Add(cell);
        cell._Block.ShowPart(Mark, true);
    }

    /// <summary>Nothing is chosen any more.</summary>
    public static void Clear()
    {
        foreach (var cell in Chosen)
            if (cell._Block != null) cell._Block.ShowPart(Mark, false);
        Chosen.Clear();
    }
}
