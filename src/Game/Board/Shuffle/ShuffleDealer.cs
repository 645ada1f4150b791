using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets all sweets fly to the middle of the board, and deals them to their new cells.</summary>
public sealed class ShuffleDealer : BoardPart
{
    /// <summary>How fast sweets fly to the middle of the board.</summary>
    private const float GatheringSpeed = 7;

    /// <summary>How many frames the gathering lasts at least.</summary>
    private const int GatheringFrames = 78;

    /// <summary>Cells that are filled in one frame.</summary>
    private const int DealtInAFrame = 5;

    /// <param name="first">These set out together. The others follow, one in each frame.</param>
    internal IEnumerator<Wait> Gather(List<SceneObject> first, List<SceneObject> others)
    {
        var centre = (Grid[0, 0].Tile.LocalPosition + Grid.Last.Tile.LocalPosition) / 2;
        foreach (var piece in first)
            FlyTo(piece, centre);
        for (var i = 0; i < Math.Max(others.Count, GatheringFrames); i++)
        {
            if (i < others.Count)
                FlyTo(others[i], centre);
            yield return Wait.Frame;
        }
    }

    private static void FlyTo(SceneObject? piece, Vector3 place)
    {
        if (piece == null)
            return;
        Tween.MoveTo(
            piece,
            new TweenArgs
            {
                Position = place,
                Ease = Ease.Linear,
                Speed = GatheringSpeed,
                IsLocal = true,
            }
        );
    }

    internal IEnumerator<Wait> Deal(ShufflePlan plan)
    {
        foreach (var (cell, piece) in plan.MoveCells.Zip(plan.MovePieces))
        {
            DealTo(cell, piece);
            yield return Wait.Frame;
        }

        foreach (var (number, cell) in plan.OtherCells.Index())
        {
            if (TakePieceFor(cell, plan.OtherPieces) is { } piece)
                DealTo(cell, piece);
            // The first one is dealt alone.
            if (number % DealtInAFrame == 0)
                yield return Wait.Frame;
        }
    }

    private void DealTo(Cell cell, SceneObject piece)
    {
        Board.PieceMotion.JumpTo(piece, cell, Board.MoveTime);
        cell.Piece = piece;
        QueueMatchCheck(cell);
    }

    /// <summary>
    /// Takes the first sweet that makes no line on the cell, or else the first one; null when all are dealt.
    /// </summary>
    internal static SceneObject? TakePieceFor(Cell cell, List<SceneObject> piecesLeft)
    {
        if (piecesLeft.Count == 0)
            return null;
        var chosen = piecesLeft.FindIndex(piece => !MakesLine(cell, piece.Name));
        if (chosen < 0)
            chosen = 0;
        var piece = piecesLeft[chosen];
        piecesLeft.RemoveAt(chosen);
        return piece;
    }

    /// <summary>Whether a sweet of this name would stand in a line of three there.</summary>
    private static bool MakesLine(Cell cell, string name) =>
        CountAlike(cell, name, Offset.Up) + CountAlike(cell, name, Offset.Down) >= 2
        || CountAlike(cell, name, Offset.Left) + CountAlike(cell, name, Offset.Right) >= 2;

    /// <summary>How many sweets of a name follow each other beside the cell.</summary>
    private static int CountAlike(Cell cell, string name, Offset direction)
    {
        var count = 0;
        for (var next = direction.From(cell); next is not null && IsNamed(next, name); next = direction.From(next))
            count++;
        return count;
    }

    private static bool IsNamed(Cell cell, string name) =>
        CellCode.IsMatchable(cell.Code) && cell.Piece != null && cell.Piece.Name == name;
}
