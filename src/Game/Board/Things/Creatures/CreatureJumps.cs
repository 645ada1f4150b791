using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets bugs and spiders (<see cref="Creatures"/>) jump to another cell, where they take the place of a sweet. Behind
/// them they leave a surprise.
/// </summary>
public sealed class CreatureJumps : BoardThing
{
    /// <summary>Seconds from the take-off until the board may look for matches.</summary>
    internal const float HalfOfFlight = 0.5f;

    /// <summary>Where creatures may jump: cells with a plain sweet and without jelly, row by row.</summary>
    internal List<Cell> FindTargets() =>
        [.. Grid.Where(cell => cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet))];

    internal IEnumerator<Wait> Jump(Cell source, Cell target) => JumpFrom(source, FindLessonTarget(source) ?? target);

    /// <summary>
    /// A creature jumps. Some crouch first. During each wait the creature may be beaten, and then its jump ends.
    /// </summary>
    private IEnumerator<Wait> JumpFrom(Cell source, Cell target)
    {
        const float untilLanding = 0.3f,
            untilRest = 1,
            inFrontOfSweets = -0.0002f;
        var creature = source.Piece!;
        var behaviour = Creatures.BehaviourOf(creature);
        creature.LocalPosition = creature.LocalPosition with { Z = inFrontOfSweets };
        var start = creature.Position;
        var displaced = OccupyCell(source, target);

        var crouching = behaviour.Crouch(Board, creature);
        if (crouching > 0)
        {
            yield return Wait.Seconds(crouching);
            if (!IsOn(target, creature))
                yield break;
        }

        TakeOff(creature, start, source, target);
        yield return Wait.Seconds(HalfOfFlight);

        // From now on, the board may look for matches.
        QueueMatchCheck(source);
        QueueMatchCheck(target);
        yield return Wait.Seconds(untilLanding);

        // The creature comes down on the sweet.
        if (displaced != null)
            StartRoutine(RecyclePiece(displaced));
        if (!IsOn(target, creature))
            yield break;
        behaviour.ShowLanding(Board, creature);
        yield return Wait.Seconds(untilRest);
        if (IsOn(target, creature))
            behaviour.Settle(creature);
    }

    /// <param name="start">The place where it sat, before it crouched.</param>
    private void TakeOff(SceneObject creature, Vector3 start, Cell source, Cell target)
    {
        var behaviour = Creatures.BehaviourOf(creature);
        behaviour.Jump(creature, target);
        LeaveSurprise(source, creature);
        behaviour.ShowTakeOff(Board, creature, start);
        // Not before: bad bugs ask as they take off whether they should laugh.
        Board.Spiders.StopLaughing();
        AddPoints(behaviour.JumpPoints);
    }

    /// <summary>False if it has been beaten: then its object may be another sweet already.</summary>
    private static bool IsOn(Cell cell, SceneObject creature) =>
        creature != null && cell.Piece == creature && creature.IsKind(PieceKind.Creature);

    /// <summary>The creature has the new cell before it jumps, so that nothing else goes there.</summary>
    /// <returns>The sweet that was there, and still lies there until the creature lands.</returns>
    private SceneObject? OccupyCell(Cell source, Cell target)
    {
        var displaced = target.Piece;
        if (displaced != null)
            QueueFall(target);
        (source.Piece, target.Piece) = (null, source.Piece);
        return displaced;
    }

    private void LeaveSurprise(Cell source, SceneObject creature)
    {
        Board.Surprises.LeaveAfterCreature(source, Creatures.TypeOf(creature));
        if (source.Piece != null)
            GrowBehind(source.Piece);
    }

    /// <summary>What a creature leaves appears when it is on its way: before, it would cover the creature.</summary>
    private static void GrowBehind(SceneObject left)
    {
        // A new special is drawn above the darkness of a blast for half a second. Here there is no darkness.
        left.SetLayer(BoardLayer, withChildren: true);
        var size = left.LocalScale;
        left.LocalScale = new Vector3(0, 0, 1);
        left.DoScale(size, 0.3f).SetDelay(0.25f).SetEase(Ease.OutSine);
    }

    /// <summary>
    /// Where bugs jump during the lesson about good bugs. Null if that does not run now, or if the bug can't jump
    /// there.
    /// </summary>
    private Cell? FindLessonTarget(Cell start)
    {
        if (!GoodBugLesson.IsRunning(Board))
            return null;
        var cell = Grid.CellAt(GoodBugLesson.Place.Row, GoodBugLesson.Place.Column);
        return cell is null || cell == start || HoldsKind(cell, PieceKind.Creature) ? null : cell;
    }
}
