using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a move once the board is still: creatures act, and the move is counted (Board.TakeTurn.cs). Then the level is
/// won or lost, or the player has the board again.
/// </summary>
public partial class Board
{
    /// <summary>Reasons for which the board is busy.</summary>
    internal const string EndOfMove = "end of move",
        Shuffling = "shuffle";

    /// <summary>
    /// Whoever needs the board for himself takes a hold here. The player can't swap as long as there is one.
    /// </summary>
    public Holds Busy { get; } = new();

    /// <summary><see cref="EndMove"/> is at work. It is never started twice.</summary>
    internal bool IsEndOfMoveRunning => Busy.Has(EndOfMove);

    /// <summary>The board rests and the level goes on: the player may swap.</summary>
    public bool AcceptsMoves => !Busy.Any && !IsWon && !LevelClock.IsTimeUp;

    /// <param name="countMove">False after a power, a swap without a match, and when the board has settled by
    /// itself.</param>
    public IEnumerator<Wait> EndMove(bool countMove)
    {
        if (IsEndOfMoveRunning)
            yield break;
        // What settles from here on, a shuffle too, is no move of the player's.
        Turn.Finish();
        var isPlayersTurn = false;
        using (Busy.For(EndOfMove))
        {
            fieldsOfMove.Reset();
            Spiders.Score();
            SpecialDressing.RefreshColourBombs();
            yield return StartRoutine(LetBoardAct(countMove));

            // Only now: what has acted may have met the last goal.
            var isJustWon = IsWon && !IsWinSettled;
            if (isJustWon)
                Winning.StartClosingSequence();
            isPlayersTurn = !isJustWon && !LevelScreen.Instance!.IsGamePaused;
            if (isPlayersTurn)
                yield return StartRoutine(Boosts.PlaceAfterMove());
            Turn.EndPower();
            if (isPlayersTurn || DoesWindowNeedInput())
                ReturnControl();
        }

        // Without any wait: the player may begin the next move at once.
        PrepareNextMove();
        if (isPlayersTurn && !IsGameOver)
            yield return StartRoutine(ShowNextHint());
    }

    // ---- The next move ----

    /// <summary>
    /// A window over the board can't be closed without the input. The board itself takes no touches meanwhile.
    /// </summary>
    private bool DoesWindowNeedInput() => !IsWinSettled && ScreenStack.Instance.PeekScreenName() != ScreenNames.Level;

    private void ReturnControl()
    {
        InputController.Instance.EnableInput();
        StartRoutine(LandedSweets.ShowAllAtRest());
    }

    private IEnumerator<Wait> ShowNextHint()
    {
        yield return StartRoutine(IceBagSteps.PauseBeforeHint());
        HintFinder.ResumeHints();
    }

    private void PrepareNextMove()
    {
        StartRoutine(BossDamage.HideLossAndGain());
        EndCascade();
        BlastTrail.End();
        PieceMotion.AlignAll();
        ColourGenerators.PrepareNextMove();
        ColourStages.StartNextIfDue();
    }

    /// <summary>
    /// From now on the player may open the settings. In a lost level he can't, until he is rescued, unless he has them
    /// open already.
    /// </summary>
    private void EndCascade()
    {
        const float timeUntilTapsAct = 1;

        var pausePanel = LevelScreen.Instance!.PausePanel;
        var areSettingsOpen = pausePanel != null && pausePanel.IsOpen;
        if (!IsGameOver || areSettingsOpen)
            Cascade.End();
        // They have paused the level, so this move doesn't give the input back. But the player has to close them.
        if (areSettingsOpen)
            InputController.Instance.DisableInputFor(timeUntilTapsAct);
    }
}
