using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes the coins that the player's row in the cloud has, before some are spent: another device may have won more.
/// </summary>
internal static class CoinDownload
{
    internal static event Action? OnFetched;

    internal static void TellFetched() => Listeners.Call(OnFetched);

    internal static void Fetch()
    {
        if (!ProfileExchange.CanSend || CloudAccess.WaitsForUser(Fetch))
            return;
        ProfileExchange.Sync("load coins", ProfileExchange.CountAndReport() with { DropsFirstCoins = true }, answer =>
        {
            if (answer.Value is not null)
                TellFetched();
        });
    }
}
