namespace Pelloria.Game;

/// <summary>Of the tournament for collected sweets.</summary>
public sealed class CandyTournamentTimerController : Singleton<CandyTournamentTimerController>
{
    public double TournamentRemainingTime;
}
