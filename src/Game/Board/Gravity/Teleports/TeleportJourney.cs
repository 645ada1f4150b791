using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how a sweet falls through teleports: it slides into each entry, out of the exit and on, all within the time of
/// one fall. On the grid it is at its last cell from the beginning.
/// </summary>
/// <remarks>
/// A chain of two teleports:
/// <code>
///   start      exit       exit
///     |         |          |
///   entry     entry       end
/// </code>
/// </remarks>
public sealed class TeleportJourney : BoardPart
{
    /// <summary>Depth on the way: what goes into an entry passes behind the sweet below it.</summary>
    private const float BehindSweets = 0.05f;

    /// <summary>
    /// Seconds for the way from the first cell to the last, half as many as a plain fall takes. Coming out of the last
    /// exit takes up to as long again.
    /// </summary>
    private const float JourneyTime = Board.MoveTime / 2;

    internal IEnumerator<Wait> Show(SceneObject piece, Cell start, Cell end, TeleportChain chain)
    {
        var cellsInAll = CellsBetween(start, end);
        piece.LocalPosition = piece.LocalPosition with { Z = BehindSweets };

        // The sweet falls from cell to cell, and vanishes in the entry before each exit.
        var from = start;
        foreach (var exit in chain.ExitsBetween(start, end))
        {
            var time = TimeFor(CellsBetween(from, exit));
            FallIntoEntry(piece, chain.EntryTo(exit), comesOutOfExit: from != start, time);
            yield return Wait.Seconds(time);
            if (piece == null)
                yield break;

            // With the next fall it leaves the rings, too (PieceMotion).
            var isMovedOnByOthers = end.Piece != piece;
            if (isMovedOnByOthers)
                yield break;

            piece.Position = Teleports.MouthOf(exit) with { Z = piece.Position.Z };
            from = exit;
        }

        // The exit counts as a cell of the last part. It may be the end itself, and still takes a moment to come out
        // of.
        FallToEnd(piece, end, TimeFor(CellsBetween(from, end) + 1));

        int CellsBetween(Cell upper, Cell lower) => chain.Path.IndexOf(lower) - chain.Path.IndexOf(upper);

        float TimeFor(int cells) => JourneyTime * cells / cellsInAll;
    }

    /// <summary>The sweet is seen only down to the entry, and not above the exit that it has come out of.</summary>
    private static void FallIntoEntry(SceneObject piece, Cell entry, bool comesOutOfExit, float time)
    {
        var edge = piece.GetOrAdd<EdgeClip>();
        var place = InParent(piece, Teleports.MouthOf(entry));
        edge.ShowBetweenRings(above: comesOutOfExit ? piece.LocalPosition.Y : null, below: place.Y);
        var fall = new TweenArgs
        {
            X = place.X,
            Y = place.Y,
            Time = time,
            IsLocal = true,
        };
        Tween.MoveTo(piece, fall).OnStep(edge.Clip);
    }

    private static void FallToEnd(SceneObject piece, Cell end, float time)
    {
        var edge = piece.GetOrAdd<EdgeClip>();
        edge.ShowBetweenRings(above: piece.LocalPosition.Y, below: null);
        var fall = new TweenArgs
        {
            Position = end.Tile.LocalPosition with { Z = 0 },
            Time = time,
            IsLocal = true,
        };
        Tween.MoveTo(piece, fall).OnStep(edge.Clip).OnComplete(Land);

        void Land()
        {
            if (end.Piece == piece)
                edge.LeaveRings();
        }
    }

    /// <summary>A place in the world, in the coordinates of the piece's own place.</summary>
    internal static Vector3 InParent(SceneObject piece, Vector3 world) =>
        piece.Parent == null ? world : piece.Parent!.ToLocal(world);
}
