namespace Pelloria.Game;

/// <summary>The tournament of ghosts is over, and has brought no prize.</summary>
public sealed class GhostTournamentClosed : TournamentEnd
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override string ReportedName => "ghost_tournament_closed";

    protected override string WinnersMessage => "txtTournamentOverDesc";

    /// <summary>Only this device forgets the tournament: the player's other ones tell its end, too.</summary>
    protected override void Settle() => GhostTournamentController.Instance.ResetTournament();
}
