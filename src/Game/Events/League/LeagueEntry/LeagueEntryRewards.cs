using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Welcomes a player who has got into a tournament of the leagues, and gives them the <see cref="LeagueEntryGift"/>.
/// </summary>
public sealed class LeagueEntryRewards : OpeningBox, IWindow
{
    /// <summary>Has the parts "closed" and "open".</summary>
    public SceneObject? Box;

    /// <summary>
    /// The window still has to open: the player is owed the gift, and has got their place. The tournament may be over
    /// by now.
    /// </summary>
    internal static bool IsDue => LeagueEntryGift.IsOwed && LeagueTournaments.HasPlace;

    protected override void OnEnable()
    {
        LeagueEntryGift.Give();
        StoredLeagueEntry.MarkSeen();
        PrepareTournament();

        var isBlast = LeagueTournaments.CurrentKind == LeagueTournamentType.Blast;
        Analytics.Instance.LogScreen(isBlast ? "blast_tournament_entryrewards" : "star_tournament_entryrewards");
        Open(Box, [LeagueEntryGift.Gift]);
    }

    /// <summary>After this window the tournament greets the player, and shows who is in it.</summary>
    private static void PrepareTournament()
    {
        LeagueManager.Instance.ListNews.MakeDueNow();
        if (LeagueTournaments.Current is { IsRunning: true } tournament)
            tournament.ShouldShowStartScreen = true;
        LeagueButtons.RefreshOnMap();
    }

    /// <summary>
    /// The template's button calls this. There is nothing to claim: the gift is the player's already.
    /// </summary>
    public void OnOkButtonPressed(Button button) => OnClaimPressed(button);

    /// <summary>The window follows that greets the player in the tournament.</summary>
    void IWindow.OnClosed()
    {
        if (MapController.Instance != null && LeagueTournaments.Current is { IsRunning: true })
            LeagueWindows.QueueStart();
    }
}
