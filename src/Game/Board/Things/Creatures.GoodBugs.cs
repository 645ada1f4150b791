/*
 * Gives good bugs their look, their reactions to hits and their way off the board, and wakes those
 * about to jump. The shared creature code calls the behaviour through the Behaviours table, while
 * the count of freed bugs and the interval live in the board's Creatures. Waking and sleeping both
 * depend on the countdown stored on each piece, which must be lowered or reloaded before they read
 * it.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Good bugs sleep, wake up one move before they jump, and leave gifts where they sat. Levels ask for them: two hits
/// set one free.
/// </summary>
public sealed partial class Creatures
{
    /// <summary>
    /// CountBeaten raises this at the second hit; the order in Row reaches it, and its text, by
    /// reference.
    /// </summary>
    private int goodBugCount;
    private TextView? goodBugText;

    /// <summary>Moves from one jump to the next; 0 if good bugs never jump.</summary>
    private int goodBugInterval;

    private sealed class GoodBugBehaviour : CreatureBehaviour
    {
        private const string Glow = "Angle/parent/bug_glow_red";

        internal override string Mark => ",bugP";

        internal override string SmallFigure => "Positive_bug_small";

        internal override int Interval(Board board) => board.Creatures.goodBugInterval;

        internal override void Dress(Board board, SceneObject creature, bool fromEgg)
        {
            var look = Board.Dress(
                creature,
                "GamePlay/GamePlay/objects/Positve_area/Positive_bug",
                "Angle",
                new Vector3(0, 0, -2)
            );
            if (look == null)
                return;
            // The egg part is needed only by a bug that hatches; for others it is removed, not
            // just hidden.
            if (fromEgg)
                look.ShowPart("angel egg break", true);
            else
                look.RemovePart("angel egg break");
            // The countdown then starts at 1, so the bug jumps with the next move and must not
            // begin asleep.
            if (board.Creatures.goodBugInterval == 1)
                board.StartRoutine(WakeUp(look));
        }

        internal override void Hurt(Board board, SceneObject creature, Cell cell) => creature.ShowPart(Glow, true);

        internal override void Recover(Board board, SceneObject creature) => creature.ShowPart(Glow, false);

        internal override void CountBeaten(Board board, SceneObject creature) => board.Creatures.goodBugCount++;

        internal override IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell)
        {
            var (place, columns) = (figure.Position, board.Grid.ColumnCount);
            var half = columns / 2;
            // Bugs fly across the middle to the far side. With 9 columns, half is 4: column 3 goes
            // right, column 5 left, and column 4 by chance. With 8 columns, column 4 goes right.
            var goesRight = cell.Column != half ? cell.Column < half : columns % 2 == 0 || Chance.Range(0, 2) == 0;
            // The first point is relative to the start, 3 above it; in the second, X and Y are
            // absolute.
            figure
                .DoPath([place + new Vector3(0, 3, 0), new Vector3(goesRight ? 10 : -10, 10, place.Z)], 4)
                .SetEase(Ease.OutSine)
                .OnComplete(() => board.Creatures.RemoveFigure(figure));
            yield break;
        }

        internal override void ShowTakeOff(Board board, SceneObject creature, Vector3 place) =>
            ParticleSpawner.ParticlePool.Spawn("angel move", position: place with { Z = -3 });

        internal override void Settle(SceneObject creature)
        {
            // One that jumps again with the next move stays awake.
            if (creature.CountOf(Countdown) != 1)
                Trigger(creature.Find("Angle"), "parent", "sleep");
        }
    }

    private static IEnumerator<Wait> WakeUp(SceneObject figure)
    {
        yield return Wait.Seconds(0.5f);
        Trigger(figure, "parent", "wakeup");
    }

    /// <summary>Those that jump with the next move.</summary>
    private void WakeGoodBugs()
    {
        if (goodBugInterval == 0)
            return;
        // Bad bugs use the same countdown, hence the check of the type. With an interval of 3, a
        // bug wakes when its count has gone from 3 to 1.
        foreach (var bug in CreaturesOnBoard)
            if (bug != null && bug.CountOf(Countdown) == 1 && bug.CountOf(CreatureType) == GoodBug)
                Trigger(bug.Find("Angle"), "parent", "wakeup");
    }
}
