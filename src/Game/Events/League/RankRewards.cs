using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows with the prize of one kind of tournament, whichever runs. While it still runs they show what the place would win.</summary>
public abstract class RankReward : TournamentPrize
{
    protected abstract ISlotTournament Own { get; }

    protected override ISlotTournament Tournament => Own;

    protected override int Rank => Math.Clamp(Own.UserRank, 1, Standings.LastPrize);

    protected override void OnEnable()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.isGamePaused = true;
        if (Own.Prizes.Count == 0) AskForPrize(Rank, LeagueManager.Instance.CurrentLeagueType);
        base.OnEnable();
    }

    protected abstract void AskForPrize(int rank, LeagueType league);

    protected override void OnAllOut()
    {
        if (Own.isTournamentCompleted) base.OnAllOut();
    }
}

/// <summary>Of the tournament for blasts. The news about the league follows.</summary>
public sealed class Tournament_winner : RankReward
{
    protected override ISlotTournament Own => TournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerPower";

    protected override string ScreenName => "blast_tournament_winner";

    protected override void AskForPrize(int rank, LeagueType league) => DataBaseManager.instance.GetBlastRewardsData(rank, league);

    protected override void OnDisable() => LeagueManager.Instance.DisplayLeagueStatusChangeScreen();
}

/// <summary>Of the tournament for stars.</summary>
public sealed class StarTournament_winner : RankReward
{
    protected override ISlotTournament Own => StarTournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerStar";

    protected override string ScreenName => "star_tournament_winner";

    protected override void AskForPrize(int rank, LeagueType league) => DataBaseManager.instance.GetStarRewardsData(rank, league);
}
