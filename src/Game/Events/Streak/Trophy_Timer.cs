namespace Pelloria.Game;

/// <summary>The time left of the tournament for wins in a row.</summary>
public sealed class Trophy_Timer : Singleton<Trophy_Timer>
{
    public double TrophyTime;
}
