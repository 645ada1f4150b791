using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells windows with prices when the player's coins have come from the cloud: another device may have won or spent
/// some.
/// </summary>
internal static class CoinDownload
{
    internal static event Action? OnFetched;

    internal static void TellFetched() => Listeners.Call(OnFetched);

    /// <summary>
    /// Fetches only the coins. In this edition of the game only the developer panel does so: a synchronisation brings
    /// them, too.
    /// </summary>
    internal static void Fetch()
    {
        if (!ProfileExchange.CanSend || CloudAccess.WaitsForSession(Fetch))
            return;
        // If this device has never spoken to the row before, the row's coins take the place of those that are here.
        var report = ProfileExchange.CountAndReport() with { DropsFirstCoins = true };
        ProfileExchange.Send("load coins", report, answer =>
        {
            if (answer.Value is not null)
                TellFetched();
        });
    }
}
