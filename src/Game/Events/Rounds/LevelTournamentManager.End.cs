using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the tournament over five or ten levels ends. First its levels are closed: the treasure has been opened, or the
/// time is over. If they will return in a harder form, the tournament itself still runs meanwhile; else it ends for
/// good.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>Ends the tournament for good, whatever time is left.</summary>
    public void End()
    {
        // Without the clock no time is left, so this closes more than the levels.
        LevelTournamentClock.Instance.StopTimer();
        CloseLevels();
    }

    /// <summary>
    /// The levels can't be played any more, and nothing of them stays stored. Without time left the tournament ends for
    /// good.
    /// </summary>
    private void CloseLevels()
    {
        HandOverPoints();
        LeaveCurrent();
        UserProfile.Instance.DeleteTournamentProgress();
        if (LevelTournamentClock.Instance.RemainingTime <= 0)
            EndForGood();
    }

    private void LeaveCurrent()
    {
        (CurrentTournament, AreLevelsOpen) = (new LevelTournament(), false);
        Events.Leave();
    }

    /// <summary>The levels will not return.</summary>
    private void EndForGood()
    {
        // Whoever has won them is done with this tournament while its row runs on, also if the clock is set back.
        var hasWonOnce = IsRewardOwed || Events.IsRepeat;
        if (hasWonOnce)
            Settings.SetInt(CloudGateway.FinishedLevelTournamentKey, StoredId.ToIntOrDefault(0));
        RepeatTournamentClock.Instance.StopTimer();
        Events.EndLevelTournament();
        CloudGateway.Instance.LookForNextEvents();
    }

    /// <summary>The cloud is about to be asked for the next tournament: nothing may be left of the last one.</summary>
    internal void ClearLast()
    {
        UserProfile.Instance.DeleteTournamentProgress();
        Events.EndLevelTournament();
        CurrentTournament = new LevelTournament();
    }

    // ---- The time is over ----

    /// <summary>
    /// The clock has run out. Whoever has won the last level still gets the treasure, and a level that is being played
    /// may be finished.
    /// </summary>
    internal void OnTimeOver()
    {
        MapController.ForgetEntries(static one => IsAnnouncement(one.Name));
        if (Events.IsLevelTournamentRunning())
            AnnounceEnd(Events.GetCurrentLevelTournament());
        if (IsRewardOwed)
            return;
        if (Events.IsInTournament)
        {
            StartRoutine(TellEndOnMap());
            return;
        }

        var stack = ScreenStack.Instance;
        if (stack != null && IsAnnouncement(stack.PeekScreenName()))
            stack.GoBack();
        CloseLevels();
    }

    private static bool IsAnnouncement(string window) =>
        window is "LevelTournament_5_Start" or "LevelTournament_10_Start";

    /// <summary>
    /// Opens the window that tells it as soon as no other lies over the tournament's map. If a level has been started
    /// meanwhile, the map tells it after that.
    /// </summary>
    private static IEnumerator<Wait> TellEndOnMap()
    {
        while (Events.IsInTournament)
        {
            var isLevelRunning = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
            if (isLevelRunning)
                yield break;
            if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Map)
            {
                ScreenStack.Instance.OpenScreen("LevelTournament_Closed");
                yield break;
            }

            yield return Wait.Frame;
        }
    }
}
