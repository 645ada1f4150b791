using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board's own turn after each move of the player's: creatures and things act, one after the other, and the move is
/// counted. Their order is a rule of the game: each finds the board as those before it have left it. A new thing that
/// acts by itself gets its line here.
/// </summary>
public partial class Board
{
    /// <summary>
    /// The boss heals, rocket boxes paint, and creatures take their turn. Any of it may still win a level.
    /// </summary>
    private IEnumerator<Wait> LetBoardAct(bool countMove)
    {
        var hasBossHealed = false;
        if (BossHealing.IsGainDue)
        {
            // A level that this move has won doesn't wait for the boss.
            NoteWin();
            hasBossHealed = IsUndecided;
            if (hasBossHealed)
                yield return StartRoutine(BossHealing.ShowGain());
        }

        // A rocket box takes one hit in the player's move, and one more in the board's own turn.
        yield return StartRoutine(RocketBoxes.PaintReady());
        RocketBoxes.AllowNextHits();
        if (countMove && !IsWinSettled)
            yield return StartRoutine(TakeTurn(hasBossHealed));
        yield return StartRoutine(LetLateRocketBoxesPaint());
        RocketBoxes.AllowNextHits();
        if (IsGameOver && !IsWon)
            yield return StartRoutine(RecheckObjectives());
    }

    /// <summary>What has fallen since the boxes painted last may have made others ready.</summary>
    private IEnumerator<Wait> LetLateRocketBoxesPaint()
    {
        do
        {
            yield return StartRoutine(RocketBoxes.PaintReady());
            yield return StartRoutine(LeavingIceBags.WaitUntilGone());
        } while (!IsWon && RocketBoxes.AreReady);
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

    /// <param name="hasBossHealed">The player has just seen the boss heal: he does nothing else then.</param>
    private IEnumerator<Wait> TakeTurn(bool hasBossHealed)
    {
        Unsettled.ExpectGaps();
        NoteWin();
        if (!IsWon)
            yield return StartRoutine(ActBeforeCount());
        Score.AddBonuses();
        yield return StartRoutine(MoveCounter.Count());
        yield return StartRoutine(ActAfterCount(hasBossHealed));
        yield return StartRoutine(LetCreaturesArrive());
        yield return StartRoutine(Conveyors.RunAfterMove());

        FromTopQueue.PlanNextMove();
        Creatures.ForgetHits();
        GhostArrivals.DecideNextGhost();
        Praise.PraiseMove();
        Cascade.ResetRefills();
    }

    /// <summary>What these bring about still belongs to the move, even if it is the last one.</summary>
    private IEnumerator<Wait> ActBeforeCount()
    {
        Cages.ShutDoors();
        Ovens.MoveDoors();
        yield return StartRoutine(JellyMonsterEscape.LetOneEscape());
        yield return StartRoutine(JellyMonsterSteps.Move());
        yield return StartRoutine(CandyBagExits.LetBagsLeave());
        yield return StartRoutine(CandyBagSteps.Move());
    }

    private IEnumerator<Wait> ActAfterCount(bool hasBossHealed)
    {
        TimerBombs.CountDown();
        SpreadJams.Spread();
        Creatures.Recover();
        yield return StartRoutine(BugSteps.Move());
        yield return StartRoutine(SnowThaw.ThawOneLayer());
        yield return StartRoutine(Frogs.Move());
        yield return StartRoutine(CounterSteps.CountDown());
        yield return StartRoutine(IceCreamMachines.FillCups());
        yield return StartRoutine(BossSnowballs.TakeTurn(hasBossHealed));
        yield return StartRoutine(Spiders.Move());
    }

    /// <summary>New creatures come onto the board. Then all settles that has changed in this turn.</summary>
    private IEnumerator<Wait> LetCreaturesArrive()
    {
        yield return StartRoutine(SpiderArrivals.LetIn());
        yield return StartRoutine(JellyMonsterArrivals.LetIn());
        if (Unsettled.CellsToMatch.Count == 0)
            yield break;
        yield return StartRoutine(Clearing.Run());
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }
}
