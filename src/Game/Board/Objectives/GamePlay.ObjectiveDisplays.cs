namespace Pelloria.Game;

/// <summary>Shows in the objective rows what is still to do.</summary>
public partial class GamePlay
{
    public void updateJellyTxt()
    {
    }

    public void updateStoneTxt()
    {
    }
}
