namespace Pelloria.Game;

/// <summary>
/// Base of the windows that tell the player that a tournament of the leagues is over, and has brought them no prize.
/// When the window closes, they hear whether they rise or fall.
/// </summary>
public abstract class LeagueTournamentEnd : TournamentEnd
{
    protected override string WinnersMessage => "txt_tournament_closed_msg";

    protected override void OnClosed() => LeagueWindows.QueueLeagueChange();
}

/// <summary>Tells that the tournament for blasts is over, and has brought no prize.</summary>
public sealed class BlastTournamentClosed : LeagueTournamentEnd
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string ReportedName => "blast_tournament_closed";
}

/// <summary>Tells that the tournament for stars is over, and has brought no prize.</summary>
public sealed class StarTournamentClosed : LeagueTournamentEnd
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ReportedName => "star_tournament_closed";
}
