using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts down the sale for everybody. At its end the sale's window closes, and its button on the map is hidden.
/// </summary>
public sealed class CommonSaleClock : DeadlineClock<CommonSaleClock>
{
    /// <summary>Closes the sale's window.</summary>
    public static event Action? OnSaleCompleted;

    protected override void OnTick(TimeSpan left)
    {
        if (left > TimeSpan.Zero)
            return;
        Listeners.Call(OnSaleCompleted);
        var map = MapController.Instance;
        if (map != null)
            map.CommonSaleButton.Show(false);
    }
}
