using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The boss throws a snowball by his schedule; it freezes the row, the column, or both, through its target.
/// </summary>
public sealed partial class Boss
{
    /// <summary>What a throw freezes, as levels write it.</summary>
    private const int BothWays = 0, Across = 1, Down = 2, SmallYeti = 3, NoAttack = -1;

    private List<int> frozenRows = [], frozenColumns = [], smallYetiIntervals = [];
    private List<Cell> targets = [];
    internal List<SceneObject> SmallYetis = [];
    private int smallYetiCount, attackMode = NoAttack;
    private float smallYetiDamage;

    internal bool HasFrozenLines => frozenRows.Count + frozenColumns.Count > 0;

    internal void ReadAttacks(LevelDocument level)
    {
        const int usualInterval = 5;
        var name = level.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        if (!level.Has(name)) return;
        attackModes = level.Ints(name);
        attackChances = level.Numbers(name + "Prob");
        if (attackModes.Contains(SmallYeti))
        {
            if (level.Has("smallYetiMoveCount"))
            {
                // The first percentage is also the number of yetis.
                var yetis = attackChances[0];
                var intervals = level.Texts("smallYetiMoveCount");
                smallYetiCount = (int)yetis;
                for (var i = 0; i < yetis; i++)
                    smallYetiIntervals.Add(i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : usualInterval);
            }

            if (level.Has("yetiHealthToReduce")) smallYetiDamage = level.Number("yetiHealthToReduce");
        }

        LevelDocument.Complete(attackChances);
    }

    /// <param name="thaw">Says whether a line is still frozen.</param>
    internal void ThawLines(Func<IEnumerable<Cell>, bool> thaw)
    {
        frozenRows.RemoveAll(row => !thaw(Grid.Rows[row]));
        frozenColumns.RemoveAll(column => !thaw(Grid.Column(column)));
    }

    /// <summary>A stunned boss neither throws nor takes aim.</summary>
    internal IEnumerator<Wait> TakeTurn(bool hasHealed)
    {
        if (!IsUndecided || !Board.Goals.IsOpen(Objective.BossHealth)) yield break;
        if (damageInMove >= StunningDamage || stunnedMove >= 1)
        {
            var moves = LevelScreen.Instance!.MovesLeft;
            if (damageInMove >= StunningDamage) stunnedMove = moves;
            if (moves == stunnedMove - 1) stunnedMove = 0;
            if (!isHealed || hasHealed) yield break;
            yield return Wait.Seconds(1);
            FindTargets();
            if (IsUndecided) yield return StartRoutine(Throw());
            yield break;
        }

        if (attackSchedule.Count == 0 || (attackSchedule[0] == 0 && !isHealed)) yield break;
        if (!IsThrowDue(MovesMade)) TakeAim();
        if (!IsThrowDue(MovesMade) || hasHealed) yield break;

        yield return Wait.Seconds(1);
        FindTargets();
        if (damageInMove >= StunningDamage || !IsUndecided || !IsHere) yield break;
        if (attackMode == NoAttack) attackMode = PickAttack();
        yield return StartRoutine(Throw());
        if (attackSchedule.Count > 1) attackSchedule.RemoveAt(0);
        TakeAim();
    }

    /// <summary>The entries of a schedule are moves, but the last one is an interval. A throw that he missed while stunned comes late.</summary>
    private bool IsThrowDue(int move) => attackSchedule.Count > 1 ? attackSchedule[0] <= move : IsDue(attackSchedule[0], move);

    /// <summary>One move ahead the player sees what is coming.</summary>
    private void TakeAim()
    {
        if (!IsUndecided || !IsHere || !IsThrowDue(MovesMade + 1)) return;
        attackMode = PickAttack();
        var boss = BossFigure;
        if (boss != null) boss.PlayTakingAim();
    }

    private int PickAttack() => attackChances.Count == 0
        ? Chance.Range(BothWays, SmallYeti)
        : PickWeighted(attackModes, attackChances, elseFirst: true) ?? NoAttack;

    private void FindTargets()
    {
        var cells = Grid.ToList();
        targets = attackMode == SmallYeti
            ? cells.FindAll(cell => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain && HoldsKind(cell, PieceKind.Sweet))
            : cells.FindAll(cell => cell.Code > CellCode.HoleWithoutFrame && SnowOnBoard.On(cell) == null
                && !frozenRows.Contains(cell.Row) && !frozenColumns.Contains(cell.Column));
        if (targets.Count == 0)
            targets = cells.FindAll(cell => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain
                && cell.Piece != null && cell.Piece.Kind() is PieceKind.StripeUp or PieceKind.StripeSide or PieceKind.Wrapper or PieceKind.WrapperPlus
                && !frozenColumns.Contains(cell.Column));
        ShuffleList(targets);
    }

    /// <summary>
    /// The whole throw, until the board rests again. The end of the move waits for it: nobody swaps sweets under a
    /// flying snowball.
    /// </summary>
    private IEnumerator<Wait> Throw()
    {
        var boss = BossFigure;
        // With every line frozen there is nothing left to aim at.
        if (targets is not [var target, ..] || boss == null)
        {
            attackMode = NoAttack;
            yield break;
        }

        // His lesson speaks of this cell.
        if (Board.ActsForLesson(BossStage) && Grid.Rows.ElementAtOrDefault(6)?.ElementAtOrDefault(4) is { } shown) target = shown;
        boss.PlayShot();
        yield return StartRoutine(boss.ThrowSnowball(target));
    }

    internal IEnumerator<Wait> FreezeLines(Cell cell)
    {
        var boss = BossAnimations.Instance;
        if (boss != null) boss.PlaySound(boss.SnowballHitSound);
        List<Cell> frozen = [];
        if (attackMode is BothWays or Across)
        {
            frozenRows.Add(cell.Row);
            FreezeLine(Grid.Rows[cell.Row], frozen, PlayCentre with { Y = cell.Tile.Position.Y, Z = -1 }, angle: 0);
        }

        if (attackMode is BothWays or Down)
        {
            frozenColumns.Add(cell.Column);
            FreezeLine(Grid.Column(cell.Column), frozen, PlayCentre with { X = cell.Tile.Position.X, Z = -1 }, angle: 90);
        }

        yield return Wait.Seconds(0.45f);
        Board.SnowOnBoard.Freeze(frozen);
        attackMode = NoAttack;
    }

    private static void FreezeLine(IEnumerable<Cell> line, List<Cell> frozen, Vector3 middle, float angle)
    {
        foreach (var cell in line)
        {
            if (cell.Code <= CellCode.HoleWithoutFrame || !frozen.AddOnce(cell)) continue;
            ParticleSpawner.ParticlePool.Spawn("freeze", position: cell.Tile.Position with { Z = -7 });
        }

        ParticleSpawner.ParticlePool.Spawn("yeti_ice_stripe", position: middle, angle: angle);
        var boss = BossAnimations.Instance;
        if (boss != null) boss.PlaySound(boss.SnowballSpreadingSound);
    }
}
