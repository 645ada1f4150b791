using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens a level: reads it, shows its goals while the board slides in, and lets the play begin.</summary>
public partial class LevelController
{
    /// <summary>Seconds in which the goals are shown and the board slides in.</summary>
    private const float IntroTime = 4.7f;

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
        StartRoutine(StartLevel());
    }

    /// <summary>Reads the level and hands over to the start of play.</summary>
    private IEnumerator<Wait> StartLevel()
    {
        // LevelLaunch adds the board and the level reader after this controller.
        yield return Wait.Frame;
        FindAndHideBoard();
        using var hold = LevelScreen.Instance!.Pauses.For(Opening);
        yield return StartRoutine(LoadLevel());

        var board = Board.Instance!;
        board.LessonCourse.Choose();
        OrientationDetector.Instance.LockOrientation(isHard: true);
        yield return Wait.Seconds(IntroTime);
        yield return StartRoutine(board.PlayStart.Run());
    }

    /// <summary>
    /// Builds the board. If the level cannot be read, this controller is removed, and every routine that waits for this
    /// one ends with it.
    /// </summary>
    public IEnumerator<Wait> LoadLevel()
    {
        const float restAfterReading = 0.1f;
        try
        {
            LevelReader.Instance!.ReadLevel();
        }
        catch (LevelException fault)
        {
            BrokenLevel.Leave(fault);
            yield break;
        }

        yield return Wait.Frame;
        FinishBoard();
        yield return Wait.Seconds(restAfterReading);
    }

    /// <summary>
    /// The last steps, which need the finished board: they look at neighbouring cells, and make sure that there is a
    /// move.
    /// </summary>
    public void FinishBoard()
    {
        var board = Board.Instance!;
        board.CellMaker.LinkCells();
        board.BirdGlass.AddSplinters();
        board.MineGroups.FindAll();
        // Where nobody gives hints, as in tests, the board stays as it was read.
        if (HintFinder.Instance != null)
            LevelReader.Instance!.Builder!.EnsureMove();
    }
}
