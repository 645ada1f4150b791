using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets the boss throw snowballs, which freeze rows and columns. His level has a schedule of moves after which he
/// throws. One move ahead he takes aim, so that the player is warned.
/// </summary>
public sealed class BossSnowballs : PartOfBoard
{
    /// <summary>The lesson about the boss speaks of this cell, so his snowball has to hit it.</summary>
    private const int LessonRow = 6,
        LessonColumn = 4;

    /// <summary>
    /// Moves after which he throws, the next one first. The last entry is an interval: with 3, 5, 4 he throws after the
    /// third and the fifth move, and then after each that 4 divides.
    /// </summary>
    private List<int> attackSchedule = [];

    /// <summary>What his throws may freeze (<see cref="SnowballAttack"/>).</summary>
    private List<int> attackModes = [];

    /// <summary>For each of <see cref="attackModes"/> how often it comes, in percent.</summary>
    private List<float> attackChances = [];

    /// <summary>What the next throw freezes. He decides that when he takes aim.</summary>
    private int nextAttack = SnowballAttack.None;

    private bool CanThrow => IsUndecided && Board.Boss.IsSeen;

    // ---- From the level ----

    /// <summary>Called only for levels that have a boss.</summary>
    internal void ReadSchedule(LevelDocument level) => attackSchedule = level.Ints("BossAttackInterval2");

    internal void ReadAttacks(LevelDocument level)
    {
        var name = level.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        if (!level.Has(name))
            return;
        attackModes = level.Ints(name);
        attackChances = level.Numbers(name + "Prob");
        // The first percentage is also the number of small yetis.
        if (attackModes.Contains(SnowballAttack.SmallYeti))
            Board.UnusedBossValues.ReadSmallYetis(level, count: attackChances[0]);
        Shares.Complete(attackChances);
    }

    // ---- After each move ----

    /// <summary>
    /// He throws if it is time to, and takes aim if it will be after the next move. While he is stunned he does
    /// neither.
    /// </summary>
    /// <param name="hasHealed">The player has just seen a worm heal him: that is enough for one move.</param>
    internal IEnumerator<Wait> TakeTurn(bool hasHealed) =>
        Board.BossStun.IsStunned ? TakeStunnedTurn(hasHealed) : TakeUsualTurn(hasHealed);

    private IEnumerator<Wait> TakeStunnedTurn(bool hasHealed)
    {
        if (!Board.Boss.CanBeHit)
            yield break;
        Board.BossStun.PassStunnedMove();
        // A worm of an earlier move may have reached him only now. Then he throws in spite of the stun.
        var hasLateWorm = Board.BossHealing.HasHealed && !hasHealed;
        if (!hasLateWorm)
            yield break;
        yield return Wait.Seconds(1);
        var target = DrawTarget();
        if (IsUndecided)
            yield return StartRoutine(Attack(target));
    }

    private IEnumerator<Wait> TakeUsualTurn(bool hasHealed)
    {
        if (!Board.Boss.CanBeHit || attackSchedule.Count == 0)
            yield break;
        var hasNoThrows = attackSchedule[0] == 0;
        if (hasNoThrows && !Board.BossHealing.HasHealed)
            yield break;
        if (!IsThrowDue(MovesMade))
        {
            TakeAimIfDue();
            yield break;
        }

        if (hasHealed)
            yield break;
        yield return Wait.Seconds(1);
        var target = DrawTarget();
        var isStunnedMeanwhile = Board.BossStun.IsHitHard;
        if (isStunnedMeanwhile || !CanThrow)
            yield break;
        if (nextAttack == SnowballAttack.None)
            nextAttack = PickAttack();
        yield return StartRoutine(Attack(target));
        if (attackSchedule.Count > 1)
            attackSchedule.RemoveAt(0);
        TakeAimIfDue();
    }

    /// <summary>A throw that he missed while stunned comes late.</summary>
    private bool IsThrowDue(int move) =>
        attackSchedule.Count > 1 ? attackSchedule[0] <= move : MoveIntervals.IsDue(attackSchedule[0], move);

    private void TakeAimIfDue()
    {
        if (!CanThrow || !IsThrowDue(MovesMade + 1))
            return;
        nextAttack = PickAttack();
        var boss = Boss.Figure;
        if (boss != null)
            boss.PlayTakingAim();
    }

    private int PickAttack() =>
        attackChances.Count == 0
            ? Chance.Range(SnowballAttack.BothWays, SnowballAttack.SmallYeti)
            : Choice.Pick(attackModes, attackChances, elseFirst: true) ?? SnowballAttack.None;

    // ---- Throwing ----

    private Cell? DrawTarget() => Board.SnowballTargets.Draw(forSmallYeti: nextAttack == SnowballAttack.SmallYeti);

    /// <param name="target">Null if there is nothing left to aim at.</param>
    private IEnumerator<Wait> Attack(Cell? target)
    {
        var attack = nextAttack;
        nextAttack = SnowballAttack.None;
        var boss = Boss.Figure;
        if (target is null || boss == null)
            yield break;

        if (Board.LessonCourse.AsksToAct(LessonCourse.BossStage))
            target = Grid.CellAt(LessonRow, LessonColumn) ?? target;
        boss.PlayShot();
        yield return StartRoutine(Board.SnowballThrow.Throw(boss, target, attack));
    }
}
