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

    /// <summary>
    /// Teleports that lead into each other make a chain. This has all cells that an object passes in each chain, from
    /// the highest of the first column to the lowest of the last.
    /// </summary>
    internal List<List<Cell>> ChainPaths { get; } = [];

    /// <summary>Only the teleports of the chain at the same index: entry, exit, entry, exit.</summary>
    internal List<List<Cell>> Chains { get; } = [];

    /// <summary>
    /// Whether a place in a list of teleports is that of an exit. Each entry is followed by its exit, so exits have the
    /// odd places.
    /// </summary>
    private static bool IsExitAt(int place) => place % 2 == 1;

    /// <summary>An object on the board falls from a cell to another one of the same chain.</summary>
    /// <param name="exits">The teleports that it comes out of on its way.</param>
    internal void FallThrough(Cell startCell, Cell end, int chain, List<Cell> exits)
    {
        var falling = startCell.Piece!;
        var start = ChainPaths[chain].IndexOf(startCell);
        SendThroughTeleports(falling, start, end, chain, exits);
        end.Piece = falling;
        Gravity.VacateCell(startCell);
    }

    /// <summary>A new sweet falls in from above the first cell of a chain.</summary>
    /// <inheritdoc cref="FallThrough"/>
    internal void EnterThrough(SceneObject piece, Cell end, int chain, List<Cell> exits)
    {
        SendThroughTeleports(piece, start: 0, end, chain, exits);
        end.Piece = piece;
    }

    /// <summary>Shows the journey; started when the cells have changed already.</summary>
    /// <param name="firstEntry">The first entry, in the world.</param>
    /// <param name="times">One time for each stretch between teleports.</param>
    private IEnumerator<Wait> ShowJourney(
        SceneObject piece,
        Vector3 firstEntry,
        List<float> times,
        int chain,
        List<Cell> exits,
        Cell end
    )
    {
        ShowCount(piece, isShown: false);
        piece.LocalPosition = piece.LocalPosition with { Z = BehindSweets };
        var edge = piece.GetOrAdd<EdgeClip>();
        edge.PassRings(above: null, below: InParent(piece, firstEntry).Y);
        Tween
            .MoveTo(
                piece,
                new TweenArgs
                {
                    X = firstEntry.X,
                    Y = firstEntry.Y,
                    Time = times[0],
                }
            )
            .OnStep(edge.Clip);
        var path = ChainPaths[chain];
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
            var next = isLast
                ? end.Tile.LocalPosition with
                {
                    Z = 0,
                }
                : InParent(piece, MouthOf(EntryTo(exits[i + 1], path))) with
                {
                    Z = BehindSweets,
                };
            edge.PassRings(piece.LocalPosition.Y, isLast ? null : next.Y);
            Tween
                .MoveTo(
                    piece,
                    new TweenArgs
                    {
                        Position = next,
                        Time = times[i + 1],
                        IsLocal = true,
                    }
                )
                .OnStep(edge.Clip)
                .OnComplete(() =>
                {
                    if (isLast && end.Piece == piece)
                        edge.LeaveRings();
                });
        }

        ShowCount(piece, isShown: true);
    }

    // ---- Things that walk ----

    /// <summary>
    /// The other end of a teleport for a creature that walks up or down; null if the cell has no teleport that leads
    /// that way.
    /// </summary>
    internal Cell? TeleportFrom(Cell cell, bool goesDown)
    {
        Cell? found = null;
        foreach (var chain in Chains)
        {
            var place = chain.IndexOf(cell);
            if (place < 0)
                continue;
            // Entries lead down, exits lead back up.
            if (IsExitAt(place) == goesDown)
                continue;
            found = chain.ElementAtOrDefault(goesDown ? place + 1 : place - 1) ?? found;
        }

        return found;
    }

    /// <summary>Two objects dive into the two ends of a teleport and come out of the other.</summary>
    internal IEnumerator<Wait> SwapThrough(Cell entry, Cell exit)
    {
        var (first, second) = (entry.Piece!, exit.Piece!);
        var (firstEdge, secondEdge) = (first.GetOrAdd<EdgeClip>(), second.GetOrAdd<EdgeClip>());
        var (lower, upper) = (InParent(first, MouthOf(entry)).Y, InParent(second, MouthOf(exit)).Y);
        firstEdge.PassRings(above: null, lower);
        secondEdge.PassRings(upper, below: null);
        first.DoMoveY(MouthOf(entry).Y, 0.5f).OnStep(firstEdge.Clip);
        second.DoMoveY(MouthOf(exit).Y, 0.5f).OnStep(secondEdge.Clip);
        yield return Wait.Seconds(0.5f);
        if (first == null || second == null)
            yield break;
        (first.Position, second.Position) = (
            second.Position with
            {
                Z = first.Position.Z,
            },
            first.Position with
            {
                Z = second.Position.Z,
            }
        );
        firstEdge.PassRings(upper, below: null);
        secondEdge.PassRings(above: null, lower);
        first
            .DoMove((Vector2)new(exit.Tile.Position.X, exit.Tile.Position.Y), 0.5f)
            .OnStep(firstEdge.Clip)
            .OnComplete(firstEdge.LeaveRings);
        second
            .DoMove((Vector2)new(entry.Tile.Position.X, entry.Tile.Position.Y), 0.5f)
            .OnStep(secondEdge.Clip)
            .OnComplete(secondEdge.LeaveRings);
        (entry.Piece, exit.Piece) = (second, first);
        exit.Code = CellCode.Filled(exit.Code);
        NoteToMatch(entry);
        NoteToMatch(exit);
        yield return Wait.Seconds(0.5f);
    }

    // ---- The journey ----

    /// <param name="start">Where the journey begins, as a place in the path of the chain.</param>
    private void SendThroughTeleports(SceneObject piece, int start, Cell end, int chain, List<Cell> exits)
    {
        var path = ChainPaths[chain];
        var last = path.IndexOf(end);
        var firstEntry = EntryTo(exits[0], path);
        var times = StretchTimes(path, start, last, exits);
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        StartRoutine(ShowJourney(piece, MouthOf(firstEntry), times, chain, exits, end));
        end.Code = CellCode.Filled(end.Code);
        StartRoutine(Board.PlusCells.FollowFall(piece, end));
    }

    /// <summary>The entry that leads to an exit: the cell before it on the path.</summary>
    private static Cell EntryTo(Cell exit, List<Cell> path) => path[path.IndexOf(exit) - 1];

    /// <summary>
    /// Shares out the time of one fall: a stretch with more cells takes longer. An exit belongs to the stretch that it
    /// begins.
    /// </summary>
    private static List<float> StretchTimes(List<Cell> path, int start, int last, List<Cell> exits)
    {
        List<int> lengths = [0];
        for (var i = start; i <= last; i++)
        {
            if (exits.Contains(path[i]))
                lengths.Add(0);
            lengths[^1]++;
        }

        return lengths.ConvertAll(length => (Board.MoveTime - TeleportHaste) * length / (last - start));
    }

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

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    internal bool IsTeleportEntry(Cell cell)
    {
        foreach (var chain in Chains)
            for (var i = 0; i < chain.Count; i += 2)
                if (chain[i] == cell)
                    return true;
        return false;
    }

    /// <summary>The exits of a chain that something passes on its way from one place of the chain to another.</summary>
    internal List<Cell> ExitsBetween(int chain, int from, int to)
    {
        List<Cell> passed = [];
        var path = ChainPaths[chain];
        var teleports = Chains[chain];
        for (var i = from + 1; i <= to; i++)
            if (IsExitAt(teleports.IndexOf(path[i])))
                passed.Add(path[i]);
        return passed;
    }
}
