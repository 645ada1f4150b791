namespace Pelloria.Game;

/// <summary>
/// The developer panel's chapter on the shop: buys products without the store, and opens windows that are hard to reach
/// otherwise.
/// </summary>
public sealed class ShopSection : DeveloperSection
{
    /// <summary>The power that the window sells here. Any other would do.</summary>
    private const int SamplePower = PowerIds.ColourBomb;

    public override string Title => "Shop";

    public override int SortOrder => 9;

    private static PurchaseManager Purchases => PurchaseManager.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return ToggleLine(
            "Purchases go through at once, without the store",
            TestPurchases.AreEnabled,
            TestPurchases.Toggle
        );
        yield return new DeveloperLine("Powers for coins", "open", () => PowerPurchase.Open(SamplePower));
        yield return new DeveloperLine("The starter pack", "open", () => StarterPackController.Instance.ShowInShop());
        yield return new DeveloperLine("A product that the store does not have", "buy", () =>
            Purchases.PurchaseProduct("com.talmesh.pelloria.nothing")
        );
        yield return new DeveloperLine("What is offered in its place", "open", () =>
            ScreenStack.Instance.OpenScreen(nameof(InAppFailVideo))
        );
        yield return new DeveloperLine("A letter about a purchase", "open", () =>
            PurchaseSupportScreen.Open(LastPurchase.Product ?? ProductCatalogue.All[0])
        );
        yield return new DeveloperLine("Coins that the store never confirms", "buy", BuyUnconfirmedCoins);
        foreach (var product in ProductCatalogue.All)
            yield return new DeveloperLine($"   {product.CloudName}, {product.Price}", "buy", () =>
                Purchases.PurchaseProduct(product.Sku)
            );
    }

    /// <summary>The coins come at once, and go after some seconds.</summary>
    private static void BuyUnconfirmedCoins()
    {
        var product = ProductCatalogue.All.First(product => product.CountOf(PurchaseReward.Coins) > 0);
        Wallet.Add(product.CountOf(PurchaseReward.Coins), CoinSource.Purchased);
        Purchases.StartRoutine(UnconfirmedCoins.TakeBack(product, isConfirmed: () => false));
    }
}
