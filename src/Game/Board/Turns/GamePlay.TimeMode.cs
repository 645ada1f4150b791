using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Levels against the clock, and conveyors that run by seconds.</summary>
public partial class GamePlay
{
    public const string MovesMode = "Moves";
    public const string TimeMode = "Time";
    public string mode = MovesMode;

    /// <summary>Seconds left in a level played against the clock.</summary>
    public int timeCounter = -1;

    private Routine? clock;

    /// <summary>From then on no move is taken; the level is lost once what is under way has brought no more time.</summary>
    public bool IsTimeUp => mode == TimeMode && timeCounter <= 0;

    public void startTimer()
    {
        if (mode != TimeMode && !Conveyors.RunBySeconds) return;
        stopTimer();
        clock = StartRoutine(nameof(Timer));
    }

    public void stopTimer() => StopRoutine(nameof(Timer));

    /// <summary>Seconds that the player has won or bought. A clock that had run out goes on.</summary>
    /// <returns>Whether there is a clock that still runs for the player.</returns>
    internal bool AddTime(int seconds)
    {
        if (mode != TimeMode || askedOnce) return false;
        timeCounter = Math.Max(timeCounter, 0) + seconds;
        ShowTime();
        if (clock is not { IsRunning: true }) startTimer();
        return true;
    }

    /// <summary>Started by name, so that stopping the name ends it.</summary>
    private IEnumerator<Wait> Timer()
    {
        while (true)
        {
            for (var left = 1f; left > Clock.Step / 2; left -= IsClockHeld ? 0 : Clock.Step) yield return Wait.Frame;
            if (mode == TimeMode)
            {
                timeCounter--;
                ShowTime();
                if (IsTimeUp && AreObjectivesMet()) break;
                while (IsTimeUp && (!InputController.canInput || InTheAir.Count > 0)) yield return Wait.Frame;
                if (IsTimeUp) break;
            }

            if (!Conveyors.RunBySeconds) continue;
            Conveyors.CountSecond();
            if (InputController.canInput) yield return StartRoutine(Conveyors.MoveByTime());
        }

        yield return StartRoutine(EndByTime());
    }

    /// <summary>The player has paused the level, has to answer a window or watches bought seconds arrive.</summary>
    private static bool IsClockHeld => GamePlayUI.instance!.isGamePaused || GamePlayUI.IsCovered || GamePlayUI.instance.IsShowingMoves;

    private IEnumerator<Wait> EndByTime()
    {
        if (!AreObjectivesMet())
        {
            gameOver = true;
            yield break;
        }

        CloseBoardForWin(lockOrientation: true);
        yield return StartRoutine(CloseIfWon());
    }

    private void ShowTime()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.updateMovesCountText(timeCounter, false);
    }
}
