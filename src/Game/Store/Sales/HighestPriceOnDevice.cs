using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers the highest price that the player has paid on this device. <see cref="PayingPlayers.HighestPaidPrice"/>
/// also knows of other devices, but only once the cloud has answered.
/// </summary>
internal static class HighestPriceOnDevice
{
    /// <summary>Settings key: the price in dollars, as a text.</summary>
    internal const string Key = "HighestInAppAmountValue";

    /// <summary>0 if the player has not paid on this device.</summary>
    internal static float Dollars => Settings.GetText(Key, "0").ToFloatOrDefault(0);

    internal static void OnBought(BoughtProduct purchase)
    {
        if (purchase.Product.BasePrice > Dollars)
            Settings.SetText(Key, purchase.Product.BasePriceText.Trim());
    }
}
