namespace Pelloria.Game;

/// <summary>Levels against the clock.</summary>
public partial class GamePlay
{
    public void startTimer()
    {
    }
}
