using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Spiders jump to another cell every few moves, and spin webs over those that they leave (Spiders.Webs.cs). Two hits
/// beat one. Some stand on the board as the level begins, others come down from above (Spiders.FromAbove.cs). They are
/// creatures, as bugs are, and share the rules in Creatures.cs; Spiders.Behaviour.cs says what they do in another way.
/// </summary>
public sealed partial class Spiders : ThingOnBoard
{
    /// <summary>The level of the lesson about spiders.</summary>
    private const int LessonLevel = 81;

    /// <summary>Before every fourth of its jumps a spider laughs.</summary>
    private const int JumpsToLaugh = 4;

    /// <summary>Moves between two jumps. With 0, spiders never jump.</summary>
    private int spiderInterval;

    /// <summary>Columns into which spiders jump. An empty list is all of them.</summary>
    private List<int> spiderColumns = [];

    internal readonly List<SceneObject> SpidersOnBoard = [];

    private int spidersBeatenInMove;

    /// <summary>The spiders that jump next begin with a laugh.</summary>
    internal bool ShouldSpiderLaugh { get; private set; }

    internal void Read(LevelDocument level)
    {
        ReadSpidersFromAbove(level);
        spiderInterval = level.Int("spiderBugMove", spiderInterval);
        spiderColumns = level.Ints("spiderMoveColumn", spiderColumns);
    }

    /// <summary>At the end of a move: points for the spiders that it has beaten. Several count for more.</summary>
    internal void Score()
    {
        const int perSpider = 5000;
        var beaten = spidersBeatenInMove;
        spidersBeatenInMove = 0;
        if (beaten > 0)
            AddPoints(beaten == 1 ? perSpider : perSpider * (beaten + 1));
    }

    // ---- Jumps ----

    /// <summary>After a move: spiders whose interval has run out jump, each to a cell of its own.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (!IsUndecided || spiderInterval == 0)
            yield break;
        var freeCells = Board.Creatures.Targets();
        var lesson = JumpOfLesson();
        var spiders = lesson?.Spiders ?? CountMove();
        var targets = PreferColumns(lesson?.Targets ?? freeCells, spiders.Count);
        if (spiders.Count == 0 || targets.Count < spiders.Count)
            yield break;
        ShuffleList(spiders);
        ShuffleList(targets);

        // No spider jumps to where the web of another one may come.
        HashSet<Cell?> taken = [.. spiders.SelectMany(cell => new[] { cell.Right, cell.Down, cell.DownRight })];
        var secondsOfJumps = ShouldSpiderLaugh ? 2.5f : 1.4f;
        foreach (var cell in spiders)
        {
            var target = targets.Find(target => !taken.Contains(target));
            if (target is null)
                continue;
            taken.Add(target);
            StartRoutine(Board.Creatures.JumpTo(cell, target));
        }

        yield return Wait.Seconds(secondsOfJumps);
        Board.Creatures.EndJumps();
        yield return StartRoutine(Settle());
    }

    /// <summary>In the second step of their lesson, the spider of the text jumps where the text says.</summary>
    private (List<Cell> Spiders, List<Cell> Targets)? JumpOfLesson()
    {
        var isLesson = UserProfile.CurrentLevel == LessonLevel && Board.LessonStepNumber == 2;
        if (!isLesson)
            return null;
        var (start, end) = (Grid[2, 3], Grid[2, 5]);
        if (!HoldsKind(start, PieceKind.Creature))
            return null;
        ShouldSpiderLaugh = true;
        return ([start], [end]);
    }

    /// <summary>
    /// The cells in columns that the level wants. If there are fewer than needed, any others come after them. A cell
    /// may be there twice then, and one of the spiders stays where it is.
    /// </summary>
    private List<Cell> PreferColumns(List<Cell> targets, int needed)
    {
        var anyColumn = spiderColumns.Count == 0;
        var preferred = targets.FindAll(cell => anyColumn || spiderColumns.Contains(cell.Column));
        var missing = Math.Max(needed - preferred.Count, 0);
        return [.. preferred, .. targets.Take(missing)];
    }

    /// <summary>Each spider counts the moves that it has seen.</summary>
    /// <returns>The cells of those that jump after this one.</returns>
    private List<Cell> CountMove()
    {
        List<Cell> due = [];
        foreach (var cell in Grid)
        {
            // Under snow they don't count.
            if (cell.Code == CellCode.Snow || !HoldsKind(cell, PieceKind.Creature))
                continue;
            var creature = cell.Piece!;
            if (creature.CountOf(Creatures.CreatureType) != Creatures.SpiderBug)
                continue;

            var moves = (creature.CountOf(Creatures.Countdown) ?? 0) + 1;
            creature.SetCount(Creatures.Countdown, moves);
            if (moves % (JumpsToLaugh * spiderInterval) == 0)
                ShouldSpiderLaugh = true;
            if (moves % spiderInterval == 0)
                due.Add(cell);
        }

        return due;
    }

    private static void LetJump(SceneObject spider, Cell to, float depth)
    {
        spider.GetOrAdd<SpiderJump>().StartAnimation(to.Tile, depth);
        spider.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        spider.DoScale(1, 0.5f).SetDelay(0.5f).SetEase(Ease.InCirc);
    }

    internal void StopLaughing() => ShouldSpiderLaugh = false;
}
