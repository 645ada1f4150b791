using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens a level: reads it, shows its goals while the board slides in, and lets the play begin.</summary>
public partial class LevelController
{
    /// <summary>Seconds in which the goals are shown and the board slides in.</summary>
    private const float IntroTime = 4.7f;

    /// <summary>
    /// Seconds until the board and the level reader are there, which are added after this controller.
    /// </summary>
    private const float UntilBoardIsAdded = 0.01f;

    /// <summary>The reason for which the level is paused until the player may move.</summary>
    internal const string Opening = "opening";

    protected override void OnStart()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || !screen.RunsLevels)
            return;
        ComboOffer.OpenIfPossible();
        PowerStatus.UnlockBar();
        screen.PowerBar.ShowLocks();
        screen.PowerBar.ShowCounts();
        StartRoutine(StartWithBoard());
    }

    private IEnumerator<Wait> StartWithBoard()
    {
        yield return Wait.Seconds(UntilBoardIsAdded);
        FindAndHideBoard();
        StartRoutine(StartLevel());
    }

    /// <summary>Reads the level and hands over to the start of play.</summary>
    private IEnumerator<Wait> StartLevel()
    {
        var screen = LevelScreen.Instance!;
        using var hold = screen.Pauses.For(Opening);
        yield return StartRoutine(LoadLevel());

        var board = Board.Instance!;
        board.LessonCourse.Choose();
        OrientationDetector.Instance.LockOrientation(isHard: true);
        yield return Wait.Seconds(IntroTime);
        yield return StartRoutine(board.PlayStart.Run());
    }
}
