using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// When the boss throws a snowball, and where. His level has a schedule of moves after which he throws. One move ahead
/// he takes aim, so that the player is warned.
/// </summary>
public sealed partial class Boss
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

    // Small yetis would stand on cells. Levels may ask for some, but this edition of the game has none.

    internal List<SceneObject> SmallYetis = [];
    private int smallYetiCount;
    private List<int> smallYetiIntervals = [];
    private float smallYetiDamage;

    // ---- From the level ----

    internal void ReadAttacks(LevelDocument level)
    {
        var name = level.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        if (!level.Has(name))
            return;
        attackModes = level.Ints(name);
        attackChances = level.Numbers(name + "Prob");
        if (attackModes.Contains(SmallYeti))
            ReadSmallYetis(level);
        LevelDocument.Complete(attackChances);
    }

    private void ReadSmallYetis(LevelDocument level)
    {
        const int usualInterval = 5;
        if (level.Has("smallYetiMoveCount"))
        {
            // The first percentage is also the number of yetis.
            var yetis = attackChances[0];
            var intervals = level.Texts("smallYetiMoveCount");
            smallYetiCount = (int)yetis;
            for (var i = 0; i < yetis; i++)
                smallYetiIntervals.Add(
                    i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : usualInterval
                );
        }

        if (level.Has("yetiHealthToReduce"))
            smallYetiDamage = level.Number("yetiHealthToReduce");
    }

    // ---- After each move ----

    /// <summary>
    /// He throws if it is time to, and takes aim if it will be after the next move. While he is stunned he does
    /// neither.
    /// </summary>
    /// <param name="hasHealed">The player has just seen a worm heal him: that is enough for one move.</param>
    internal IEnumerator<Wait> TakeTurn(bool hasHealed) =>
        IsStunned ? TakeStunnedTurn(hasHealed) : TakeUsualTurn(hasHealed);

    private IEnumerator<Wait> TakeStunnedTurn(bool hasHealed)
    {
        if (!CanHitBoss)
            yield break;
        PassStunnedMove();
        // A worm of an earlier move may have reached him only now. Then he throws in spite of the stun.
        var hasLateWorm = isHealed && !hasHealed;
        if (!hasLateWorm)
            yield break;
        yield return Wait.Seconds(1);
        var targets = FindTargets();
        if (IsUndecided)
            yield return StartRoutine(Throw(targets));
    }

    private IEnumerator<Wait> TakeUsualTurn(bool hasHealed)
    {
        if (!CanHitBoss)
            yield break;
        // A schedule that begins with 0 has no throws.
        if (attackSchedule.Count == 0 || (attackSchedule[0] == 0 && !isHealed))
            yield break;
        if (!IsThrowDue(MovesMade))
        {
            TakeAim();
            yield break;
        }

        if (hasHealed)
            yield break;
        yield return Wait.Seconds(1);
        var targets = FindTargets();
        // A late hit may have stunned or beaten him meanwhile.
        if (IsHitHard || !IsUndecided || !IsHere)
            yield break;
        if (attackMode == NoAttack)
            attackMode = PickAttack();
        yield return StartRoutine(Throw(targets));
        if (attackSchedule.Count > 1)
            attackSchedule.RemoveAt(0);
        TakeAim();
    }

    /// <summary>A throw that he missed while stunned comes late.</summary>
    private bool IsThrowDue(int move) =>
        attackSchedule.Count > 1 ? attackSchedule[0] <= move : IsDue(attackSchedule[0], move);

    private void TakeAim()
    {
        if (!IsUndecided || !IsHere || !IsThrowDue(MovesMade + 1))
            return;
        attackMode = PickAttack();
        var boss = BossFigure;
        if (boss != null)
            boss.PlayTakingAim();
    }

    private int PickAttack() =>
        attackChances.Count == 0
            ? Chance.Range(BothWays, SmallYeti)
            : PickWeighted(attackModes, attackChances, elseFirst: true) ?? NoAttack;

    // ---- The target ----

    /// <summary>The cells that he may hit now, in any order: those without snow, or else the specials.</summary>
    private List<Cell> FindTargets()
    {
        var cells = Grid.ToList();
        var targets =
            attackMode == SmallYeti
                ? cells.FindAll(cell => IsFilled(cell) && HoldsKind(cell, PieceKind.Sweet))
                : cells.FindAll(IsWithoutSnow);
        if (targets.Count == 0)
            targets = cells.FindAll(cell => HoldsSpecial(cell) && !frozenColumns.Contains(cell.Column));
        ShuffleList(targets);
        return targets;

        bool IsWithoutSnow(Cell cell) =>
            cell.Code > CellCode.HoleWithoutFrame
            && SnowOnBoard.On(cell) == null
            && !frozenRows.Contains(cell.Row)
            && !frozenColumns.Contains(cell.Column);

        static bool HoldsSpecial(Cell cell) =>
            IsFilled(cell)
            && cell.Piece != null
            && cell.Piece.Kind()
                is PieceKind.StripeUp
                    or PieceKind.StripeSide
                    or PieceKind.Wrapper
                    or PieceKind.WrapperPlus;
    }

    /// <summary>
    /// Nobody uses these targets: each throw looks for its own. But their order takes random numbers from the board.
    /// Without that, a level would go on in another way after a worm, and recorded play would no longer fit.
    /// </summary>
    private void DrawUnusedTargets()
    {
        var free = Grid.Where(cell => !Board.Holds(Board.Worms.WormCells, cell)).ToList();
        var targets = free.FindAll(cell =>
            cell.Code >= CellCode.Jelly && Board.Holds(Board.HiddenObjects.BearCells, cell)
        );
        if (targets.Count == 0)
            targets = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet));
        if (targets.Count == 0)
            targets = free.FindAll(IsFilled);
        ShuffleList(targets);
    }

    private static bool IsFilled(Cell cell) => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain;
}
