namespace Pelloria.Game;

/// <summary>
/// The box above or beside the board that counts the ghosts which the player has caught for the tournament.
/// </summary>
public sealed class GhostTournamentBox : TournamentBox
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override int PointsKeptAside => GhostBank.Bank.Sum;
}

/// <summary>A text with the player's points in the tournament of ghosts.</summary>
public sealed class GhostTournamentScore : TournamentScore
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;
}

/// <summary>A text with the player's place in the tournament of ghosts.</summary>
public sealed class GhostTournamentUserRank : TournamentRank
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;
}
