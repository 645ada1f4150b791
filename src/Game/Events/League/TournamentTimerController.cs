namespace Pelloria.Game;

/// <summary>Of the tournament for blasts.</summary>
public sealed class TournamentTimerController : Singleton<TournamentTimerController>
{
    public double TournamentRemainingTime;
}
