using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way to the levels of a tournament of its own.</summary>
public partial class MapScreen
{
    /// <summary>By then the tournament's map stands.</summary>
    internal const float EnterEventLoading = 1.75f;

    public void OnLevelTournamentPressed(Button button)
    {
        if (!Press(null)) return;
        if (LevelTournamentClock.Instance.RemainingTime > 0 && LevelTournamentManager.WaitsForRepeat) Map!.OpenRepeat();
        else CallLater(nameof(EnterLevelTournament), ClickDelay);
        // Comes last: a tap in the last second of the wait begins the tournament, which sets the badge anew.
        ForgetBadge(button, LevelTournamentManager.BadgeKeys);
    }

    /// <summary>The map shows the tournament's own levels.</summary>
    public void EnterLevelTournament()
    {
        // Its time may have run out since the tap.
        if (!IsOnTop || !LevelTournamentManager.Instance.CurrentTournament.IsRunning) return;
        CloudGateway.Instance.CountLevelTournamentTap(LevelTournamentManager.StoredId);
        ShowTournamentMap();
    }

    internal static void ShowTournamentMap()
    {
        GameUIController.Instance.ShowLoadingScreen(EnterEventLoading, false);
        UserProfile.SetCurrentLevel(1);
        Map!.State.ForgetLastLevel();
        LevelTournamentManager.Instance.EnterTournament();
        Map.State.LeaveTheme();
        Map.RestartReturn();
    }
}
