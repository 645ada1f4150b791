using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Two windows of the tournament over five or ten levels: one announces it and leads to its map, the other only shows
/// what its treasure holds.
/// </summary>
public sealed class LevelTournamentWindow : Component
{
    /// <summary>
    /// Set by LevelTournament_5_Rewards and LevelTournament_10_Rewards: their button closes the window, and leads
    /// nowhere.
    /// </summary>
    public bool ShowsOnlyRewards;

    public RewardStrip? Rewards;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    private static LevelTournament Running => LevelTournamentManager.Instance.CurrentTournament;

    protected override void OnEnable()
    {
        StoredLevelTournament.MarkAnnounced();
        if (Rewards != null)
            Rewards.Show(Running.Rewards);
        if (!ShowsOnlyRewards)
            Announce();
    }

    private void Announce()
    {
        Object.PlaySound(StartSound);
        var isFive = Running.HasFiveLevels;
        Analytics.Instance.LogScreen(isFive ? "level_5_start" : "level_10_start");
    }

    public void OnOkPressed(Button button) => this.Tap(button, ShowsOnlyRewards ? nameof(OnClose) : nameof(Enter));

    /// <summary>
    /// Leads to the tournament's map. What else the road had to tell waits until the player is back there.
    /// </summary>
    public void Enter()
    {
        MapQueue.Clear();
        OnClose();
        if (Running.Exists && MapController.Instance != null)
            LevelTournamentOnMap.EnterTournamentMap();
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
