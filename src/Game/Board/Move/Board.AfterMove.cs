using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a move, once the board is still: creatures act, the move is counted, the level is won, lost, or handed
/// back to the player.
/// </summary>
public partial class Board
{
    /// <summary>Reasons for which the board is busy.</summary>
    internal const string EndOfMove = "end of move", Shuffling = "shuffle";

    /// <summary>Whoever needs the board for himself takes a hold here. The player can't swap as long as there is one.</summary>
    public Holds Busy { get; } = new();

    /// <summary><see cref="EndMove"/> is at work. It is never started twice.</summary>
    internal bool IsEndOfMoveRunning => Busy.Has(EndOfMove);

    /// <summary>The board rests and the level goes on: the player may swap.</summary>
    public bool AcceptsMoves => !Busy.Any && !IsWon && !LevelClock.IsTimeUp;

    /// <param name="countMove">False after a power, a swap without a match, and when the board has settled by itself.</param>
    public IEnumerator<Wait> EndMove(bool countMove)
    {
        if (IsEndOfMoveRunning) yield break;
        // What settles from here on, a shuffle too, is no move of the player's.
        Turn.Finish();
        bool isHandedBack;
        using (Busy.For(EndOfMove))
        {
            ofMove.Restore();
            Spiders.Score();
            Specials.RefreshColourBombs();
            if (Boss.IsHealingDue) NoteWin();
            var hasBossHealed = Boss.IsHealingDue && IsUndecided;
            if (hasBossHealed) yield return StartRoutine(Boss.EndHealing());
            yield return StartRoutine(RocketBoxes.Fire());
            RocketBoxes.Reload();

            if (countMove && !IsWinSettled) yield return StartRoutine(TakeTurn(hasBossHealed));
            do
            {
                // Creatures, belts and gifts make the board fall as well.
                yield return StartRoutine(RocketBoxes.Fire());
                yield return StartRoutine(IceBags.WaitForGifts());
            }
            while (!IsWon && RocketBoxes.AreReady);
            RocketBoxes.Reload();
            if (IsGameOver && !IsWon) yield return StartRoutine(RecheckObjectives());

            var isWon = IsWon && !IsWinSettled;
            isHandedBack = !isWon && !LevelScreen.Instance!.IsGamePaused;
            if (isWon) StartClosingSequence();
            if (isHandedBack) yield return StartRoutine(Boosts.PlacePendingBoosts());
            Turn.EndPower();
            // A window that has opened over the board has to be answered; the board takes no touches meanwhile.
            if (isHandedBack || (!IsWinSettled && ScreenStack.Instance.PeekScreenName() != ScreenNames.Level)) ReturnControl();
        }

        // Without any wait: the player may begin the next move at once.
        PrepareNextMove();
        if (isHandedBack && !IsGameOver) yield return StartRoutine(ShowNextHint());
    }

    /// <summary>What follows a move that counts. The order is that in which creatures act.</summary>
    private IEnumerator<Wait> TakeTurn(bool hasBossHealed)
    {
        Unsettled.ExpectGaps();
        NoteWin();
        if (!IsWon)
        {
            Cages.MoveDoors();
            yield return StartRoutine(JellyMonsters.LetOneEscape());
            yield return StartRoutine(JellyMonsters.Move());
            yield return StartRoutine(CandyBags.LetBagsLeave());
            yield return StartRoutine(CandyBags.Move());
        }

        Score.AddBonuses();
        yield return StartRoutine(CountMove());
        TimesAndMoves.CountDownBombs();
        SpreadJams.Spread();
        Creatures.Recover();
        yield return StartRoutine(Creatures.MoveBugs());
        yield return StartRoutine(SnowOnBoard.ThawOneLayer());
        yield return StartRoutine(Frogs.Move());
        yield return StartRoutine(Counters.CountDown());
        yield return StartRoutine(IceCreamMachines.FillCups());
        yield return StartRoutine(Boss.TakeTurn(hasBossHealed));
        yield return StartRoutine(Spiders.Move());

        yield return StartRoutine(Spiders.LetIn());
        yield return StartRoutine(JellyMonsters.LetIn());
        if (Unsettled.CellsToMatch.Count > 0)
        {
            yield return StartRoutine(ClearQueuedCells());
            yield return StartRoutine(LetPiecesFall(true));
        }

        yield return StartRoutine(Conveyors.Move());
        FromTop.PlanFromTop();
        Creatures.ForgetHits();
        GhostSweets.DecideNextGhost();
        Praise();
    }

    /// <summary>What was cleared after the last move may still fly to its goal or the boss, and meet the last goal.</summary>
    private IEnumerator<Wait> RecheckObjectives()
    {
        yield return StartRoutine(PendingFlights.WaitUntilLanded());
        if (!IsWon && Goals.AreObjectivesMet()) CloseBoardForWin(lockOrientation: false);
    }

    internal int MovesMade => LevelScreen.Instance!.TotalMoves + movesOfWheel - LevelScreen.Instance!.MovesLeft;

    // ---- Win, or the next move ----

    private void StartClosingSequence()
    {
        Outcome.SettleWin();
        InputController.Instance.DisableInput();
        LevelClock.StopTimer();
        StartRoutine(ClosingSequence.Run());
    }

    private void ReturnControl()
    {
        InputController.Instance.EnableInput();
        StartRoutine(Sweets.TrueUpColours());
    }

    private IEnumerator<Wait> ShowNextHint()
    {
        if (IceBags.HaveMovedSinceLastAsked()) yield return Wait.Seconds(0.5f);
        HintFinder.ResumeHints();
    }

    private void PrepareNextMove()
    {
        StartRoutine(Boss.UpdateRedBar());
        if (!IsGameOver) Turn.EndCascade();
        if (SettingsPanel != null && SettingsPanel.IsOpen)
        {
            InputController.Instance.DisableInputFor(1);
            Turn.EndCascade();
        }

        Blasts.Forget();
        AlignPieces();
        ColourGenerators.PrepareNextMove();
        ColourBag.NextStage();
    }

    private void Praise()
    {
        if (!IsGameOver && !LevelClock.IsTimeUp && !Shuffle.IsShuffling && !Notices.Any(notice => Object.Find(notice) != null))
        {
            var praise = Turn.RefillSteps switch { > 7 => 3, > 5 => 2, > 3 => 1, _ => 0 };
            if (praise > 0) StartRoutine(ShowPraise(praise));
        }

        Turn.CountRefillsAnew();
    }

    /// <summary>Texts that praise must not cover.</summary>
    private static readonly string[] Notices =
        ["noPossibleMove_en(Clone)", "noPossibleMove(Clone)", "fiveMoveTxt_en(Clone)", "fiveMoveTxt(Clone)"];
}
