namespace Pelloria.Game;

/// <summary>Remembers which tournament of the leagues the player competes in, or can get into.</summary>
internal static class CurrentLeagueTournament
{
    /// <summary>The tournament that ran at the last look. Without one, its id is 0.</summary>
    internal static LeagueTournamentRow Announced { get; private set; } = new();

    /// <summary>The tournament in which the player has a place, or can get one; 0 before one is found.</summary>
    internal static int Id { get; private set; }

    /// <summary>What brings points in that tournament.</summary>
    internal static LeagueTournamentType Kind { get; private set; } = LeagueTournamentType.None;

    internal static void NoteAnnounced(LeagueTournamentRow tournament) => Announced = tournament;

    internal static void Choose(LeagueTournamentType kind, int id) => (Kind, Id) = (kind, id);
}
