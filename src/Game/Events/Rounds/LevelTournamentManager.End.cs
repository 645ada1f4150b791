using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the tournament over five or ten levels ends. If its levels will return in a harder form, they are only closed
/// (<see cref="CloseLevels"/>), and the tournament itself runs on. Otherwise it ends for good (<see cref="End"/>).
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>Ends the tournament for good, whatever time is left. Its levels will not return.</summary>
    public void End()
    {
        LevelTournamentClock.Instance.StopTimer();
        RepeatTournamentClock.Instance.StopTimer();
        CloseLevels();

        // Levels return only once they have been won. How often they have is forgotten with the tournament.
        var hasWonLevels = Events.IsRepeat;
        if (hasWonLevels)
            NoteFinished();
        Events.EndLevelTournament();
        EventsDue.LookForNext();
    }

    /// <summary>The levels can't be played any more, and the progress in them is deleted.</summary>
    private void CloseLevels()
    {
        // Comes first: it goes by the current tournament, and points that are still in a bank go with the progress.
        HandOverPoints();
        LeaveCurrent();
        RoundsProgress.DeleteAll();
    }

    /// <summary>There is no current tournament any more, and the player is not on its map.</summary>
    private void LeaveCurrent()
    {
        CurrentTournament = new LevelTournament();
        AreLevelsOpen = false;
        Events.Leave();
    }

    /// <summary>
    /// Whoever has won the levels is done with this tournament: it does not begin again while its row runs on, not even
    /// if the clock is set back.
    /// </summary>
    private static void NoteFinished() =>
        Settings.SetInt(LevelTournamentSearch.FinishedKey, StoredId.ToIntOrDefault(0));

    /// <summary>
    /// The cloud is about to be asked for the next tournament: nothing may be left of the last one. Unlike <see
    /// cref="CloseLevels"/>, this hands over no points: those that are still in a bank are lost.
    /// </summary>
    internal void ClearLast()
    {
        RoundsProgress.DeleteAll();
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
        MapQueue.RemoveAll(static one => IsAnnouncement(one.Name));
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
        End();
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
