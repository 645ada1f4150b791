namespace Pelloria.Game;

/// <summary>Reports what coins players get for free, and what they spend coins on.</summary>
public static class CoinAnalytics
{
    public static void LogCoinsEarned(this Analytics analytics, VirtualCurrency currency, int value) =>
        analytics.Send("earn_virtual_currency", ("virtual_currency_name", currency), ("value", value));

    public static void LogCoinsSpent(this Analytics analytics, VirtualCurrency currency, VirtualItem item, int value) =>
        analytics.LogCoinsSpent(currency, item.ToString(), value);

    /// <param name="place">Where in the game they were spent, or on what.</param>
    public static void LogCoinsSpent(this Analytics analytics, VirtualCurrency currency, string place, int value) =>
        analytics.Send(
            "spend_virtual_currency",
            ("virtual_currency_name", currency),
            ("item_name", place),
            ("value", value)
        );

    public static void LogPowerPurchase(this Analytics analytics, int power, int price)
    {
        if (Power.Of(power)?.Item is { } item)
            analytics.LogCoinsSpent(VirtualCurrency.Coin, item, price);
    }

    public static void LogShopOpened(this Analytics analytics) => analytics.Send("a0_shop_open_count");
}
