using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// The boss throws a snowball by his schedule; it freezes the row, the column, or both, through its target.
/// </summary>
public sealed partial class Boss
{
    /// <summary>What a throw freezes, as levels write it.</summary>
    private const int BothWays = 0, Across = 1, Down = 2, SmallYeti = 3, NoAttack = -1;

    private List<int> freezedRow = [], freezedCol = [], smallYetiMoveIntervalList = [];
    private List<BlockManager> freezedBlocks = [], validBlockList = [];
    internal List<SceneObject> smallYetiContainer = [];
    private int smallYetiCounter, YetiAttackMode = NoAttack;
    private float yetiHealthToReduce;

    internal bool HasFrozenLines => freezedRow.Count + freezedCol.Count > 0;

    internal void ReadAttacks(LevelDocument level)
    {
        const int usualInterval = 5;
        var name = level.Has("boss2AttacksList") ? "boss2AttacksList" : "bossAttacksList";
        if (!level.Has(name)) return;
        bossAttacksList = level.Ints(name);
        bossAttacksListProb = level.Numbers(name + "Prob");
        if (bossAttacksList.Contains(SmallYeti))
        {
            if (level.Has("smallYetiMoveCount"))
            {
                // The first percentage is also the number of yetis.
                var yetis = bossAttacksListProb[0];
                var intervals = level.Texts("smallYetiMoveCount");
                smallYetiCounter = (int)yetis;
                for (var i = 0; i < yetis; i++)
                    smallYetiMoveIntervalList.Add(i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : usualInterval);
            }

            if (level.Has("yetiHealthToReduce")) yetiHealthToReduce = level.Number("yetiHealthToReduce");
        }

        LevelDocument.Complete(bossAttacksListProb);
    }

    /// <param name="thaw">Says whether a line is still frozen.</param>
    internal void ThawLines(Func<IEnumerable<BlockManager>, bool> thaw)
    {
        freezedRow.RemoveAll(row => !thaw(Grid.Rows[row]));
        freezedCol.RemoveAll(column => !thaw(Grid.Column(column)));
    }

    /// <summary>A stunned boss neither throws nor takes aim.</summary>
    internal IEnumerator<Wait> CheckForYeti(bool moleAttacked)
    {
        if (!IsUndecided || !Board.Goals.IsOpen(Objective.BossHealth)) yield break;
        if (TotalReducedMoleHealth >= StunningDamage || stunnedMove >= 1)
        {
            var moves = GamePlayUI.instance!.moveCount;
            if (TotalReducedMoleHealth >= StunningDamage) stunnedMove = moves;
            if (moves == stunnedMove - 1) stunnedMove = 0;
            if (!isWarmHit || moleAttacked) yield break;
            yield return Wait.Seconds(1);
            SelectBlockForYetiAttack();
            if (IsUndecided) yield return StartRoutine(Throw());
            yield break;
        }

        if (bossAttackInterval.Count == 0 || (bossAttackInterval[0] == 0 && !isWarmHit)) yield break;
        if (!IsThrowDue(MovesMade)) TakeAim();
        if (!IsThrowDue(MovesMade) || moleAttacked) yield break;

        yield return Wait.Seconds(1);
        SelectBlockForYetiAttack();
        if (TotalReducedMoleHealth >= StunningDamage || !IsUndecided || !IsHere) yield break;
        if (YetiAttackMode == NoAttack) YetiAttackMode = PickAttack();
        yield return StartRoutine(Throw());
        if (bossAttackInterval.Count > 1) bossAttackInterval.RemoveAt(0);
        TakeAim();
    }

    /// <summary>The entries of a schedule are moves, but the last one is an interval. A throw that he missed while stunned comes late.</summary>
    private bool IsThrowDue(int move) => bossAttackInterval.Count > 1 ? bossAttackInterval[0] <= move : IsDue(bossAttackInterval[0], move);

    /// <summary>One move ahead the player sees what is coming.</summary>
    private void TakeAim()
    {
        if (!IsUndecided || !IsHere || !IsThrowDue(MovesMade + 1)) return;
        YetiAttackMode = PickAttack();
        var boss = BossFigure;
        if (boss != null) boss.OnGunReadyAnimation();
    }

    private int PickAttack() => bossAttacksListProb.Count == 0
        ? Chance.Range(BothWays, SmallYeti)
        : PickWeighted(bossAttacksList, bossAttacksListProb, elseFirst: true) ?? NoAttack;

    private void SelectBlockForYetiAttack()
    {
        var cells = Grid.ToList();
        validBlockList = YetiAttackMode == SmallYeti
            ? cells.FindAll(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.Plain && HoldsKind(cell, ObjectKind.Candy))
            : cells.FindAll(cell => cell._BlockType > CellCode.HoleWithoutFrame && SnowOnBoard.On(cell) == null
                && !freezedRow.Contains(cell._RowID) && !freezedCol.Contains(cell._ColumnID));
        if (validBlockList.Count == 0)
            validBlockList = cells.FindAll(cell => cell._BlockType is >= CellCode.StrongJelly and <= CellCode.Plain
                && cell._Candy != null && cell._Candy.Kind() is ObjectKind.StripeUp or ObjectKind.StripeSide or ObjectKind.Wrapper or ObjectKind.WrapperPlus
                && !freezedCol.Contains(cell._ColumnID));
        ShuffleGenericList(validBlockList);
    }

    /// <summary>
    /// The whole throw, until the board rests again. The end of the move waits for it: nobody swaps sweets under a
    /// flying snowball.
    /// </summary>
    private IEnumerator<Wait> Throw()
    {
        var boss = BossFigure;
        // With every line frozen there is nothing left to aim at.
        if (validBlockList is not [var target, ..] || boss == null)
        {
            YetiAttackMode = NoAttack;
            yield break;
        }

        // His lesson speaks of this cell.
        if (Board.helpYetiStage == ShownStage && Grid.Rows.ElementAtOrDefault(6)?.ElementAtOrDefault(4) is { } shown) target = shown;
        boss.OnGunFireAnimationNew();
        yield return StartRoutine(boss.yetiobjectThrowAnim1(target));
    }

    internal IEnumerator<Wait> YetiFreeze(BlockManager blk)
    {
        var boss = BossAnimationController.instance;
        if (boss != null) boss.playAudioOneShot(boss.SnowBallHittingOnBoardSound);
        List<BlockManager> frozen = [];
        if (YetiAttackMode is BothWays or Across)
        {
            freezedRow.Add(blk._RowID);
            FreezeLine(Grid.Rows[blk._RowID], frozen, PlayCentre with { Y = blk._Block.Position.Y, Z = -1 }, angle: 0);
        }

        if (YetiAttackMode is BothWays or Down)
        {
            freezedCol.Add(blk._ColumnID);
            FreezeLine(Grid.Column(blk._ColumnID), frozen, PlayCentre with { X = blk._Block.Position.X, Z = -1 }, angle: 90);
        }

        yield return Wait.Seconds(0.45f);
        Board.SnowOnBoard.generateFreezeSnow(frozen);
        YetiAttackMode = NoAttack;
    }

    private static void FreezeLine(IEnumerable<BlockManager> line, List<BlockManager> frozen, Vector3 middle, float angle)
    {
        foreach (var cell in line)
        {
            if (cell._BlockType <= CellCode.HoleWithoutFrame || !frozen.AddOnce(cell)) continue;
            ParticleSpawner.ParticlePool.Spawn("freeze", position: cell._Block.Position with { Z = -7 });
        }

        ParticleSpawner.ParticlePool.Spawn("yeti_ice_stripe", position: middle, angle: angle);
        var boss = BossAnimationController.instance;
        if (boss != null) boss.playAudioOneShot(boss.SnowballSpreadingSound);
    }
}
