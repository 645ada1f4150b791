namespace Pelloria.Game;

/// <summary>
/// Base of the windows that show what the player's place in a tournament wins. While the tournament runs, the prize can
/// only be looked at: nothing can be claimed.
/// </summary>
public abstract class RankReward : TournamentPrize
{
    protected abstract override ISlotTournament Tournament { get; }

    protected override int Rank => Math.Clamp(Tournament.PlayerRank, 1, Standings.LastPrizeRank);

    protected override void OnEnable()
    {
        // The base class opens the box as soon as the prize is known.
        if (Tournament.Prizes.Count == 0)
            Tournament.RequestPrize(Rank);
        base.OnEnable();
    }

    protected override bool CanBeClaimed => Tournament.IsOver;
}
