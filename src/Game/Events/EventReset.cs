namespace Pelloria.Game;

/// <summary>
/// Ends all events on this device when another player takes over, or an account that has come further. Their events
/// take the place of those that end.
/// </summary>
internal static class EventReset
{
    internal static void EndAll()
    {
        LevelGiftEventController.Instance.ClearEvent();
        // The other events stop their clocks themselves.
        LevelGiftEventClock.Instance.Clear();
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        GhostTournamentController.Instance.ResetTournament();
        LevelTournamentManager.Instance.End();
        TrophyTournamentManager.Instance.Reset();
        // Its end is stored. A countdown that went on would delete that of the next player.
        SpinClock.Instance.Clear();
    }
}
