using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clears away, once on each device, what an older way of counting in the leagues has left behind.</summary>
internal static class OldLeagueState
{
    internal static void ResetOnce()
    {
        const string doneKey = "LeaguePrefsResetManually";
        if (Settings.GetInt(doneKey) != 0)
            return;
        StarTournamentController.Instance.ClearStoredId();
        BlastTournamentController.Instance.ClearStoredId();
        LeagueManager.Instance.ResetCurrentTournament();
        Settings.SetInt(doneKey, 1);
    }
}
