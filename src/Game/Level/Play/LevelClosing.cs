using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides what becomes of a level when the player closes the program. If that would give the level up, the player is
/// asked first, by <see cref="ClosingQuestion"/>.
/// </summary>
public static class LevelClosing
{
    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public static bool TryClose()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || !screen.RunsLevels || Board.Instance == null)
            return true;
        var board = Board.Instance;
        if (IsAtStake(screen))
            return screen.ClosingQuestion.TryClose();
        var isCelebrating = !LevelScreen.IsIntroLevel && board.IsWinSettled && IsBeforeResult;
        if (isCelebrating)
        {
            EndCelebration(board);
            return true;
        }

        // A lesson cannot be left in any other way, so the start of the level costs nothing.
        var isInLessonBeforeFirstMove = board.LessonCourse.Lesson is not null && screen.MovesLeft == screen.TotalMoves;
        if (isInLessonBeforeFirstMove)
            LevelCost.GiveBack();
        return true;
    }

    /// <summary>
    /// Whoever leaves now loses what the level has cost. Lessons cannot be interrupted, and level makers pay nothing.
    /// </summary>
    internal static bool IsAtStake(LevelScreen screen)
    {
        var costsSomething =
            screen.RunsLevels
            && !GameEditor.IsMakingLevels
            && Stage.Current.DataFolder is not null
            && !LevelScreen.IsIntroLevel;
        if (!costsSomething || EventLevelWindows.Quit is null || !IsBeforeResult)
            return false;
        var board = Board.Instance;
        return board != null && board.LessonCourse.Lesson is null && !board.IsWinSettled;
    }

    /// <summary>The level is still played or celebrated: its controller has not begun to lead to the result.</summary>
    private static bool IsBeforeResult => LevelController.Instance != null && !LevelController.Instance.HasEnded;

    /// <summary>Ends the celebration of a won level at once, so that nothing it still brings is lost.</summary>
    private static void EndCelebration(Board board)
    {
        // The program closes before the next frame, so the game runs on in here until the controller has recorded the
        // win. That takes a few frames.
        const int mostFrames = 10;
        // Closed from outside, while another window has the focus, nothing would move.
        Stage.Current.SetFocus(true);
        board.ClosingSkip.RunToEnd();
        for (var frame = 0; frame < mostFrames && IsBeforeResult; frame++)
            Stage.Current.Step();
    }
}
