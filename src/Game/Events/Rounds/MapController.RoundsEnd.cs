using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the map of a tournament over five or ten levels does when the player comes back from a level: it says that the
/// time is over, leads the pin back to the first level, or leads it to the treasure.
/// </summary>
public partial class MapController
{
    /// <param name="isWon">The last level has been won, and its treasure has not been opened.</param>
    private IEnumerator<Wait> EndOrRewindEvent(bool isWon)
    {
        var isTimeOver = LevelTournamentClock.Instance.RemainingTime <= 0;
        if (isTimeOver && !isWon)
            return TellTournamentEnd();
        return StartsOverFrom > 0 ? RewindAndGoOn(isWon) : ShowEventLevels(isWon);
    }

    private IEnumerator<Wait> TellTournamentEnd()
    {
        const string window = "LevelTournament_Closed";
        if (State.IsSeason)
            yield break;
        InputController.Instance.DisableInputFor(2);
        if (HasFiveLevels)
            yield return StartRoutine(PayTournaments());
        // The player may have heard of it meanwhile.
        if (IsPlayerInTournament && !ScreenStack.Instance.IsScreenOpen(window))
            ScreenStack.Instance.OpenScreen(window);
    }

    /// <summary>One of the five levels has been lost: the pin walks back to the first.</summary>
    private IEnumerator<Wait> RewindAndGoOn(bool isWon)
    {
        SetUpGround();
        if (ShowsLostStreak)
            FillLevels();
        yield return Wait.Frame;
        yield return StartRoutine(nameof(RewindEvent));
        IsReturning = false;
        StartRoutine(GoOnAfterRewind(isWon));
    }

    private IEnumerator<Wait> ShowEventLevels(bool isWon)
    {
        // After the time only the treasure is left on this map.
        if (LevelTournamentClock.Instance.RemainingTime > 0)
        {
            FillLevels();
            yield return Wait.Frame;
        }

        if (isWon)
            StartRoutine(GoToTreasure());
    }

    /// <summary>
    /// The last level has been won. The tournaments that it counts for are paid, and the pin walks to the treasure,
    /// which opens.
    /// </summary>
    public IEnumerator<Wait> GoToTreasure()
    {
        const float pause = 1;
        yield return Wait.Seconds(pause);
        var isFive = HasFiveLevels;
        if (isFive)
            yield return StartRoutine(PayTournaments());
        yield return Wait.Seconds(pause);
        if (PlayerPin != null)
            yield return PlayerPin.StartRoutine(
                nameof(PlayerPin.WalkToTreasure),
                LevelTournamentManager.Instance.CurrentTournament.TotalLevels
            );

        // If the game was closed before the treasure, the player comes here from the road, where a window may be open.
        while (!IsMapOnTop)
            yield return Wait.Frame;
        // Another return to the map may have opened the treasure first.
        if (!IsTournamentWon)
            yield break;
        InputController.Instance.DisableInputFor(InputPause);
        ScreenStack.Instance.OpenScreen(isFive ? "LevelTournament_5_Complete" : "LevelTournament_10_Complete");
    }
}
