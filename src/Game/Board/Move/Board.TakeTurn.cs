using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board's own turn after each move of the player's: creatures and things act, one after the other, and the move is
/// counted.
/// </summary>
/// <remarks>
/// Their order is a rule of the game, which levels are made for: each finds the board as those before it have left it.
/// So nothing changes its place here. A new thing that acts by itself gets its line at the end of
/// <see cref="ActAfterCount"/>, or of <see cref="ActBeforeCount"/> if it may still win the level with the last move.
/// </remarks>
public partial class Board
{
    private IEnumerator<Wait> RunBoardTurn(bool countMove)
    {
        yield return StartRoutine(ShowBossHealing());

        // A rocket box takes one hit in the player's move, and one more in the board's own turn.
        yield return StartRoutine(RocketBoxes.PaintReady());
        RocketBoxes.AllowNextHits();
        if (countMove && !IsWinFinal)
            yield return StartRoutine(TakeTurn());
        yield return StartRoutine(PaintLateRocketBoxes());
        RocketBoxes.AllowNextHits();

        if (IsGameOver && !IsWon)
            yield return StartRoutine(RecheckObjectives());
    }

    /// <summary>Worms that the player has freed in this move have given the boss some health.</summary>
    private IEnumerator<Wait> ShowBossHealing()
    {
        if (!BossHealing.ShouldShowGain)
            yield break;
        // A level that this move has won doesn't wait for the boss.
        CheckForWin();
        if (IsUndecided)
            yield return StartRoutine(BossHealing.ShowGain());
    }

    /// <summary>What has fallen since the boxes painted last may have made others ready.</summary>
    private IEnumerator<Wait> PaintLateRocketBoxes()
    {
        do
        {
            yield return StartRoutine(RocketBoxes.PaintReady());
            yield return StartRoutine(LeavingIceBags.WaitUntilGone());
        } while (!IsWon && RocketBoxes.HasReadyBoxes);
    }

    /// <summary>
    /// What was cleared after the last move may still fly to its goal or the boss, and meet the last goal.
    /// </summary>
    private IEnumerator<Wait> RecheckObjectives()
    {
        yield return StartRoutine(PendingFlights.WaitUntilLanded());
        if (!IsWon && Goals.AreObjectivesMet())
            Winning.Declare(lockOrientation: false);
    }

    private IEnumerator<Wait> TakeTurn()
    {
        // Creatures that move may leave gaps that nobody notes.
        Unsettled.RequestFullFall();
        CheckForWin();
        if (!IsWon)
            yield return StartRoutine(ActBeforeCount());
        Score.AddBonuses();
        yield return StartRoutine(MoveCounter.CountMove());
        yield return StartRoutine(ActAfterCount());
        yield return StartRoutine(AddCreatures());
        yield return StartRoutine(Conveyors.RunAfterMove());

        PrepareNextTurn();
    }

    private void PrepareNextTurn()
    {
        FromTopQueue.QueueForNextMove();
        Creatures.EndRecovery();
        GhostArrivals.DecideNextGhost();
        // Praise is for many refills in one move. The next move counts its own.
        Praise.PraiseMove();
        Cascade.ResetRefills();
    }

    /// <summary>What these bring about still belongs to the move, even if it is the last one.</summary>
    private IEnumerator<Wait> ActBeforeCount()
    {
        Cages.CloseDoors();
        Ovens.ToggleDoors();
        yield return StartRoutine(JellyMonsterEscape.TryEscape());
        yield return StartRoutine(JellyMonsterSteps.Move());
        yield return StartRoutine(CandyBagExits.RemoveBagsAtExits());
        yield return StartRoutine(CandyBagSteps.Move());
    }

    private IEnumerator<Wait> ActAfterCount()
    {
        TimerBombs.CountDown();
        SpreadJams.Spread();
        Creatures.Recover();
        yield return StartRoutine(BugSteps.Move());
        yield return StartRoutine(SnowThaw.ThawOneLayer());
        yield return StartRoutine(Frogs.Move());
        yield return StartRoutine(CounterSteps.CountDown());
        yield return StartRoutine(IceCreamMachines.FillCups());
        yield return StartRoutine(BossSnowballs.TakeTurn());
        yield return StartRoutine(Spiders.Move());
    }

    /// <summary>New creatures come onto the board. Then all settles that has changed in this turn.</summary>
    private IEnumerator<Wait> AddCreatures()
    {
        yield return StartRoutine(SpiderArrivals.TryAddSpider());
        yield return StartRoutine(JellyMonsterArrivals.TryAddMonsters());
        if (Unsettled.CellsToMatch.Count == 0)
            yield break;
        yield return StartRoutine(Clearing.Run());
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }
}
