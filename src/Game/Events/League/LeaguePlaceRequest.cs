namespace Pelloria.Game;

/// <summary>A tournament on this device asks for the player's place.</summary>
/// <param name="Kind">What brings points in the tournament.</param>
/// <param name="Answer">Is told whether the player has the place. Not called if the place or the tournament is gone:
/// then the tournament is reset, and the next one looked for.</param>
internal sealed record LeaguePlaceRequest(LeagueTournamentType Kind, Action<RequestStatus> Answer)
{
    /// <summary>The row that announces the tournament; null if the makers have taken it away.</summary>
    public LeagueTournamentRow? Tournament { get; init; }
}
