using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// After each move, <see cref="JellyMonsters"/> go one step on: down on their legs, or up on their wings.
/// </summary>
public sealed class JellyMonsterSteps : ThingOnBoard
{
    /// <summary>
    /// Each monster goes one step on, those in front first: through a teleport, or by changing places with the next
    /// sweet.
    /// </summary>
    internal IEnumerator<Wait> Move()
    {
        // Monsters and the sweets in their way: nothing moves twice.
        HashSet<SceneObject> moved = [];
        List<SceneObject> nearSaucers = [];
        var hasWalked = false;
        foreach (var cell in Board.JellyMonsterPaths.MonstersInOrder())
        {
            if (!HoldsKind(cell, PieceKind.JellyMonster) || moved.Contains(cell.Piece!))
                continue;
            var monster = cell.Piece!;
            var goesDown = Board.JellyMonsters.IsGoingDown(monster);

            if (Board.JellyMonsterPaths.FindTeleport(cell, goesDown) is { } exit)
            {
                moved.Add(monster);
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
            }
            else if (Board.JellyMonsterPaths.FindNextCell(cell, goesDown) is { } next)
            {
                moved.UnionWith([monster, next.Piece!]);
                hasWalked = true;
                Walk(cell, next, goesDown);
                Board.JellyMonsterSaucers.WelcomeOn(next);
                if (Board.JellyMonsterSaucers.IsNear(next, goesDown))
                    nearSaucers.Add(monster);
            }
        }

        if (moved.Count > 0)
            yield return StartRoutine(EndSteps(hasWalked, nearSaucers));
    }

    /// <param name="hasWalked">At least one monster has walked or flown. The others took a teleport.</param>
    /// <param name="nearSaucers">Monsters that look forward to their escape.</param>
    private IEnumerator<Wait> EndSteps(bool hasWalked, List<SceneObject> nearSaucers)
    {
        yield return Wait.Seconds(0.2f);
        if (hasWalked)
        {
            StartClip(BoardClips.Instance.JellyMonsterMove);
            yield return Wait.Seconds(0.3f);
        }

        Board.JellyMonsters.LetLaugh(nearSaucers);
        // What matches now would be taken before it has arrived.
        var hasMatches = Board.Unsettled.CellsToMatch.Any(cell => MatchFinder.FindMatches(cell).Count > 0);
        if (hasMatches)
            yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Settle());
    }

    /// <summary>The monster on a cell and the sweet on the next one change places.</summary>
    private void Walk(Cell cell, Cell next, bool goesDown)
    {
        var (monster, other) = (cell.Piece!, next.Piece!);
        monster.Position -= new Vector3(0, 0, 0.1f);
        var (time, delay) = goesDown ? (0.3f, 0.5f) : (0.4f, 0.3f);
        if (goesDown)
            Board.JellyMonsters.Animate(monster, JellyMonsterFigure.Walk);
        GlidePiece(monster, next, time, delay);
        GlidePiece(other, cell, time, delay);
        (cell.Piece, next.Piece) = (other, monster);
        foreach (var changed in (Cell[])[cell, next])
        {
            StartRoutine(PlaceOnCell(changed));
            NoteToMatch(changed);
        }
    }

    /// <summary>A piece that was stopped on its way stands on its cell in the end.</summary>
    private IEnumerator<Wait> PlaceOnCell(Cell cell)
    {
        yield return Wait.Seconds(0.9f);
        if (cell.Piece != null && !Tween.IsMoving(cell.Piece))
            cell.Piece.Position = cell.Tile.Position with { Z = cell.Piece.Position.Z };
    }
}
