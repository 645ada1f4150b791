namespace Pelloria.Game;

/// <summary>
/// Base of the windows that show what the player's place in a tournament wins. While the tournament runs, the prize can
/// only be looked at: nothing can be claimed.
/// </summary>
public abstract class RankReward : TournamentPrize
{
    protected abstract override ISlotTournament Tournament { get; }

    protected override int Rank => Math.Clamp(Tournament.OwnRank, 1, Standings.LastPrize);

    protected override void OnEnable()
    {
        if (Tournament.Prizes.Count == 0)
            Tournament.AskForPrize(Rank);
        base.OnEnable();
    }

    /// <summary>
    /// Once the last reward has landed, <see cref="OpeningBox"/> would show the button that claims them. While the
    /// tournament runs it stays hidden.
    /// </summary>
    protected override void OnAllOut()
    {
        if (!Tournament.IsOver)
            GreatButton = null;
    }
}
