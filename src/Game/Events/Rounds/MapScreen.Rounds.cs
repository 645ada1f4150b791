using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads from the road to the map of the tournament over five or ten levels.</summary>
public partial class MapScreen
{
    /// <summary>How long a loading picture covers the change from one map to the other.</summary>
    internal const float EnterEventLoading = 1.75f;

    public void OnLevelTournamentPressed(Button button)
    {
        if (!Press(null))
            return;
        if (LevelTournamentClock.Instance.RemainingTime > 0 && LevelTournamentManager.WaitsForRepeat)
            Map!.OpenRepeat();
        else
            CallLater(nameof(EnterLevelTournament), ClickDelay);
        // Comes last: a tap in the last second of the wait begins the tournament, which sets the badge anew.
        ForgetBadge(button, LevelTournamentManager.BadgeKeys);
    }

    public void EnterLevelTournament()
    {
        // Its time may have run out since the tap.
        if (!IsOnTop || !LevelTournamentManager.Instance.CurrentTournament.Exists)
            return;
        CloudGateway.Instance.CountLevelTournamentTap(LevelTournamentManager.StoredId);
        ShowTournamentMap();
    }

    internal static void ShowTournamentMap()
    {
        GameUIController.Instance.ShowLoadingScreen(EnterEventLoading, false);
        UserProfile.SetCurrentLevel(1);
        Map!.State.ForgetLastLevel();
        LevelTournamentManager.Instance.EnterTournament();
        Map.State.LeaveSeason();
        Map.RestartReturn();
    }
}
