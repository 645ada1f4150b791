namespace Pelloria.Game;

/// <summary>Base of the windows with the prize of one kind of tournament, whichever runs. While it still runs they show what the place would win.</summary>
public abstract class RankReward : TournamentPrize
{
    protected abstract override ISlotTournament Tournament { get; }

    protected override int Rank => Math.Clamp(Tournament.OwnRank, 1, Standings.LastPrize);

    protected override void OnEnable()
    {
        if (Tournament.Prizes.Count == 0) Tournament.AskForPrize(Rank);
        base.OnEnable();
    }

    protected override void OnAllOut()
    {
        // It only shows what the place would win.
        if (!Tournament.IsOver) GreatButton = null;
    }
}

/// <summary>Of the tournament for blasts. The news about the league follows.</summary>
public sealed class BlastTournamentPrize : RankReward
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerPower";

    protected override string ScreenName => "blast_tournament_winner";

    protected override void OnDisable() => LeagueManager.Instance.QueueLeagueChange();
}

/// <summary>Of the tournament for stars.</summary>
public sealed class StarTournamentPrize : RankReward
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string PointsText => "txt_rewardForWinnerStar";

    protected override string ScreenName => "star_tournament_winner";
}
