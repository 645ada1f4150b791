using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how a sweet falls through teleports: it slides into each entry, out of the exit and on, all within the time of
/// one fall. On the grid it is at its last cell from the beginning.
/// </summary>
public sealed class TeleportJourney : PartOfBoard
{
    /// <summary>Depth on the way: what goes into an entry passes behind the sweet below it.</summary>
    private const float BehindSweets = 0.05f;

    /// <summary>Seconds by which a fall through teleports is shorter.</summary>
    private const float TeleportHaste = 0.1f;

    /// <summary>A part of the way that the sweet is seen to fall.</summary>
    /// <param name="Exit">Where it comes out; null for the first part.</param>
    /// <param name="Entry">Where it vanishes; null for the last part.</param>
    private readonly record struct Stretch(Cell? Exit, Cell? Entry, float Time);

    internal IEnumerator<Wait> Show(SceneObject piece, Cell start, Cell end, TeleportChain chain)
    {
        ShowCount(piece, isShown: false);
        piece.LocalPosition = piece.LocalPosition with { Z = BehindSweets };
        foreach (var (exit, entry, time) in StretchesOf(chain, start, end))
        {
            if (piece == null)
                yield break;
            // Something else has moved it on meanwhile, and shows that.
            if (exit is not null && end.Piece != piece)
                break;

            if (exit is not null)
                piece.Position = Teleports.MouthOf(exit) with { Z = piece.Position.Z };
            if (entry is null)
            {
                ShowArrival(piece, end, time);
                break;
            }

            if (exit is null)
                ShowWayToFirstEntry(piece, Teleports.MouthOf(entry), time);
            else
                ShowWayToNextEntry(piece, Teleports.MouthOf(entry), time);
            yield return Wait.Seconds(time);
        }

        ShowCount(piece, isShown: true);
    }

    /// <summary>
    /// Shares out the time of one fall: a stretch with more cells takes longer. An exit belongs to the stretch that it
    /// begins.
    /// </summary>
    private static List<Stretch> StretchesOf(TeleportChain chain, Cell start, Cell end)
    {
        var path = chain.Path;
        var cellsInAll = path.IndexOf(end) - path.IndexOf(start);
        List<Stretch> stretches = [];
        Cell? exit = null;
        foreach (var nextExit in chain.ExitsBetween(start, end))
        {
            var cells = path.IndexOf(nextExit) - path.IndexOf(exit ?? start);
            stretches.Add(new Stretch(exit, chain.EntryTo(nextExit), TimeFor(cells)));
            exit = nextExit;
        }

        var lastCells = path.IndexOf(end) + 1 - path.IndexOf(exit ?? start);
        stretches.Add(new Stretch(exit, Entry: null, TimeFor(lastCells)));
        return stretches;

        float TimeFor(int cells) => (Board.MoveTime - TeleportHaste) * cells / cellsInAll;
    }

    private static void ShowWayToFirstEntry(SceneObject piece, Vector3 entry, float time)
    {
        var edge = piece.GetOrAdd<EdgeClip>();
        edge.PassRings(above: null, below: InParent(piece, entry).Y);
        var way = new TweenArgs
        {
            X = entry.X,
            Y = entry.Y,
            Time = time,
        };
        Tween.MoveTo(piece, way).OnStep(edge.Clip);
    }

    private static void ShowWayToNextEntry(SceneObject piece, Vector3 entry, float time)
    {
        var edge = piece.GetOrAdd<EdgeClip>();
        var place = InParent(piece, entry) with { Z = BehindSweets };
        edge.PassRings(above: piece.LocalPosition.Y, below: place.Y);
        Tween.MoveTo(piece, LocalWay(place, time)).OnStep(edge.Clip);
    }

    private static void ShowArrival(SceneObject piece, Cell end, float time)
    {
        var edge = piece.GetOrAdd<EdgeClip>();
        edge.PassRings(above: piece.LocalPosition.Y, below: null);
        Tween
            .MoveTo(piece, LocalWay(end.Tile.LocalPosition with { Z = 0 }, time))
            .OnStep(edge.Clip)
            .OnComplete(() =>
            {
                if (end.Piece == piece)
                    edge.LeaveRings();
            });
    }

    private static TweenArgs LocalWay(Vector3 place, float time) =>
        new()
        {
            Position = place,
            Time = time,
            IsLocal = true,
        };

    internal static Vector3 InParent(SceneObject piece, Vector3 world) =>
        piece.Parent == null ? world : piece.Parent!.ToLocal(world);

    /// <summary>A sweet's badge, such as "+2", is hidden on the way: it can't be cut at the rings.</summary>
    private static void ShowCount(SceneObject piece, bool isShown)
    {
        var count = piece.Find(SweetBadge.Part);
        if (count == null)
            return;
        var text = count.Get<TextView>();
        if (text != null)
            text.Enabled = isShown;
    }
}
