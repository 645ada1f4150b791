namespace Pelloria.Game;

/// <summary>A sale for one day.</summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    public void ShowSingleDaySale(string lastScreen, bool isPopup)
    {
    }
}
