using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a move once the board is still. First the board has its own turn: creatures act, and the move is counted
/// (Board.TakeTurn.cs). Then comes whoever is <see cref="NextUp"/>, usually the player.
/// </summary>
public partial class Board
{
    /// <summary>Who has the turn after the board.</summary>
    private enum NextUp
    {
        /// <summary>The player may swap. If he has lost, he is asked whether he goes on.</summary>
        Player,

        /// <summary>A window lies over the board, and the level waits for it. The player has to answer it.</summary>
        Window,

        /// <summary>The move has won the level, and the player only watches.</summary>
        ClosingSequence,

        /// <summary>Something else holds the level, such as the settings. It gives the board back itself.</summary>
        Nobody,
    }

    /// <param name="countMove">False after a power, a swap without a match, and when the board has settled by
    /// itself.</param>
    public IEnumerator<Wait> EndMove(bool countMove)
    {
        if (IsEndOfMoveRunning)
            yield break;
        // What settles from here on, a shuffle too, is no move of the player's.
        Turn.Finish();
        NextUp next;
        using (Busy.For(EndOfMove))
        {
            fieldsOfMove.Reset();
            Spiders.AwardPoints();
            ColourBombLook.EndMove();
            yield return StartRoutine(RunBoardTurn(countMove));

            // Only now: what has acted may have met the last goal.
            next = FindNextUp();
            if (next == NextUp.ClosingSequence)
                Winning.StartClosingSequence();
            else if (next == NextUp.Player)
                yield return StartRoutine(Boosts.PlaceAfterMove());

            // Before the player has the input back: his next move counts again.
            Turn.EndPower();
            if (next is NextUp.Player or NextUp.Window)
                ReturnInput();
        }

        // Without any wait: the player may begin the next move at once.
        PrepareNextMove();
        if (next == NextUp.Player && !IsGameOver)
            yield return StartRoutine(ShowNextHint());
    }

    private NextUp FindNextUp()
    {
        if (IsJustWon)
            return NextUp.ClosingSequence;
        if (!LevelScreen.Instance!.IsGamePaused)
            return NextUp.Player;
        var isWindowOpen = ScreenStack.Instance.PeekScreenName() != ScreenNames.Level;
        return isWindowOpen && !IsWinFinal ? NextUp.Window : NextUp.Nobody;
    }

    private void ReturnInput()
    {
        InputController.Instance.EnableInput();
        StartRoutine(SweetRows.ShowAllAtRest());
    }

    private IEnumerator<Wait> ShowNextHint()
    {
        yield return StartRoutine(IceBagSteps.PauseBeforeHint());
        HintFinder.ResumeHints();
    }

    // ---- The next move ----

    /// <summary>Takes away what is left of the last move.</summary>
    private void PrepareNextMove()
    {
        StartRoutine(BossDamage.HideLossAndGain());
        EndCascade();
        BlastTrail.Clear();
        PieceMotion.AlignAll();
        ColourGenerators.PrepareNextMove();
        ColourStages.StartNextIfReady();
    }

    /// <summary>
    /// The player can open the settings once no cascade runs. In a lost level that has to wait until he is rescued. But
    /// if they are open already, he must be able to close them, and the level waits for that.
    /// </summary>
    private void EndCascade()
    {
        const float timeUntilTapsAct = 1;

        var pausePanel = LevelScreen.Instance!.PausePanel;
        var areSettingsOpen = pausePanel != null && pausePanel.IsOpen;
        if (!IsGameOver || areSettingsOpen)
            Cascade.End();
        if (areSettingsOpen)
            InputController.Instance.DisableInputFor(timeUntilTapsAct);
    }
}
