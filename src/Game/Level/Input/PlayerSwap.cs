using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Swaps two sweets for the player, or shows why they cannot be swapped.</summary>
public static class PlayerSwap
{
    public static void TrySwap(Cell? start, Cell? end)
    {
        if (start is null || end is null || !start.IsPlayable || !end.IsPlayable)
            return;
        // As a level opens, its sweets could be moved before they have popped up.
        if (!IsVisible(start) || !IsVisible(end))
            return;

        // A cup can't be moved, and shows so.
        if (start.Piece != null && start.Piece.IsKind(PieceKind.IceCreamCup))
            Shake(start.Piece);
        else if (CanSwap(start, end))
            SwapUnlessBlocked(start, end);
    }

    private static bool IsVisible(Cell cell) => cell.Piece == null || cell.Piece.LocalScale.X > 0;

    /// <summary>Whether the player may move what lies on a cell.</summary>
    public static bool IsMovable(Cell cell) => cell.Piece != null && Trait.Swappable.Has(cell.Piece.Kind());

    internal static bool CanSwap(Cell start, Cell end)
    {
        if (!IsMovable(start) || !IsMovable(end))
            return false;
        var areNeighbours = Math.Abs(start.Row - end.Row) + Math.Abs(start.Column - end.Column) == 1;
        // A lesson switches off the cells that are not part of its step. The first one is on, or no touch had found it.
        return areNeighbours && end.Tile.Get<HitArea>() is { Enabled: true };
    }

    private static void SwapUnlessBlocked(Cell start, Cell end)
    {
        var board = Board.Instance!;
        if (board.Sticks.FindStick(start, end) is { } stick)
        {
            RefuseAtStick(start, stick);
            return;
        }

        HintFinder.PauseHints();
        BoardInput.Instance!.StartRoutine(board.SwapPieces(start, end));
    }

    /// <summary>
    /// A stick lies between the two cells. The sweet shakes, and a stick that nothing can break sparkles.
    /// </summary>
    private static void RefuseAtStick(Cell start, Stick stick)
    {
        Shake(start.Piece!);
        if (stick.IsBreakable || stick.Object == null)
            return;
        const float inFront = 0.001f;
        var beforeStick = stick.Object.Position - new System.Numerics.Vector3(0, 0, inFront);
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
