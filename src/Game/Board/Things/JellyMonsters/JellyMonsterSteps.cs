using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// After each move, <see cref="JellyMonsters"/> go one step on: down on their legs, or up on their wings.
/// </summary>
public sealed class JellyMonsterSteps : BoardThing
{
    private JellyMonsterPaths JellyMonsterPaths => field ??= Create<JellyMonsterPaths>();

    /// <summary>The way to the next cell, on legs or on wings. Before it, the monster gets ready.</summary>
    private const float DelayToWalk = 0.5f,
        TimeToWalk = 0.3f,
        DelayToFly = 0.3f,
        TimeToFly = 0.4f;

    /// <summary>After this time every monster has arrived, also those that walk.</summary>
    private const float TimeToArrive = TimeToWalk + 0.1f + DelayToWalk;

    /// <summary>
    /// Each monster goes one step on, those in front first: through a teleport, or by changing places with the next
    /// sweet.
    /// </summary>
    internal IEnumerator<Wait> Move()
    {
        // Monsters and the sweets in their way: nothing moves twice.
        HashSet<SceneObject> moved = [];
        List<SceneObject> steppedMonsters = [];
        foreach (var cell in JellyMonsterPaths.MonstersInOrder())
        {
            if (!HoldsKind(cell, PieceKind.JellyMonster) || moved.Contains(cell.Piece!))
                continue;
            var monster = cell.Piece!;
            var goesDown = Board.JellyMonsters.IsGoingDown(monster);

            if (JellyMonsterPaths.FindTeleport(cell, goesDown) is { } exit)
            {
                moved.Add(monster);
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
            }
            else if (JellyMonsterPaths.FindNextCell(cell, goesDown) is { } next)
            {
                moved.UnionWith([monster, next.Piece!]);
                steppedMonsters.Add(monster);
                StepOn(cell, next, goesDown);
            }
        }

        if (moved.Count > 0)
            yield return StartRoutine(EndSteps(steppedMonsters));
    }

    /// <summary>The monster on a cell and the sweet on the next one change places.</summary>
    private void StepOn(Cell cell, Cell next, bool goesDown)
    {
        var (monster, other) = (cell.Piece!, next.Piece!);
        // In front of the sweet.
        monster.Position -= new Vector3(0, 0, 0.1f);
        var (time, delay) = goesDown ? (TimeToWalk, DelayToWalk) : (TimeToFly, DelayToFly);
        if (goesDown)
            Board.JellyMonsters.Animate(monster, JellyMonsterFigure.Walk);
        Board.PieceMotion.Glide(monster, next, time, delay);
        Board.PieceMotion.Glide(other, cell, time, delay);

        (cell.Piece, next.Piece) = (other, monster);
        foreach (var changed in (Cell[])[cell, next])
        {
            StartRoutine(PlaceOnCell(changed));
            QueueMatchCheck(changed);
        }

        Board.JellyMonsterSaucers.LightSaucerOn(next);
    }

    /// <param name="steppedMonsters">Monsters that have walked or flown to the next cell. Others took a
    /// teleport.</param>
    private IEnumerator<Wait> EndSteps(List<SceneObject> steppedMonsters)
    {
        const float untilStepIsHeard = 0.2f,
            untilLaugh = 0.3f,
            restOfWalk = DelayToWalk + TimeToWalk - untilStepIsHeard - untilLaugh;
        var nearSaucers = steppedMonsters.FindAll(IsNearSaucer);
        yield return Wait.Seconds(untilStepIsHeard);
        if (steppedMonsters.Count > 0)
        {
            PlaySound(BoardClips.Instance.JellyMonsterMove);
            yield return Wait.Seconds(untilLaugh);
        }

        // They look forward to their escape.
        Board.JellyMonsters.ShowLaughing(nearSaucers);

        // What matches now would be taken before it has arrived.
        var hasMatches = Board.Unsettled.CellsToMatch.Any(cell => Board.MatchFinder.FindMatches(cell).Count > 0);
        if (hasMatches)
            yield return Wait.Seconds(restOfWalk);
        yield return StartRoutine(Settle());
    }

    private bool IsNearSaucer(SceneObject monster) =>
        FindCell(monster) is { } cell
        && Board.JellyMonsterSaucers.IsNear(cell, Board.JellyMonsters.IsGoingDown(monster));

    /// <summary>A piece that was stopped on its way stands on its cell in the end.</summary>
    private IEnumerator<Wait> PlaceOnCell(Cell cell)
    {
        yield return Wait.Seconds(TimeToArrive);
        if (cell.Piece != null && !Tween.IsMoving(cell.Piece))
            cell.Piece.Position = cell.Tile.Position with { Z = cell.Piece.Position.Z };
    }
}
