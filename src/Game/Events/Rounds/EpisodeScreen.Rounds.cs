using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way to the levels of a tournament of its own.</summary>
public partial class EpisodeScreen
{
    /// <summary>By then the tournament's map stands.</summary>
    internal const float EnterEventLoading = 1.75f;

    public void OnLevelTournamentPressed(Button button)
    {
        if (!Press(null, GameUIController.ButtonTypes.blue_button_type_1)) return;
        if (LevelTournamentTimer.Instance.RemainingTime > 0 && LevelTournamentManager.WaitsForRepeat) Map!.SpawnRematchUIScreen();
        else CallLater(nameof(OnLevelTournament), ClickDelay);
        // Comes last: a tap in the last second of the wait begins the tournament, which sets the badge anew.
        ForgetBadge(button, LevelTournamentManager.BadgeKeys);
    }

    /// <summary>The map shows the tournament's own levels.</summary>
    public void OnLevelTournament()
    {
        // Its time may have run out since the tap.
        if (!IsOnTop || !LevelTournamentManager.Instance.CurrentTournamentDetails.IsRunning) return;
        DataBaseManager.instance.UpdateLevelTournamenrtButtonClick(LevelTournamentManager.StoredId);
        EnterRounds();
    }

    internal static void EnterRounds()
    {
        GameUIController.instance.ShowLoadingScreen(EnterEventLoading, false);
        UserProfile.SetCurrentLevel(1);
        Map!.Resetdata();
        LevelTournamentManager.Instance.StartTournamentLevels();
        Map.EpisodeData._isSpecialEpisode = false;
        Map.RestartReturn();
    }
}
