using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of a move, once the board is still: creatures act, the move is counted, the level is won, lost, or handed
/// back to the player.
/// </summary>
public partial class GamePlay
{
    /// <summary>A power ends like a move, but takes none.</summary>
    public bool isPowerInUseFlag;

    internal const string EndOfMove = "end of move", Shuffling = "shuffle";

    /// <summary>What keeps the board from the player, though the input may be open.</summary>
    public Holds Busy { get; } = new();

    /// <summary>From the start of this step until the input is open again. Nobody starts it twice.</summary>
    internal bool isEndOfMoveRunning => Busy.Has(EndOfMove);

    /// <summary>The board rests and the level goes on: the player may swap.</summary>
    public bool AcceptsMoves => !Busy.Any && !gameComplete && !LevelClock.IsTimeUp;

    /// <param name="countMove">The player has made a move: no power, no board that settled by itself.</param>
    public IEnumerator<Wait> afterMove(bool countMove, bool affected = true)
    {
        if (isEndOfMoveRunning) yield break;
        // What settles from here on, a shuffle too, is no move of the player's.
        finishMoveCalled = true;
        bool isHandedBack;
        using (Busy.For(EndOfMove))
        {
            ofMove.Restore();
            Spiders.Score();
            if (countMove || affected) Specials.RefreshColourBombs();
            var bossStruck = Boss.DoesBossStrike();
            if (bossStruck) yield return StartRoutine(Boss.LetBossStrike());
            yield return StartRoutine(RocketBoxes.Fire());
            RocketBoxes.Reload();

            if (countMove && !askedOnce) yield return StartRoutine(TakeTurn(bossStruck));
            do
            {
                // Creatures, belts and gifts make the board fall as well.
                yield return StartRoutine(RocketBoxes.Fire());
                yield return StartRoutine(IceBags.WaitForGifts());
            }
            while (!gameComplete && RocketBoxes.AreReady);
            RocketBoxes.Reload();
            if (gameOver && !gameComplete) yield return StartRoutine(RecheckObjectives());

            var isWon = gameComplete && !askedOnce;
            isHandedBack = !isWon && !GamePlayUI.instance!.isGamePaused;
            if (isWon) StartClosingSequence();
            if (isHandedBack) yield return StartRoutine(Boosts.PlacePendingPowers());
            isPowerInUseFlag = false;
            // A window that has opened over the board has to be answered; the board takes no touches meanwhile.
            if (isHandedBack || (!askedOnce && StackManager.instance.PeekScreenName() != ScreenNames.GamePlay)) ReturnControl();
        }

        // Without any wait: the player may begin the next move at once.
        PrepareNextMove();
        if (isHandedBack && !gameOver) yield return StartRoutine(ShowNextHint());
    }

    /// <summary>What follows a move that counts. The order is that in which creatures act.</summary>
    private IEnumerator<Wait> TakeTurn(bool bossStruck)
    {
        checkColumns = true;
        NoteWin();
        if (!gameComplete)
        {
            Cages.checkForOpenClose();
            yield return StartRoutine(JellyMonsters.checkForMovingObject());
            yield return StartRoutine(JellyMonsters.MoveMovingObject());
            yield return StartRoutine(CandyBags.checkForCandyBag());
            yield return StartRoutine(CandyBags.MoveCandyBag());
        }

        Score.checkForMultiCountScore();
        yield return StartRoutine(CountMove());
        TimesAndMoves.CheckForBomb();
        SpreadJams.InfectBlocks();
        Creatures.Recover();
        yield return StartRoutine(Creatures.MoveBugs());
        yield return StartRoutine(SnowOnBoard.checkForFreezedObject());
        yield return StartRoutine(Frogs.MoveRock());
        yield return StartRoutine(Counters.CountDown());
        yield return StartRoutine(IceCreamMachines.FillCups());
        yield return StartRoutine(Boss.CheckForYeti(bossStruck));
        yield return StartRoutine(Spiders.MoveSpider());

        yield return StartRoutine(Spiders.LetIn());
        yield return StartRoutine(JellyMonsters.LetIn());
        if (affectedBlockTemp.Count > 0)
        {
            yield return StartRoutine(UpdateMatchBlocks());
            yield return StartRoutine(CheckAllAffectedColumns(true));
        }

        yield return StartRoutine(Conveyors.Move());
        FromTop.PlanFromTop();
        Creatures.ForgetHits();
        GhostSweets.setGhostToGenerate();
        Praise();
    }

    /// <summary>What was cleared after the last move may still fly to its goal or the boss, and meet the last goal.</summary>
    private IEnumerator<Wait> RecheckObjectives()
    {
        yield return StartRoutine(InTheAir.WaitUntilLanded());
        if (!gameComplete && Goals.AreObjectivesMet()) CloseBoardForWin(lockOrientation: false);
    }

    internal int MovesMade => GamePlayUI.instance!.totalMoves + movesOfWheel - GamePlayUI.instance!.moveCount;

    // ---- Win, or the next move ----

    private void StartClosingSequence()
    {
        gameOver = false;
        askedOnce = true;
        InputController.instance.DisableInput();
        LevelClock.stopTimer();
        StartRoutine(ClosingSequence.SugerCrush());
    }

    private void ReturnControl()
    {
        InputController.instance.EnableInput();
        StartRoutine(Sweets.TrueUpColours());
    }

    private IEnumerator<Wait> ShowNextHint()
    {
        if (IceBags.HaveMoved()) yield return Wait.Seconds(0.5f);
        MatchIndicator.ResumeHints();
    }

    private void PrepareNextMove()
    {
        StartRoutine(Boss.helthBarRedSet());
        if (!gameOver) isAutoMatchOn = false;
        if (SettingsPanel != null && SettingsPanel.isPanelOpen)
        {
            InputController.instance.DisableInputForDelay(1);
            isAutoMatchOn = false;
        }

        Blasts.Forget();
        ResetBoardPosition();
        PlusCells.PrepareNextMove();
        ColourGenerators.PrepareNextMove();
        ColourBag.NextStage();
    }

    private void Praise()
    {
        if (!gameOver && !LevelClock.IsTimeUp && shouldShowSatisfaction && !Shuffle.shuffling && !Notices.Any(notice => Object.Find(notice) != null))
        {
            var praise = matches switch { > 7 => 3, > 5 => 2, > 3 => 1, _ => 0 };
            if (praise > 0) StartRoutine(showSatisfaction(praise));
        }

        matches = 0;
    }

    /// <summary>Texts that praise must not cover.</summary>
    private static readonly string[] Notices =
        ["noPossibleMove_en(Clone)", "noPossibleMove(Clone)", "fiveMoveTxt_en(Clone)", "fiveMoveTxt(Clone)"];
}
