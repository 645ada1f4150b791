using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides what becomes of a level when the player closes the program. If that would give the level up, the player is
/// asked first, by <see cref="ClosingQuestion"/>.
/// </summary>
public partial class LevelScreen
{
    private readonly ClosingQuestion closingQuestion;

    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public static bool TryClose()
    {
        var screen = Instance;
        if (screen == null)
            return true;
        if (screen.IsAtStake)
            return screen.closingQuestion.TryClose();
        if (screen.IsCelebrating)
            EndCelebration();
        // A lesson cannot be left in any other way, so the start of the level costs nothing.
        if (screen.IsInLessonBeforeFirstMove)
            BoostScreen.TakeBackStart();
        return true;
    }

    /// <summary>
    /// Whoever leaves now loses what the level has cost. Lessons cannot be interrupted, and level makers pay nothing.
    /// </summary>
    internal bool IsAtStake
    {
        get
        {
            var costsSomething =
                RunsLevels && !GameEditor.IsMakingLevels && Stage.Current.DataFolder is not null && !IsIntroLevel;
            if (!costsSomething || QuitWindow is null || !IsResultDue)
                return false;
            var board = Board.Instance;
            return board != null && board.CurrentLesson is null && !board.IsWinSettled;
        }
    }

    /// <summary>The level has opened, and no move is under way.</summary>
    internal bool HasPlayerTheBoard => !Pauses.Has(LevelController.Opening) && InputController.IsInputEnabled;

    /// <summary>The controller has not noticed the end of the level yet, so the result is still to come.</summary>
    private static bool IsResultDue => LevelController.Instance != null && !LevelController.Instance.HasEnded;

    private bool IsInLessonBeforeFirstMove =>
        RunsLevels && MovesLeft == TotalMoves && Board.Instance != null && Board.Instance.CurrentLesson is not null;

    private bool IsCelebrating =>
        RunsLevels && !IsIntroLevel && Board.Instance != null && Board.Instance.IsWinSettled && IsResultDue;

    /// <summary>Ends the celebration of a won level at once, so that nothing it still brings is lost.</summary>
    private static void EndCelebration()
    {
        const int mostSteps = 10;
        // Closed from outside, while another window has the focus, nothing would move.
        Stage.Current.SetFocus(true);
        Board.Instance!.ClosingSkip.RunToEnd();
        for (var steps = 0; steps < mostSteps && IsResultDue; steps++)
            Stage.Current.Step();
    }

    /// <summary>
    /// Closes whatever explains a power. It would stay on the screen, or keep the back key from the question whether to
    /// give up.
    /// </summary>
    internal void CloseHelp()
    {
        var powers = Board.Instance!.PowerUse;
        // As a tap on its button does, which puts the armed power back.
        if (powers.ArmedPower != 0)
            powers.TriggerPower(powers.ArmedPower);
        comboHelp.Close();
        if (PowerVideoHelp != null && PowerVideoHelp.ActiveSelf)
            OnWatchVideoGreatButton();
    }
}
