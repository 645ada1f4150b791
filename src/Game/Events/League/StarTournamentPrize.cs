namespace Pelloria.Game;

/// <summary>The window that shows what the player's place in the tournament for stars wins.</summary>
public sealed class StarTournamentPrize : RankReward
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerStar";

    protected override string ReportedName => "star_tournament_winner";
}
