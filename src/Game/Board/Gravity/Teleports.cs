using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What falls into the entry of a teleport comes out of its exit. The grid changes at once; then the object is seen to
/// slide into each entry, out of the exit and on, all within the time of one fall.
/// </summary>
public sealed partial class Teleports : PartOfBoard
{
    /// <summary>The part of a teleport's template behind which things vanish.</summary>
    private const string TeleportMouth = "teleport/mask";

    /// <summary>Depth on the way: what goes into an entry passes behind the sweet below it.</summary>
    private const float BehindSweets = 0.05f;

    /// <summary>Seconds by which a fall through teleports is shorter.</summary>
    private const float TeleportHaste = 0.1f;

    internal List<TeleportChain> Chains { get; } = [];

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    internal bool IsTeleportEntry(Cell cell) => Chains.Exists(chain => chain.HasEntry(cell));

    /// <summary>An object on the board falls from a cell to another one of the same chain.</summary>
    internal void FallThrough(Cell start, Cell end, TeleportChain chain)
    {
        var falling = start.Piece!;
        SendThroughTeleports(falling, start, end, chain);
        end.Piece = falling;
        Gravity.VacateCell(start);
    }

    /// <summary>A new sweet falls in from above the first cell of a chain.</summary>
    internal void EnterThrough(SceneObject piece, Cell end, TeleportChain chain)
    {
        SendThroughTeleports(piece, chain.Path[0], end, chain);
        end.Piece = piece;
    }

    private void SendThroughTeleports(SceneObject piece, Cell start, Cell end, TeleportChain chain)
    {
        var exits = chain.ExitsBetween(start, end);
        var times = StretchTimes(chain.Path, start, end, exits);
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        StartRoutine(ShowJourney(piece, chain, exits, times, end));
        end.Code = CellCode.Filled(end.Code);
        StartRoutine(Board.PlusCells.FollowFall(piece, end));
    }

    /// <summary>
    /// Shares out the time of one fall among the stretches between teleports: one with more cells takes longer. An exit
    /// belongs to the stretch that it begins.
    /// </summary>
    private static List<float> StretchTimes(List<Cell> path, Cell start, Cell end, List<Cell> exits)
    {
        var (first, last) = (path.IndexOf(start), path.IndexOf(end));
        List<int> lengths = [0];
        for (var i = first; i <= last; i++)
        {
            if (exits.Contains(path[i]))
                lengths.Add(0);
            lengths[^1]++;
        }

        return lengths.ConvertAll(length => (Board.MoveTime - TeleportHaste) * length / (last - first));
    }

    /// <summary>Shows the journey of a sweet that belongs to its last cell from the beginning.</summary>
    /// <param name="times">One for each stretch between teleports.</param>
    private IEnumerator<Wait> ShowJourney(
        SceneObject piece,
        TeleportChain chain,
        List<Cell> exits,
        List<float> times,
        Cell end
    )
    {
        ShowCount(piece, isShown: false);
        piece.LocalPosition = piece.LocalPosition with { Z = BehindSweets };
        ShowWayToFirstEntry(piece, MouthOf(chain.EntryTo(exits[0])), times[0]);
        for (var i = 0; i < exits.Count; i++)
        {
            yield return Wait.Seconds(times[i]);
            if (piece == null)
                yield break;
            // Something else has moved it on meanwhile, and shows that.
            if (end.Piece != piece)
                break;
            piece.Position = MouthOf(exits[i]) with { Z = piece.Position.Z };
            var isLast = i + 1 == exits.Count;
            if (isLast)
                ShowArrival(piece, end, times[i + 1]);
            else
                ShowWayToNextEntry(piece, MouthOf(chain.EntryTo(exits[i + 1])), times[i + 1]);
        }

        ShowCount(piece, isShown: true);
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

    /// <summary>Where things vanish and come out.</summary>
    internal static Vector3 MouthOf(Cell teleport)
    {
        var mouth = teleport.Tile.Find(TeleportMouth);
        return mouth == null ? teleport.Tile.Position : mouth.Position;
    }

    private static Vector3 InParent(SceneObject piece, Vector3 world) =>
        piece.Parent == null ? world : piece.Parent!.ToLocal(world);

    /// <summary>A sweet's badge, such as "+2", is hidden on the way: it can't be cut at the rings.</summary>
    private static void ShowCount(SceneObject piece, bool isShown)
    {
        var count = piece.Find(CountBadge);
        if (count == null)
            return;
        var text = count.Get<TextView>();
        if (text != null)
            text.Enabled = isShown;
    }
}
