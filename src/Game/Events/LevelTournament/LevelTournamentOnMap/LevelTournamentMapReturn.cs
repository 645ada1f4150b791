using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the map of a tournament over five or ten levels does when the player enters it or comes back from a level: it
/// leads them to the treasure, says that the time is over, or lets them start over after a lost level.
/// </summary>
public sealed class LevelTournamentMapReturn : Component
{
    private static MapController Map => MapController.Instance!;

    private static bool IsTimeOver => LevelTournamentClock.Instance.RemainingTime <= 0;

    /// <summary>What the map does once its ground and the pin are in place.</summary>
    internal IEnumerator<Wait> Settle()
    {
        // Who has won all levels still gets the treasure when the time is over.
        if (LevelTournamentMapTreasure.IsWaiting)
            return GoToTreasure();
        if (IsTimeOver)
            return PayAndAnnounceTimeOver();
        var isLevelLost = Map.TournamentWalk.StartsOverFrom > 0;
        return isLevelLost ? StartOver() : ShowLevels();
    }

    private IEnumerator<Wait> ShowLevels()
    {
        Object.Require<EventMap>().ShowLevels();
        yield return Wait.Frame;
    }

    private IEnumerator<Wait> GoToTreasure()
    {
        // Only the treasure is left, and no level behind it.
        Map.State.ClearLastLevel();
        if (!IsTimeOver)
            yield return StartRoutine(ShowLevels());
        // Not waited for: while the pin walks, the map may open windows that have news for the player.
        StartRoutine(Object.Require<LevelTournamentMapTreasure>().WalkToTreasure());
    }

    private IEnumerator<Wait> PayAndAnnounceTimeOver()
    {
        const string window = "LevelTournament_Closed";
        const float inputPause = 2;
        InputController.Instance.DisableInputFor(inputPause);
        yield return StartRoutine(Object.Require<LevelTournamentPoints>().PayOut());
        // The player may have left the tournament meanwhile, or may have been told.
        if (!LevelScreen.IsOrdinaryLevel && !ScreenStack.Instance.IsScreenOpen(window))
            ScreenStack.Instance.OpenScreen(window);
    }

    /// <summary>
    /// One of five levels has been lost: the pin walks back to the first, and the player begins there.
    /// </summary>
    private IEnumerator<Wait> StartOver()
    {
        Map.GroundLoader.PutInPlace();
        if (LevelTournamentRewind.ShowsLostStreak)
            Object.Require<EventMap>().ShowLevels();
        yield return Wait.Frame;
        yield return Object.Require<LevelTournamentRewind>().Start();

        Map.TournamentWalk.EndStartOver();
        yield return StartRoutine(ShowLevels());
        yield return StartRoutine(Map.PinGuide.MoveInTournament());
    }
}
