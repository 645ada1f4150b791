namespace Pelloria.Game;

/// <summary>The time left of the tournament for wins in a row.</summary>
public sealed class Trophy_Timer : Singleton<Trophy_Timer>
{
    public double TrophyTime;
}

/// <summary>Of the tournament over levels of its own.</summary>
public sealed class LevelTournamentTimer : Singleton<LevelTournamentTimer>
{
    public double RemainingTime;
}

/// <summary>Until that tournament can be played again.</summary>
public sealed class LevelTournamentTimer_Repeat : Singleton<LevelTournamentTimer_Repeat>
{
    public double RemainingTime_Repeat;
}

/// <summary>Of the tournament for blasts.</summary>
public sealed class TournamentTimerController : Singleton<TournamentTimerController>
{
    public double TournamentRemainingTime;
}

/// <summary>Of the tournament for stars.</summary>
public sealed class StarTournamentTimerController : Singleton<StarTournamentTimerController>
{
    public double TournamentRemainingTime;
}

/// <summary>Of the tournament for collected sweets.</summary>
public sealed class CandyTournamentTimerController : Singleton<CandyTournamentTimerController>
{
    public double TournamentRemainingTime;
}
