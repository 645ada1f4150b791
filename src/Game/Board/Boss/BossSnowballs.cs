using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the boss throw snowballs, which freeze rows and columns. One move ahead he takes aim, so that the player is
/// warned. <see cref="ThrowSchedule"/> says after which moves he throws.
/// </summary>
public sealed class BossSnowballs : BoardPart
{
    private SnowballTargets SnowballTargets => field ??= Create<SnowballTargets>();

    /// <summary>If a lesson makes him act (<see cref="LessonActor"/>), his snowball hits this cell.</summary>
    private const int LessonRow = 6,
        LessonColumn = 4;

    /// <summary>He waits so many seconds after the player's move before he throws.</summary>
    private const float PauseBeforeThrow = 1;

    /// <summary>What his throws may freeze, in the numbers of <see cref="SnowballAttack"/>.</summary>
    private List<Choice> attacks = [];

    /// <summary>What the next throw freezes. He decides that when he takes aim.</summary>
    private SnowballAttack nextAttack = SnowballAttack.None;

    private bool CanThrow => IsUndecided && Board.BossFigure.IsVisible;

    internal void ReadAttacks(LevelDocument level)
    {
        var name = level.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        attacks = Choice.Read(level, name);
    }

    // ---- After each move ----

    private enum Reaction
    {
        Rest,

        /// <summary>He does not throw yet. If he will after the next move, he takes aim.</summary>
        Prepare,

        /// <summary>He throws because his schedule says so.</summary>
        Throw,

        /// <summary>A worm has woken him from his stun. He throws at once, whatever his schedule says.</summary>
        ThrowAwakened,
    }

    internal IEnumerator<Wait> TakeTurn()
    {
        if (!Board.Boss.CanBeHit)
            yield break;

        // Before his stun is updated: it keeps him from throwing after this move, even if it ends now.
        var reaction = ChooseReaction();
        Board.BossStun.UpdateAfterMove();
        switch (reaction)
        {
            case Reaction.Prepare:
                AimIfScheduled();
                break;
            case Reaction.Throw:
                yield return StartRoutine(ThrowAsPlanned());
                break;
            case Reaction.ThrowAwakened:
                yield return StartRoutine(ThrowAfterWaking());
                break;
        }
    }

    private Reaction ChooseReaction()
    {
        var isHealed = Board.BossHealing.IsHealedInMove;
        // If the move has shown how a worm healed him, he does not throw after it.
        var isHealingShown = Board.BossHealing.IsGainShown;

        if (Board.BossStun.IsStunned)
        {
            // Only a worm that is freed in the board's own turn wakes him.
            var isAwakened = isHealed && !isHealingShown;
            return isAwakened ? Reaction.ThrowAwakened : Reaction.Rest;
        }

        // A list such as 0, 4 lets him throw only after a worm has healed him. No level of the game has one.
        var schedule = Board.ThrowSchedule;
        var hasThrowsNow = schedule.HasRegularThrows || (isHealed && !schedule.IsEmpty);
        if (!hasThrowsNow)
            return Reaction.Rest;
        if (!schedule.IsDue(MovesMade))
            return Reaction.Prepare;
        return isHealingShown ? Reaction.Rest : Reaction.Throw;
    }

    // ---- Two ways to throw ----

    /// <summary>Unless he had taken aim before he was stunned, his snowball freezes nothing.</summary>
    private IEnumerator<Wait> ThrowAfterWaking()
    {
        yield return Wait.Seconds(PauseBeforeThrow);
        var target = PickTarget();
        if (IsUndecided)
            yield return StartRoutine(Throw(target));
    }

    private IEnumerator<Wait> ThrowAsPlanned()
    {
        yield return Wait.Seconds(PauseBeforeThrow);
        var target = PickTarget();

        // A sweet that was still flying at him may have stunned or beaten him meanwhile.
        if (Board.BossStun.IsStunnedInMove || !CanThrow)
            yield break;

        if (nextAttack == SnowballAttack.None)
            nextAttack = PickAttack();
        yield return StartRoutine(Throw(target));
        Board.ThrowSchedule.Advance();
        AimIfScheduled();
    }

    /// <summary>He takes aim if he will throw after the next move.</summary>
    private void AimIfScheduled()
    {
        if (!CanThrow || !Board.ThrowSchedule.IsDue(MovesMade + 1))
            return;
        nextAttack = PickAttack();
        var boss = BossFigure.Animations;
        if (boss != null)
            boss.PlayTakingAim();
    }

    /// <summary>A level that names no attacks has those that freeze something, each as often as the others.</summary>
    private SnowballAttack PickAttack()
    {
        if (attacks.Count == 0)
            return Chance.Pick([SnowballAttack.RowAndColumn, SnowballAttack.Row, SnowballAttack.Column]);
        return (SnowballAttack?)Choice.Pick(attacks, firstGetsRest: true) ?? SnowballAttack.None;
    }

    // ---- The ball ----

    private Cell? PickTarget() => SnowballTargets.Pick(forSmallYeti: nextAttack == SnowballAttack.SmallYeti);

    /// <param name="target">Null if there is nothing left to aim at.</param>
    private IEnumerator<Wait> Throw(Cell? target)
    {
        var attack = nextAttack;
        nextAttack = SnowballAttack.None;
        var boss = BossFigure.Animations;
        if (target is null || boss == null)
            yield break;

        if (Board.LessonCourse.AsksToAct(LessonActor.Boss))
            target = Grid.CellAt(LessonRow, LessonColumn) ?? target;
        boss.PlayShot();
        yield return StartRoutine(Board.SnowballThrow.Throw(boss, target, attack));
    }
}
