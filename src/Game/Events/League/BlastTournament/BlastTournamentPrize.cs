namespace Pelloria.Game;

/// <summary>
/// An older window that shows what the player's place in the tournament for blasts wins. Only the developer panel opens
/// it; the map opens <see cref="LeagueWinnerRewards"/>. When it closes, they hear whether they rise or fall in the
/// leagues.
/// </summary>
public sealed class BlastTournamentPrize : RankReward
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerPower";

    protected override string ReportedName => "blast_tournament_winner";

    protected override void OnDisable()
    {
        base.OnDisable();
        LeagueWindows.QueueLeagueChange();
    }
}
