using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells <see cref="LevelPowerPurchase"/>, which shows prices, when the player's coins have come from the cloud:
/// another device may have won or spent some.
/// </summary>
internal static class CoinDownload
{
    internal static event Action? OnFetched;

    /// <summary>To be called when a synchronisation has brought the player's row.</summary>
    internal static void NotifyFetched() => Listeners.Call(OnFetched);

    /// <summary>
    /// Fetches the player's coins without a whole synchronisation. If this device has never been synchronised, the
    /// coins here are replaced by those of the cloud, and not added to them. Called by the developer panel.
    /// </summary>
    internal static void Fetch()
    {
        if (!ProfileExchange.CanSend || CloudAccess.DeferUntilSessionOpens(Fetch))
            return;
        var report = ProfileExchange.CountAndReport() with { DropsFirstCoins = true };
        ProfileExchange.SendToRow("load coins", report, answer =>
        {
            if (answer.Value is not null)
                NotifyFetched();
        });
    }
}
