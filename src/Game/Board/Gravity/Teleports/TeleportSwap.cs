using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Candy bags and jelly monsters walk over the board. They go through teleports, too, and change places with what is
/// there.
/// </summary>
public sealed class TeleportSwap : BoardPart
{
    /// <summary>Seconds until both have dived into the teleport, and again until they have come out.</summary>
    private const float DiveTime = 0.5f;

    private readonly record struct End(Cell Cell, bool IsEntry);

    /// <summary>Two objects dive into the two ends of a teleport, and each comes out of the other end.</summary>
    internal IEnumerator<Wait> Play(Cell entry, Cell exit)
    {
        var (entryEnd, exitEnd) = (new End(entry, IsEntry: true), new End(exit, IsEntry: false));
        var (first, second) = (entry.Piece!, exit.Piece!);
        DiveInto(entryEnd, first);
        DiveInto(exitEnd, second);
        yield return Wait.Seconds(DiveTime);
        if (first == null || second == null)
            yield break;

        var (firstPlace, secondPlace) = (first.Position, second.Position);
        first.Position = secondPlace with { Z = firstPlace.Z };
        second.Position = firstPlace with { Z = secondPlace.Z };
        ComeOutOf(exitEnd, first);
        ComeOutOf(entryEnd, second);

        (entry.Piece, exit.Piece) = (second, first);
        QueueMatchCheck(entry);
        QueueMatchCheck(exit);
        yield return Wait.Seconds(DiveTime);
    }

    private static void DiveInto(End end, SceneObject piece)
    {
        var edge = CutAtRing(end, piece);
        piece.DoMoveY(Teleports.MouthOf(end.Cell).Y, DiveTime).OnStep(edge.Clip);
    }

    private static void ComeOutOf(End end, SceneObject piece)
    {
        var edge = CutAtRing(end, piece);
        piece.DoMove(end.Cell.Tile.Position.AsVector2(), DiveTime).OnStep(edge.Clip).OnComplete(edge.LeaveRings);
    }

    /// <summary>From now on the object is seen only above the ring of an entry, or below that of an exit.</summary>
    private static EdgeClip CutAtRing(End end, SceneObject piece)
    {
        var edge = piece.GetOrAdd<EdgeClip>();
        var ring = TeleportJourney.InParent(piece, Teleports.MouthOf(end.Cell)).Y;
        if (end.IsEntry)
            edge.ShowBetweenRings(above: null, below: ring);
        else
            edge.ShowBetweenRings(above: ring, below: null);
        return edge;
    }
}
