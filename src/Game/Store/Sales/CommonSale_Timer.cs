using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time left of the sale for everybody. With its end the window closes and the map's button goes.</summary>
public sealed class CommonSale_Timer : DeadlineTimer<CommonSale_Timer>
{
    public static event Action? OnSaleCompleted;

    /// <summary>Seconds.</summary>
    public double saleTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    public void StartCommonSaleTimer() => StartCountdown();

    protected override void OnTick(TimeSpan left)
    {
        if (left > TimeSpan.Zero) return;
        Listeners.Call(OnSaleCompleted);
        var map = EpisodeScreenManager.instance;
        if (map != null && map.btn_CommonSale != null) map.btn_CommonSale.SetActive(false);
    }
}
