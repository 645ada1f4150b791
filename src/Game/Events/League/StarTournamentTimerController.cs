namespace Pelloria.Game;

/// <summary>Of the tournament for stars.</summary>
public sealed class StarTournamentTimerController : Singleton<StarTournamentTimerController>
{
    public double TournamentRemainingTime;
}
