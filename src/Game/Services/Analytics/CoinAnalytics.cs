namespace Pelloria.Game;

/// <summary>Reports what coins players get for free, and what they spend coins on.</summary>
public static class CoinAnalytics
{
    /// <summary>The game has no other one.</summary>
    private const string Currency = "Coin";

    public static void LogCoinsEarned(this Analytics analytics, int value) =>
        analytics.Send("earn_virtual_currency", ("virtual_currency_name", Currency), ("value", value));

    public static void LogCoinsSpent(this Analytics analytics, VirtualItem item, int value) =>
        analytics.LogCoinsSpent(item.ToString(), value);

    /// <param name="place">Where in the game they were spent, or on what.</param>
    public static void LogCoinsSpent(this Analytics analytics, string place, int value) =>
        analytics.Send(
            "spend_virtual_currency",
            ("virtual_currency_name", Currency),
            ("item_name", place),
            ("value", value)
        );

    public static void LogPowerPurchase(this Analytics analytics, int power, int price)
    {
        if (Power.Of(power)?.Item is { } item)
            analytics.LogCoinsSpent(item, price);
    }

    public static void LogShopOpened(this Analytics analytics) => analytics.Send("a0_shop_open_count");
}
