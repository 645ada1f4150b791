using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Levels against the clock, and conveyors that run by seconds.</summary>
public sealed class LevelClock : PartOfBoard
{
    internal const string MovesMode = "Moves";
    public const string TimeMode = "Time";

    private const int MaxSeconds = 3600;

    private string mode = MovesMode;

    /// <summary>Seconds left in a level played against the clock.</summary>
    private int timeCounter = -1;

    private Routine? clock;

    public bool IsTimed => mode == TimeMode;

    internal bool CountsMoves => mode == MovesMode;

    public int SecondsLeft => timeCounter;

    /// <summary>From then on no move is taken; the level is lost once what is under way has brought no more time.</summary>
    internal bool IsTimeUp => IsTimed && timeCounter <= 0;

    internal void Read(LevelDocument level)
    {
        mode = level.Text("Mode");
        if (!CountsMoves) timeCounter = level.IntWithin("TotalTime", 1, MaxSeconds);
    }

    internal void SetMode(string wanted) => mode = wanted;

    public void CountFrom(int seconds) => (mode, timeCounter) = (TimeMode, seconds);

    internal void startTimer()
    {
        if (!IsTimed && !Board.Conveyors.RunBySeconds) return;
        stopTimer();
        clock = StartRoutine(Timer());
    }

    internal void stopTimer() => clock?.Stop();

    /// <summary>Seconds that the player has won or bought. A clock that had run out goes on.</summary>
    /// <returns>Whether there is a clock that still runs for the player.</returns>
    internal bool AddTime(int seconds)
    {
        if (!IsTimed || Board.askedOnce) return false;
        timeCounter = Math.Max(timeCounter, 0) + seconds;
        ShowTime();
        if (clock is not { IsRunning: true }) startTimer();
        return true;
    }

    private IEnumerator<Wait> Timer()
    {
        while (true)
        {
            for (var left = 1f; left > Clock.Step / 2; left -= IsClockHeld ? 0 : Clock.Step) yield return Wait.Frame;
            if (IsTimed)
            {
                timeCounter--;
                ShowTime();
                if (IsTimeUp && Board.Goals.AreObjectivesMet()) break;
                while (IsTimeUp && (!InputController.canInput || InTheAir.Count > 0)) yield return Wait.Frame;
                if (IsTimeUp) break;
            }

            if (!Board.Conveyors.RunBySeconds) continue;
            Board.Conveyors.CountSecond();
            if (InputController.canInput) yield return StartRoutine(Board.Conveyors.MoveByTime());
        }

        yield return StartRoutine(EndByTime());
    }

    /// <summary>The player has paused the level, has to answer a window or watches bought seconds arrive.</summary>
    private static bool IsClockHeld => GamePlayUI.instance!.isGamePaused || GamePlayUI.IsCovered || GamePlayUI.instance.IsShowingMoves;

    private IEnumerator<Wait> EndByTime()
    {
        if (!Board.Goals.AreObjectivesMet())
        {
            Board.Lose();
            yield break;
        }

        Board.CloseBoardForWin(lockOrientation: true);
        yield return StartRoutine(Board.CloseIfWon());
    }

    private void ShowTime()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.updateMovesCountText(timeCounter, false);
    }
}
