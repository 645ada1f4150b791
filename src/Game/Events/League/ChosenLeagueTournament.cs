namespace Pelloria.Game;

/// <summary>
/// The tournament of the leagues about which this device asks the cloud: for the player's place, and then for the list
/// of players. When the cloud announces one that still takes the player, it is chosen at once. It becomes
/// <see cref="LeagueTournaments.Current"/> only if the player has a place there, can get one, or has to hear that it is
/// too late.
/// </summary>
internal static class ChosenLeagueTournament
{
    /// <summary>0 before one is found.</summary>
    internal static int Id { get; private set; }

    /// <summary>What brings points there.</summary>
    internal static LeagueTournamentType Kind { get; private set; } = LeagueTournamentType.None;

    internal static void Choose(LeagueTournamentType kind, int id) => (Kind, Id) = (kind, id);
}
