using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides what becomes of a level when the player closes the program: one that is being played would be lost, so
/// <see cref="ExitConfirmation"/> asks first. A win that is still celebrated is recorded. A lesson that still explains
/// the first move costs nothing. In all other cases the program just closes.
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
        if (IsAtStake)
            return screen.ExitConfirmation.TryClose();
        if (IsCelebrated(board))
            CelebrationEnd.RunUntil(() => !IsBeforeResult, board);
        else if (IsFirstMoveTaught(screen, board))
            LevelCost.Refund();
        return true;
    }

    /// <summary>Whoever leaves now loses what the level has cost, and can be asked about it.</summary>
    internal static bool IsAtStake
    {
        get
        {
            var board = Board.Instance;
            var isPlayed = board != null && IsBeforeResult && !board.IsWinFinal;
            // A lesson cannot be interrupted.
            var canBeAsked = isPlayed && board!.LessonCourse.Lesson is null && EventLevelWindows.Quit is not null;
            return canBeAsked && HasCost;
        }
    }

    /// <summary>Level makers pay nothing. Nor does anybody in a game that saves nothing.</summary>
    private static bool HasCost =>
        !GameEditor.IsMakingLevels && !LevelScreen.IsIntroLevel && Stage.Current.DataFolder is not null;

    private static bool IsCelebrated(Board board) => board.IsWinFinal && IsBeforeResult && !LevelScreen.IsIntroLevel;

    /// <summary>Players cannot leave a lesson in another way, so before the first move they pay nothing.</summary>
    private static bool IsFirstMoveTaught(LevelScreen screen, Board board) =>
        board.LessonCourse.Lesson is not null && screen.MovesLeft == screen.TotalMoves;
}
