using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the map of a tournament over five or ten levels does when the player comes back from a level: it says that the
/// time is over, leads the pin back to the first level, or leads it to the treasure.
/// </summary>
public sealed class RoundsReturn : Component
{
    private static MapController Map => MapController.Instance!;

    private static bool IsTimeOver => LevelTournamentClock.Instance.RemainingTime <= 0;

    /// <summary>The player is in the tournament, and has won its last level. The treasure is still closed.</summary>
    internal static bool IsTreasureWon => !LevelScreen.IsOrdinaryLevel && LevelTournamentManager.Instance.IsRewardOwed;

    /// <summary>What the map does first, when the player has just come back.</summary>
    internal IEnumerator<Wait> Settle()
    {
        // A player who has won all levels still gets the treasure when the time is over.
        if (IsTimeOver && !IsTreasureWon)
            return TellTimeOver();

        // Only the treasure is left, and no level behind it.
        if (IsTreasureWon)
            Map.State.ForgetLastLevel();
        var isLevelLost = Map.TournamentWalk.StartsOverFrom > 0;
        return isLevelLost ? StartOver() : ShowLevels();
    }

    private IEnumerator<Wait> TellTimeOver()
    {
        const string window = "LevelTournament_Closed";
        const float inputPause = 2;
        if (Map.State.IsSeason)
            yield break;
        InputController.Instance.DisableInputFor(inputPause);
        // What ten levels bring to other tournaments has been paid at once, what five bring is paid now.
        if (TimedEvents.Instance.HasFiveLevels)
            yield return StartRoutine(Object.Require<RoundsPoints>().Pay());
        // The player may have left the tournament meanwhile, or may have been told.
        if (!LevelScreen.IsOrdinaryLevel && !ScreenStack.Instance.IsScreenOpen(window))
            ScreenStack.Instance.OpenScreen(window);
    }

    private IEnumerator<Wait> ShowLevels()
    {
        // After the time only the treasure is left on this map.
        if (!IsTimeOver)
        {
            Object.Require<EventMap>().ShowLevels();
            yield return Wait.Frame;
        }

        if (IsTreasureWon)
            StartRoutine(GoToTreasure());
    }

    // ---- One of five levels has been lost ----

    private IEnumerator<Wait> StartOver()
    {
        Map.GroundLoader.SetUp();
        if (RoundsRewind.ShowsLostStreak)
            Object.Require<EventMap>().ShowLevels();
        yield return Wait.Frame;
        yield return Object.Require<RoundsRewind>().Begin();
        // From here on windows may open: the player looks at the first level again.
        Object.Require<ReturnToMap>().AllowWindows();
        StartRoutine(GoOnAtFirstLevel());
    }

    private IEnumerator<Wait> GoOnAtFirstLevel()
    {
        Map.TournamentWalk.EndStartOver();
        if (RoundsRewind.ShowsLostStreak)
        {
            LevelTournamentManager.Instance.EnterTournament();
            if (Object.GetBelow<LevelsLeftText>() is { } levelsLeft)
                levelsLeft.SetText();
        }

        Object.Require<EventMap>().ShowLevels();
        yield return Wait.Frame;
        yield return StartRoutine(Map.PinGuide.LeadInTournament());
        if (IsTreasureWon)
            StartRoutine(GoToTreasure());
        else
            Object.Require<ReturnToMap>().End();
    }

    // ---- The last level has been won ----

    /// <summary>
    /// The tournaments that the level counts for are paid, and the pin walks to the treasure, which opens.
    /// </summary>
    private IEnumerator<Wait> GoToTreasure()
    {
        const float pause = 1,
            inputPause = 0.5f;
        yield return Wait.Seconds(pause);
        var hasFive = TimedEvents.Instance.HasFiveLevels;
        if (hasFive)
            yield return StartRoutine(Object.Require<RoundsPoints>().Pay());
        yield return Wait.Seconds(pause);
        if (Map.PlayerPin != null)
            yield return Map.PlayerPin.StartRoutine(
                Map.PlayerPin.InTournament.WalkToTreasure(LevelTournamentManager.Instance.CurrentTournament.TotalLevels)
            );

        // If the game was closed before the treasure, the player comes here from the road, where a window may be open.
        while (!MapController.IsMapOnTop)
            yield return Wait.Frame;
        // Another return to the map may have opened the treasure first.
        if (!IsTreasureWon)
            yield break;
        InputController.Instance.DisableInputFor(inputPause);
        ScreenStack.Instance.OpenScreen(hasFive ? "LevelTournament_5_Complete" : "LevelTournament_10_Complete");
    }
}
