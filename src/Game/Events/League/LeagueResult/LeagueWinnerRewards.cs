using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with the prize for the player's last place in a tournament of the leagues. After it they hear whether
/// they rise or fall.
/// </summary>
public sealed class LeagueWinnerRewards : TournamentPrize, IWindow
{
    protected override ISlotTournament? Tournament => LeagueTournaments.Current;

    protected override int Rank => StoredLeagueResult.Rank;

    private static bool IsStar => LeagueTournaments.CurrentKind == LeagueTournamentType.Star;

    protected override string PointsText => IsStar ? "txt_rewardForWinnerStar" : "txt_rewardForWinnerPower";

    protected override string ReportedName => IsStar ? "star_tournament_rewards" : "blast_tournament_rewards";

    protected override void OnEnable()
    {
        // The list with the last places leads to this window, and need not open again.
        LeagueManager.Instance.ListNews.Cancel();
        base.OnEnable();
    }

    /// <summary>
    /// The window begins to fade. If the news of the player's league follows, the map stays dark between the two.
    /// </summary>
    void IWindow.OnClosed()
    {
        if (LeagueChangeNews.IsDue)
            Darkness.StayFor(Object.Require<WindowTransition>().CloseDelay);
    }

    /// <summary>The window has faded.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        if (LeagueChangeNews.IsDue)
            LeagueWindows.QueueLeagueChange();
    }
}
