using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time left of the sale for everybody. With its end the window closes and the map's button goes.</summary>
public sealed class CommonSaleClock : DeadlineClock<CommonSaleClock>
{
    public static event Action? OnSaleCompleted;

    protected override void OnTick(TimeSpan left)
    {
        if (left > TimeSpan.Zero) return;
        Listeners.Call(OnSaleCompleted);
        var map = MapController.Instance;
        if (map != null && map.CommonSaleButton != null) map.CommonSaleButton.SetActive(false);
    }
}
