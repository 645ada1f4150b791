using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets the boss throw snowballs, which freeze rows and columns. His level has a schedule of moves after which he
/// throws. One move ahead he takes aim, so that the player is warned.
/// </summary>
public sealed partial class BossSnowballs : PartOfBoard
{
    /// <summary>What a throw freezes, as levels write it. One for a small yeti freezes nothing.</summary>
    private const int BothWays = 0,
        Across = 1,
        Down = 2,
        SmallYeti = 3;

    /// <summary>He has not decided yet what the next throw will freeze.</summary>
    private const int NoAttack = -1;

    /// <summary>
    /// Moves after which he throws, the next one first. The last entry is an interval: with 3, 5, 4 he throws after the
    /// third and the fifth move, and then after each that 4 divides.
    /// </summary>
    private List<int> attackSchedule = [];

    /// <summary>What his throws may freeze, and how often each comes, in percent.</summary>
    private List<int> attackModes = [];

    private List<float> attackChances = [];

    /// <summary>What the next throw freezes.</summary>
    private int attackMode = NoAttack;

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
        if (attackModes.Contains(SmallYeti))
            Board.Boss.ReadSmallYetis(level, count: attackChances[0]);
        LevelDocument.Complete(attackChances);
    }

    // ---- After each move ----

    /// <summary>
    /// He throws if it is time to, and takes aim if it will be after the next move. While he is stunned he does
    /// neither.
    /// </summary>
    /// <param name="hasHealed">The player has just seen a worm heal him: that is enough for one move.</param>
    internal IEnumerator<Wait> TakeTurn(bool hasHealed) =>
        Board.Boss.IsStunned ? TakeStunnedTurn(hasHealed) : TakeUsualTurn(hasHealed);

    private IEnumerator<Wait> TakeStunnedTurn(bool hasHealed)
    {
        if (!Board.Boss.CanHitBoss)
            yield break;
        Board.Boss.PassStunnedMove();
        // A worm of an earlier move may have reached him only now. Then he throws in spite of the stun.
        var hasLateWorm = Board.Boss.IsHealedInMove && !hasHealed;
        if (!hasLateWorm)
            yield break;
        yield return Wait.Seconds(1);
        var target = DrawTarget();
        if (IsUndecided)
            yield return StartRoutine(Attack(target));
    }

    private IEnumerator<Wait> TakeUsualTurn(bool hasHealed)
    {
        if (!Board.Boss.CanHitBoss || attackSchedule.Count == 0)
            yield break;
        var hasNoThrows = attackSchedule[0] == 0;
        if (hasNoThrows && !Board.Boss.IsHealedInMove)
            yield break;
        if (!IsThrowDue(MovesMade))
        {
            TakeAim();
            yield break;
        }

        if (hasHealed)
            yield break;
        yield return Wait.Seconds(1);
        var target = DrawTarget();
        var isStunnedMeanwhile = Board.Boss.IsHitHard;
        if (isStunnedMeanwhile || !CanThrow)
            yield break;
        if (attackMode == NoAttack)
            attackMode = PickAttack();
        yield return StartRoutine(Attack(target));
        if (attackSchedule.Count > 1)
            attackSchedule.RemoveAt(0);
        TakeAim();
    }

    private bool CanThrow => IsUndecided && Board.Boss.IsHere;

    /// <summary>A throw that he missed while stunned comes late.</summary>
    private bool IsThrowDue(int move) =>
        attackSchedule.Count > 1 ? attackSchedule[0] <= move : IsDue(attackSchedule[0], move);

    private void TakeAim()
    {
        if (!CanThrow || !IsThrowDue(MovesMade + 1))
            return;
        attackMode = PickAttack();
        var boss = Boss.BossFigure;
        if (boss != null)
            boss.PlayTakingAim();
    }

    private int PickAttack() =>
        attackChances.Count == 0
            ? Chance.Range(BothWays, SmallYeti)
            : PickWeighted(attackModes, attackChances, elseFirst: true) ?? NoAttack;
}
