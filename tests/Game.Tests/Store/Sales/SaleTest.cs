using Pelloria.Engine;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Base of tests in the windows of sales. A player with 20 coins stands on the map, and every purchase succeeds.
/// </summary>
public abstract class SaleTest : WindowPlayTest
{
    protected const int Hour = 3600;

    protected const int CoinsAtStart = 20,
        CoinsAfterPurchase = 100;

    /// <summary>Products and prices in the window on top, such as "specialoffer01=$2.99".</summary>
    protected static string Sold =>
        string.Join(
            ' ',
            Window
                .GetAllInChildren<StoreSku>()
                .Select(one => $"{one.Sku.Split('.')[^1]}={one.Object.Require("label").Require<TextView>().Text}")
        );

    protected void OpenMap()
    {
        OpenMap(level: 13);
        Online.Switches.ForcedPurchaseResult = PurchaseResult.Bought;
        Stage.Run(3);
    }

    protected void PassTime(double seconds)
    {
        Stage.AdvanceRealTime(seconds);
        Stage.Run(1);
    }
}
