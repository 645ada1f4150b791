using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Swaps two sweets for the player, or shows why they cannot be swapped.</summary>
public partial class BoardInput
{
    /// <summary>The neighbour that a swipe goes to; none at the edge.</summary>
    /// <param name="way">How far the touch has moved: to the right, and upwards.</param>
    /// <param name="start">The cell where it began.</param>
    public Cell? GetSwipeTarget(Vector2 way, Cell? start)
    {
        if (start is null)
            return null;
        var (row, column) = (start.Row, start.Column);
        var isVertical = MathF.Abs(way.Y) > MathF.Abs(way.X);
        // Rows are counted downwards.
        if (isVertical)
            row += way.Y > 0 ? -1 : 1;
        else
            column += way.X > 0 ? 1 : -1;
        return Board.Instance!.Grid.CellAt(row, column);
    }

    /// <summary>Starts a swap, or shows why there is none.</summary>
    public void AttemptSwap(Cell? start, Cell? end)
    {
        if (start is null || end is null || !start.IsPlayable || !end.IsPlayable)
            return;
        // As a level opens, its sweets could be moved before they have popped up.
        if (!IsSeen(start) || !IsSeen(end))
            return;

        // A cup can't be moved, and shows so.
        if (start.Piece != null && start.Piece.IsKind(PieceKind.IceCreamCup))
            Shake(start.Piece);
        else if (CanSwap(start, end))
            SwapUnlessBlocked(start, end);
    }

    private static bool IsSeen(Cell cell) => cell.Piece == null || cell.Piece.LocalScale.X > 0;

    /// <summary>Whether the player may move an object of this kind.</summary>
    public static bool IsSwappable(int kind) => Trait.Swappable.Has(kind);

    internal static bool CanSwap(Cell start, Cell end)
    {
        if (start.Piece == null || !IsSwappable(start.Piece.Kind()))
            return false;
        if (end.Piece == null || !IsSwappable(end.Piece.Kind()))
            return false;
        var areNeighbours = Math.Abs(start.Row - end.Row) + Math.Abs(start.Column - end.Column) == 1;
        // A lesson switches off the cells that are not part of its step.
        return areNeighbours && end.Tile.Get<HitArea>() is { Enabled: true };
    }

    private void SwapUnlessBlocked(Cell start, Cell end)
    {
        var board = Board.Instance!;
        if (board.Sticks.FindStick(start, end) is { } stick)
        {
            RefuseAtStick(start, stick);
            return;
        }

        HintFinder.PauseHints();
        StartRoutine(board.SwapPieces(start, end));
    }

    /// <summary>
    /// A stick lies between the two cells. The sweet shakes, and a stick that nothing can break sparkles.
    /// </summary>
    private static void RefuseAtStick(Cell start, Stick stick)
    {
        Shake(start.Piece!);
        if (stick.IsBreakable || stick.Object == null)
            return;
        var beforeStick = stick.Object.Position - new Vector3(0, 0, 0.001f);
        ParticleSpawner.ParticlePool.Spawn("sparkel", position: beforeStick);
    }

    private static void Shake(SceneObject piece) =>
        Tween.ShakePosition(
            piece,
            new TweenArgs
            {
                Y = 0.1f,
                Ease = Ease.Linear,
                Time = 0.3f,
            }
        );
}
