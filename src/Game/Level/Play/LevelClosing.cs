using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides what becomes of a level when the player closes the program. If that would give the level up, the player is
/// asked first, by <see cref="ClosingQuestion"/>.
/// </summary>
public static class LevelClosing
{
    /// <summary>The level is still played or celebrated: its controller has not begun to lead to the result.</summary>
    private static bool IsBeforeResult => LevelController.Instance != null && !LevelController.Instance.HasEnded;

    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public static bool TryClose()
    {
        var (screen, board) = (LevelScreen.Instance, Board.Instance);
        if (screen == null || board == null || !screen.RunsLevels)
            return true;
        if (IsAtStake(screen))
            return screen.ClosingQuestion.TryClose();

        var isCelebrated = board.IsWinSettled && IsBeforeResult && !LevelScreen.IsIntroLevel;
        if (isCelebrated)
        {
            EndCelebration(board);
            return true;
        }

        // A lesson has no other way out before the first move. Whoever takes it gets back what the level has cost.
        var isFirstMoveTaught = board.LessonCourse.Lesson is not null && screen.MovesLeft == screen.TotalMoves;
        if (isFirstMoveTaught)
            LevelCost.GiveBack();
        return true;
    }

    /// <summary>Whoever leaves now loses what the level has cost, and can be asked about it.</summary>
    internal static bool IsAtStake(LevelScreen screen)
    {
        var board = Board.Instance;
        var isPlayed = board != null && IsBeforeResult && !board.IsWinSettled;
        // A lesson cannot be interrupted.
        var canBeAsked = isPlayed && board!.LessonCourse.Lesson is null && EventLevelWindows.Quit is not null;
        return canBeAsked && HasCost(screen);
    }

    /// <summary>Level makers pay nothing. Nor does anybody in a game that saves nothing.</summary>
    private static bool HasCost(LevelScreen screen) =>
        screen.RunsLevels
        && !GameEditor.IsMakingLevels
        && !LevelScreen.IsIntroLevel
        && Stage.Current.DataFolder is not null;

    /// <summary>
    /// Ends the celebration of a won level at once, so that nothing it still brings is lost. The program closes before
    /// the next frame. So the game runs on in here until the controller has recorded the win, which takes a few frames.
    /// </summary>
    private static void EndCelebration(Board board)
    {
        const int mostFrames = 10;
        // Closed from outside, while another window has the focus, nothing would move.
        Stage.Current.SetFocus(true);
        board.ClosingSkip.RunToEnd();
        for (var frame = 0; frame < mostFrames && IsBeforeResult; frame++)
            Stage.Current.Step();
    }
}
