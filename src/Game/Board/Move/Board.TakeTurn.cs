using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board's own turn after each move of the player's: creatures and things act, one after the other, and the move is
/// counted. A new thing that acts by itself gets its line here.
/// </summary>
public partial class Board
{
    /// <param name="hasBossHealed">The player has just seen the boss heal: he does nothing else then.</param>
    private IEnumerator<Wait> TakeTurn(bool hasBossHealed)
    {
        Unsettled.ExpectGaps();
        NoteWin();
        if (!IsWon)
        {
            Cages.MoveDoors();
            yield return StartRoutine(JellyMonsterEscape.LetOneEscape());
            yield return StartRoutine(JellyMonsterSteps.Move());
            yield return StartRoutine(CandyBagSteps.LetBagsLeave());
            yield return StartRoutine(CandyBagSteps.Move());
        }

        Score.AddBonuses();
        yield return StartRoutine(CountMove());
        TimerBombs.CountDown();
        SpreadJams.Spread();
        Creatures.Recover();
        yield return StartRoutine(BugSteps.Move());
        yield return StartRoutine(SnowThaw.ThawOneLayer());
        yield return StartRoutine(Frogs.Move());
        yield return StartRoutine(Counters.CountDown());
        yield return StartRoutine(IceCreamMachines.FillCups());
        yield return StartRoutine(BossSnowballs.TakeTurn(hasBossHealed));
        yield return StartRoutine(Spiders.Move());

        yield return StartRoutine(SpiderArrivals.LetIn());
        yield return StartRoutine(JellyMonsterArrivals.LetIn());
        if (Unsettled.CellsToMatch.Count > 0)
        {
            yield return StartRoutine(ClearQueuedCells());
            yield return StartRoutine(LetPiecesFall(finishMove: true));
        }

        yield return StartRoutine(Conveyors.RunAfterMove());
        FromTopQueue.PlanNextMove();
        Creatures.ForgetHits();
        GhostSweets.DecideNextGhost();
        Praise.PraiseMove();
    }
}
