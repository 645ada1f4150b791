namespace Pelloria.Game;

/// <summary>
/// An older window that shows what the player's place in the tournament for stars wins. Only the developer panel opens
/// it; the map opens <see cref="LeagueWinnerRewards"/>.
/// </summary>
public sealed class StarTournamentPrize : RankReward
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerStar";

    protected override string ReportedName => "star_tournament_winner";
}
