namespace Pelloria.Game;

/// <summary>Where the player takes part: in which ranked tournament, and in which group of its players.</summary>
/// <param name="TournamentId">0 for a player who takes no part.</param>
/// <param name="SlotNumber">The group of players that compete with each other.</param>
/// <param name="StartTime">In UTC, as the cloud's tables write it: 2026-05-01 18:30:00.</param>
/// <param name="IsPrizeTaken">The player has taken the prize, or seen that there is none.</param>
internal sealed record SlotPlace(int TournamentId, int SlotNumber, string StartTime, bool IsPrizeTaken)
{
    public static readonly SlotPlace None = new(TournamentId: 0, SlotNumber: 0, StartTime: "", IsPrizeTaken: false);
}
