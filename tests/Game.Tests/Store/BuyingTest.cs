using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Base of tests in which a player with 20 coins buys products. The test says how the store answers.
/// </summary>
public abstract class BuyingTest : WindowPlayTest
{
    protected const string SmallPack = "com.talmesh.pelloria.coins1",
        BigPack = "com.talmesh.pelloria.coins2",
        Box = "com.talmesh.pelloria.startupofferbundle1";

    protected const int CoinsAtStart = 20;

    /// <summary>Coins that each product brings, as InAppData.xml has them.</summary>
    protected const int SmallPackCoins = 30,
        BigPackCoins = 80,
        BoxCoins = 70;

    protected static int AdRemovalCoins => FirebaseController.Instance.Config.CoinsWithAdRemoval;

    /// <summary>What the game has told of ended purchases: "coins1 True" for one that succeeded.</summary>
    protected List<string> Ended { get; } = [];

    /// <summary>
    /// What the player has: coins, the number of purchases, and the products of those that are recorded, such as
    /// "coins1 coins2".
    /// </summary>
    protected static (int Coins, int Purchases, string Recorded) Owned =>
        (
            Wallet.Balance,
            ShopCounts.Purchases,
            string.Join(' ', UserProfile.Instance.Purchases.Skus.Select(sku => sku.Split('.')[^1]))
        );

    protected static IReadOnlyList<StoreOrder> OpenOrders =>
        new PurchaseLedger(Stage.Current.DataFolder, _ => { }).OpenOrders;

    /// <summary>Buys a product, and notes how that has ended.</summary>
    protected void Buy(string product, PurchaseResult end, float wait = 3)
    {
        // The game begins anew in some tests, and also if it does not, the end is noted once.
        PurchaseManager.OnPurchaseCompleted -= Note;
        PurchaseManager.OnPurchaseCompleted += Note;
        Online.Switches.ForcedPurchaseResult = end;
        PurchaseManager.Instance.PurchaseProduct(product);
        Stage.Run(wait);
    }

    private void Note(string product, bool isDone) => Ended.Add($"{product.Split('.')[^1]} {isDone}");

    protected void OpenMap()
    {
        OpenMap(level: 13);
        Stage.Run(3);
    }
}
