using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the boss throw snowballs, which freeze rows and columns. One move ahead he takes aim, so that the player is
/// warned. <see cref="ThrowSchedule"/> says after which moves he throws.
/// </summary>
public sealed class BossSnowballs : PartOfBoard
{
    private SnowballTargets SnowballTargets => field ??= Create<SnowballTargets>();

    /// <summary>The lesson about the boss speaks of this cell, so his snowball has to hit it.</summary>
    private const int LessonRow = 6,
        LessonColumn = 4;

    /// <summary>He waits so many seconds after the player's move before he throws.</summary>
    private const float PauseBeforeThrow = 1;

    /// <summary>What his throws may freeze, in the numbers of <see cref="SnowballAttack"/>.</summary>
    private List<Choice> attacks = [];

    /// <summary>What the next throw freezes. He decides that when he takes aim.</summary>
    private SnowballAttack nextAttack = SnowballAttack.None;

    private bool CanThrow => IsUndecided && Board.Boss.IsSeen;

    internal void ReadAttacks(LevelDocument level)
    {
        var name = level.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        attacks = Choice.Read(level, name);
    }

    // ---- After each move ----

    /// <param name="isHealingShown">
    /// The player has just seen a worm heal him. That is enough for one move: he does not throw as well.
    /// </param>
    internal IEnumerator<Wait> TakeTurn(bool isHealingShown)
    {
        if (!Board.Boss.CanBeHit)
            yield break;
        if (Board.BossStun.IsStunned)
            yield return StartRoutine(TakeStunnedTurn(isHealingShown));
        else if (HasThrowsNow())
            yield return StartRoutine(AimOrThrow(isHealingShown));
    }

    /// <summary>While he is stunned he does nothing, unless a worm wakes him up.</summary>
    private IEnumerator<Wait> TakeStunnedTurn(bool isHealingShown)
    {
        Board.BossStun.PassStunnedMove();
        // A worm can reach him so late that the player has not been shown yet how he heals.
        var isJustAwakened = Board.BossHealing.IsHealedInMove && !isHealingShown;
        if (isJustAwakened)
            yield return StartRoutine(ThrowAwakened());
    }

    /// <summary>Some levels let him throw only after a worm has healed him.</summary>
    private bool HasThrowsNow()
    {
        var schedule = Board.ThrowSchedule;
        return !schedule.IsEmpty && (schedule.HasRegularThrows || Board.BossHealing.IsHealedInMove);
    }

    /// <summary>He throws if it is time to, and takes aim if it will be after the next move.</summary>
    private IEnumerator<Wait> AimOrThrow(bool isHealingShown)
    {
        if (!Board.ThrowSchedule.IsDue(MovesMade))
            TakeAimIfDue();
        else if (!isHealingShown)
            yield return StartRoutine(ThrowAsPlanned());
    }

    // ---- Two ways to throw ----

    /// <summary>He throws at once, whatever his schedule says.</summary>
    private IEnumerator<Wait> ThrowAwakened()
    {
        yield return Wait.Seconds(PauseBeforeThrow);
        var target = DrawTarget();
        if (IsUndecided)
            yield return StartRoutine(Throw(target));
    }

    private IEnumerator<Wait> ThrowAsPlanned()
    {
        yield return Wait.Seconds(PauseBeforeThrow);
        var target = DrawTarget();
        // A sweet that was still flying at him may have stunned or beaten him meanwhile.
        if (Board.BossStun.IsStunnedInMove || !CanThrow)
            yield break;
        if (nextAttack == SnowballAttack.None)
            nextAttack = PickAttack();
        yield return StartRoutine(Throw(target));
        Board.ThrowSchedule.GoOn();
        TakeAimIfDue();
    }

    private void TakeAimIfDue()
    {
        if (!CanThrow || !Board.ThrowSchedule.IsDue(MovesMade + 1))
            return;
        nextAttack = PickAttack();
        var boss = Boss.Figure;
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

    private Cell? DrawTarget() => SnowballTargets.Draw(forSmallYeti: nextAttack == SnowballAttack.SmallYeti);

    /// <param name="target">Null if there is nothing left to aim at.</param>
    private IEnumerator<Wait> Throw(Cell? target)
    {
        var attack = nextAttack;
        nextAttack = SnowballAttack.None;
        var boss = Boss.Figure;
        if (target is null || boss == null)
            yield break;

        if (Board.LessonCourse.AsksToAct(LessonActor.Boss))
            target = Grid.CellAt(LessonRow, LessonColumn) ?? target;
        boss.PlayShot();
        yield return StartRoutine(Board.SnowballThrow.Throw(boss, target, attack));
    }
}
