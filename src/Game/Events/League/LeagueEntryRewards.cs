using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Welcomes a player who has got into a tournament with a gift, a hammer. It is paid as the window opens.
/// </summary>
public sealed class LeagueEntryRewards : OpeningBox, IWindow
{
    private static readonly RewardItem Hammer = new(GameRewardType.HammerPower, Value: 1, Minutes: 0);

    /// <summary>Has the parts "closed" and "open".</summary>
    public SceneObject? Box;

    /// <summary>
    /// Pays the gift if the player is owed one. Without this window, it pays what a tournament owes that is over
    /// already.
    /// </summary>
    internal static void Pay()
    {
        if (!LeagueManager.OwesEntryGift)
            return;
        UserProfile.Instance.GiveRewards([Hammer]);
        LeagueManager.NoteEntryGiftPaid();
    }

    protected override void OnEnable()
    {
        Pay();
        Settings.SetInt(LeagueManager.SeenKey, 1);
        LeagueManager.Instance.ListNews.ShowAtOnce();
        if (LeagueManager.Running is { IsRunning: true } tournament)
            tournament.ShouldShowStartScreen = true;
        if (MapScreen.Instance != null)
            MapScreen.Instance.ShowRunningLeague();
        var isBlast = LeagueManager.CurrentTournament == LeagueTournamentType.Blast;
        Analytics.Instance.LogScreen(isBlast ? "blast_tournament_entryrewards" : "star_tournament_entryrewards");
        Open(Box, [Hammer]);
    }

    public void OnOkButtonPressed(Button button) => OnClaimPressed(button);

    /// <summary>The window follows that greets the player in the tournament.</summary>
    void IWindow.OnClosed()
    {
        if (MapController.Instance != null && LeagueManager.Running is { IsRunning: true })
            MapController.Instance.QueueLeagueStart();
    }

    protected override (string Title, string Message, string Picture) ShareCard() => ("", "", "");
}
