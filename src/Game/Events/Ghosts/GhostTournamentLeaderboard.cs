using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The list of the tournament of ghosts. The player's row climbs to its place before their eyes, so it is filled once.
/// </summary>
public sealed class GhostTournamentLeaderboard : StandingsWindow
{
    public StandingsClimb? Climb;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    protected override ISlotTournament Tournament => Ghosts;

    protected override string ReportedName => "ghost_tournament_leaderboard";

    protected override bool FillsOnce => true;

    protected override void OnEnable()
    {
        GhostTournamentController.MarkListSeen();
        base.OnEnable();
    }

    protected override void AfterFilling()
    {
        if (Climb != null)
            Climb.Play(oldRank: SeenGhostRank.Read(Ghosts.PlayerRank), newRank: Ghosts.PlayerRank);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (Ghosts.HasList)
            SeenGhostRank.Store(Ghosts.PlayerRank);
    }

    protected override void OnClosed()
    {
        if (Ghosts.HasWonPrize)
            MapQueue.Enqueue(Ghosts.Windows.Prize, PopupPriority.League);
    }
}
