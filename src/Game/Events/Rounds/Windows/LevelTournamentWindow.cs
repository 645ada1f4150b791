using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Three windows of the tournament over five or ten levels: one announces it, one shows what its treasure holds, and
/// one opens the treasure after the last level. Their templates set which one it is; the treasure has a file of its
/// own.
/// </summary>
public sealed partial class LevelTournamentWindow : OpeningBox, IWindow
{
    /// <summary>Set by the template of the window after the last level, Interface/RoundsWon.</summary>
    public bool OpensTreasure;

    /// <summary>
    /// Set by LevelTournament_5_Rewards and LevelTournament_10_Rewards: their button closes the window, and leads
    /// nowhere.
    /// </summary>
    public bool ShowsOnlyRewards;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    protected override void OnEnable()
    {
        if (OpensTreasure)
            PayAndOpenTreasure();
        else
            ShowTournament();
    }

    private void ShowTournament()
    {
        var tournament = Tournament.CurrentTournament;
        LevelTournamentManager.NoteTold();
        if (Rewards != null)
            Rewards.Show(tournament.Rewards);
        if (ShowsOnlyRewards)
            return;
        Object.PlaySound(StartSound);
        var isFive = tournament.TournamentType == TournamentType.Level_5;
        Analytics.Instance.LogScreen(isFive ? "level_5_start" : "level_10_start");
    }

    public void OnOkPressed(Button button) => this.Tap(button, ShowsOnlyRewards ? nameof(OnClose) : nameof(Enter));

    /// <summary>
    /// Leads to the tournament's map. What else the road had to tell waits until the player is back there.
    /// </summary>
    public void Enter()
    {
        MapController.ForgetEntries();
        OnClose();
        if (Tournament.CurrentTournament.Exists && MapController.Instance != null)
            MapScreen.ShowTournamentMap();
    }

    /// <summary>
    /// However the window of the treasure was closed: the road returns, and the wait for harder levels begins.
    /// </summary>
    void IWindow.OnClosed()
    {
        if (!OpensTreasure)
            return;
        TournamentManager.Instance.StartRepeatWait();
        MapScreen.LeaveEvent();
    }
}
