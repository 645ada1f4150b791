using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the prize for the player's place in the tournament of ghosts.</summary>
public sealed class GhostTournamentPrize : TournamentPrize
{
    /// <summary>Holds the badge with the player's place, see <see cref="RankBadge"/>.</summary>
    public SceneObject? Badge;

    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override int Rank => GhostTournamentController.Instance.PlayerRank;

    protected override string PointsText => "txt_rewardForWinnerGhost";

    protected override string ReportedName => "ghost_tournament_rewards";

    /// <summary>The tournament's own row has named all prizes. A place may have none.</summary>
    protected override bool IsPrizeKnown(ISlotTournament tournament) => true;

    protected override void OnEnable()
    {
        // Not before: the map's queue may be emptied while this window waits there.
        GhostTournamentController.Instance.MarkResultShown();
        if (Badge != null)
            RankBadge.Show(Badge, Rank);
        base.OnEnable();
    }
}
