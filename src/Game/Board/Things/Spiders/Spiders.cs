using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Spiders jump to another cell every few moves, and spin webs over those that they leave (<see cref="SpiderWebs"/>).
/// Two hits beat one, in one move or in two that follow each other. Some stand on the board as the level begins, others
/// come later (<see cref="SpiderArrivals"/>). What they share with bugs stands in <see cref="Creatures"/>, what they do
/// in another way in <see cref="SpiderBehaviour"/>.
/// </summary>
public sealed class Spiders : BoardThing
{
    /// <summary>Before every fourth of its jumps a spider laughs.</summary>
    private const int JumpsToLaugh = 4;

    /// <summary>Moves between two jumps. With 0, spiders never jump.</summary>
    private int spiderInterval;

    /// <summary>Columns into which spiders jump as long as there is room. An empty list is all of them.</summary>
    private List<int> spiderColumns = [];

    internal readonly List<SceneObject> SpidersOnBoard = [];

    /// <summary>Until <see cref="AwardPoints"/> at the end of the move.</summary>
    private int spidersBeatenInMove;

    /// <summary>
    /// Spiders laugh before they jump this time. That stays due until a creature takes off. If the spiders have no room
    /// to jump, a bad bug may be the next one, and laughs in their place.
    /// </summary>
    internal bool ShouldLaugh { get; private set; }

    /// <summary>
    /// A creature has taken off. Spiders that jump with it have laughed by then. Of several bad bugs, only the first
    /// one laughs.
    /// </summary>
    internal void StopLaughing() => ShouldLaugh = false;

    internal void Read(LevelDocument level)
    {
        spiderInterval = level.GetInt("spiderBugMove", spiderInterval);
        spiderColumns = level.GetInts("spiderMoveColumn", spiderColumns);
    }

    internal void CountBeaten(SceneObject spider)
    {
        if (SpidersOnBoard.Remove(spider))
            spidersBeatenInMove++;
    }

    /// <summary>At the end of a move: points for the spiders that it has beaten. Several count for more.</summary>
    internal void AwardPoints()
    {
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        const int perSpider = 5000;
        var beaten = spidersBeatenInMove;
        spidersBeatenInMove = 0;
        if (beaten > 0)
            AddPoints(beaten == 1 ? perSpider : perSpider * (beaten + 1));
    }

    // ---- Jumps ----

    /// <summary>
    /// After a move: spiders whose interval has run out jump, each to a cell of its own. If there are fewer cells than
    /// spiders, none jumps, and all wait for their next turn.
    /// </summary>
    internal IEnumerator<Wait> Move()
    {
        const float timeToCrouchAndJump = SpiderBehaviour.CrouchTime + CreatureJumps.HalfOfFlight + 0.53f,
            timeToLaughAndJump = SpiderBehaviour.LaughTime + CreatureJumps.HalfOfFlight + 0.5f;
        if (!IsUndecided || spiderInterval == 0)
            yield break;

        List<Cell> spiders,
            targets;
        if (SpiderLesson.FindJump(Board) is { } lesson)
        {
            (spiders, targets) = lesson;
            ShouldLaugh = true;
        }
        else
        {
            spiders = CountMove();
            targets = PreferColumns(Board.CreatureJumps.FindTargets(), spiders.Count);
            ShouldLaugh |= spiders.Exists(LaughsBeforeJump);
        }

        if (spiders.Count == 0 || targets.Count < spiders.Count)
            yield break;
        var timeToJump = ShouldLaugh ? timeToLaughAndJump : timeToCrouchAndJump;
        StartJumps(spiders, targets);
        yield return Wait.Seconds(timeToJump);
        yield return StartRoutine(Settle());
    }

    private void StartJumps(List<Cell> spiders, List<Cell> targets)
    {
        ShuffleList(spiders);
        ShuffleList(targets);
        // No spider jumps to where the web of another one may come.
        HashSet<Cell?> taken = [.. spiders.SelectMany(cell => new[] { cell.Right, cell.Down, cell.DownRight })];
        foreach (var cell in spiders)
        {
            var target = targets.Find(target => !taken.Contains(target));
            if (target is null)
                continue;
            taken.Add(target);
            StartRoutine(Board.CreatureJumps.Jump(cell, target));
        }
    }

    /// <summary>
    /// The cells in columns that the level wants. If there are fewer than needed, cells of other columns come after
    /// them.
    /// </summary>
    private List<Cell> PreferColumns(List<Cell> targets, int needed)
    {
        if (spiderColumns.Count == 0)
            return targets;
        var preferred = targets.FindAll(cell => spiderColumns.Contains(cell.Column));
        var missing = Math.Max(needed - preferred.Count, 0);
        return [.. preferred, .. targets.Except(preferred).Take(missing)];
    }

    /// <summary>Each spider that no snow covers counts the moves that it has seen.</summary>
    /// <returns>The cells of the spiders that jump after this move.</returns>
    private List<Cell> CountMove()
    {
        List<Cell> due = [];
        foreach (var cell in Grid.Where(HoldsFreeSpider))
        {
            var spider = cell.Piece!;
            var moves = (spider.GetNumber(Creatures.MoveCount) ?? 0) + 1;
            spider.SetNumber(Creatures.MoveCount, moves);
            if (moves % spiderInterval == 0)
                due.Add(cell);
        }

        return due;
    }

    /// <summary>Whether a spider that is about to jump does so for the fourth time, the eighth, and so on.</summary>
    private bool LaughsBeforeJump(Cell cell)
    {
        var jumps = (cell.Piece!.GetNumber(Creatures.MoveCount) ?? 0) / spiderInterval;
        return jumps % JumpsToLaugh == 0;
    }

    private static bool HoldsFreeSpider(Cell cell) =>
        cell.Code != CellCode.Snow
        && HoldsKind(cell, PieceKind.Creature)
        && Creatures.TypeOf(cell.Piece!) == Creatures.SpiderBug;

    /// <summary>Shows the jump of one spider.</summary>
    internal static void ShowJump(SceneObject spider, Cell to, float depth)
    {
        spider.GetOrAdd<SpiderJump>().StartAnimation(to.Tile, depth);
        const float half = SpiderJump.FlightTime / 2;
        spider.DoScale(1.4f, half).SetEase(Ease.OutCirc);
        spider.DoScale(1, half).SetDelay(half).SetEase(Ease.InCirc);
    }
}
