using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts seconds. In a level against the clock they take the place of moves, and at 0 the level is lost or won.
/// Conveyors can run by seconds in any level.
/// </summary>
public sealed class LevelClock : BoardPart
{
    /// <summary>
    /// How level files say that the player has a number of moves. Any other word means a number of seconds.
    /// </summary>
    internal const string MovesMode = "Moves";

    /// <summary>The word for seconds in the levels of the game.</summary>
    public const string TimeMode = "Time";

    private const int MaxSeconds = 3600;

    /// <summary>The word of this level.</summary>
    private string mode = MovesMode;

    /// <summary>-1 in a level that counts moves.</summary>
    public int SecondsLeft { get; private set; } = -1;

    private Routine? clock;

    public bool IsTimed => !CountsMoves;

    internal bool CountsMoves => mode == MovesMode;

    /// <summary>Whether the player of a level has seconds in place of moves.</summary>
    internal static bool HasSeconds(LevelDocument level) => level.GetText("Mode") != MovesMode;

    /// <summary>
    /// The last second has gone. The player can't move any more, and loses unless what is under way brings more time
    /// or meets the last goal.
    /// </summary>
    internal bool IsTimeUp => IsTimed && SecondsLeft <= 0;

    internal void Read(LevelDocument level)
    {
        mode = level.GetText("Mode");
        if (!CountsMoves)
            SecondsLeft = level.GetIntWithin("TotalTime", 1, MaxSeconds);
    }

    /// <summary>For written boards.</summary>
    internal void SetMode(string wanted) => mode = wanted;

    /// <summary>Makes it a level against the clock.</summary>
    public void SetTimeLimit(int seconds) => (mode, SecondsLeft) = (TimeMode, seconds);

    internal void StartTimer()
    {
        if (!IsTimed && !Board.Conveyors.RunBySeconds)
            return;
        StopTimer();
        clock = StartRoutine(CountDown());
    }

    internal void StopTimer() => clock?.Stop();

    /// <summary>Seconds that the player has won or bought. A clock that had run out goes on.</summary>
    /// <returns>Whether there is a clock that still runs for the player.</returns>
    internal bool AddTime(int seconds)
    {
        if (!IsTimed || Board.IsWinFinal)
            return false;
        SecondsLeft = Math.Max(SecondsLeft, 0) + seconds;
        ShowTime();
        if (clock is not { IsRunning: true })
            StartTimer();
        return true;
    }

    /// <summary>
    /// Runs until the time is up. In a level that counts moves, only <see cref="StopTimer"/> ends it.
    /// </summary>
    private IEnumerator<Wait> CountDown()
    {
        do
        {
            yield return StartRoutine(WaitOneSecond());
            if (IsTimed)
                yield return StartRoutine(TakeSecond());
            if (Board.Conveyors.RunBySeconds && !IsTimeUp)
                yield return StartRoutine(RunConveyors());
        } while (!IsTimeUp);

        yield return StartRoutine(EndLevelOnTimeout());
    }

    /// <summary>When the last second goes, what is under way on the board may still bring some.</summary>
    private IEnumerator<Wait> TakeSecond()
    {
        SecondsLeft--;
        ShowTime();
        // A level that is won needs no more time.
        if (Board.Goals.AreObjectivesMet())
            yield break;
        while (IsTimeUp && (!InputController.IsInputEnabled || PendingFlights.CountFlying() > 0))
            yield return Wait.Frame;
    }

    /// <summary>Frames in which the clock is held don't count.</summary>
    private static IEnumerator<Wait> WaitOneSecond()
    {
        var left = 1f;
        while (left > Clock.StepTime / 2)
        {
            yield return Wait.Frame;
            if (!IsClockPaused)
                left -= Clock.StepTime;
        }
    }

    private IEnumerator<Wait> RunConveyors()
    {
        Board.TimedConveyors.CountSecond();
        if (InputController.IsInputEnabled)
            yield return StartRoutine(Board.TimedConveyors.RunScheduledLanes());
    }

    /// <summary>The player has paused the level, has to answer a window or watches new seconds arrive.</summary>
    private static bool IsClockPaused =>
        LevelScreen.Instance!.IsGamePaused || LevelScreen.IsCovered || LevelScreen.Instance.MovesBadge.IsShown;

    private IEnumerator<Wait> EndLevelOnTimeout()
    {
        if (!Board.Goals.AreObjectivesMet())
        {
            Board.Outcome.Lose();
            yield break;
        }

        // At once, so that the player can't do anything more: a move that still runs may keep the win waiting.
        Board.Winning.Declare(lockOrientation: true);
        yield return StartRoutine(Board.Winning.WinBetweenMoves());
    }

    private void ShowTime()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.MovesLabel.Show(SecondsLeft);
    }
}
