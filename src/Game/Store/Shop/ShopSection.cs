namespace Pelloria.Game;

/// <summary>The shop's windows to which no button leads today, and buying without a store.</summary>
public sealed class ShopSection : DeveloperSection
{
    private const int PowerWithoutWay = PowerIds.Rainbow;

    public override string Title => "Shop";

    public override int Place => 9;

    private static InAppDataManager Purchases => InAppDataManager.Instance;

    public override bool IsReady => UserProfile.instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return Switch("Purchases go through at once, without the store", Purchases.BuysWithoutStore, () => Purchases.BuysWithoutStore = !Purchases.BuysWithoutStore);
        yield return new DeveloperLine("Powers for coins", "open", () => PowerPurchase.Open(PowerWithoutWay));
        yield return new DeveloperLine("The starter pack", "open", () => StartupOfferController.Instance.ShowStartupOffer(ScreenNames.ShopScreen));
        yield return new DeveloperLine("A product that the store does not have", "buy", () => Purchases.PurchaseProduct("com.talmesh.pelloria.nothing"));
        yield return new DeveloperLine("Its consolation", "open", () => StackManager.instance.SpawnUIScreen(nameof(InAppFailVideo)));
        yield return new DeveloperLine("A letter about a purchase", "open", () =>
        {
            if (StackManager.instance.SpawnUIScreen(nameof(IAPSupportScreen)) is { } window && window.Get<IAPSupportScreen>() is { } letter) letter.skuData = Purchases.LastProduct ?? Purchases.InAppData[^2];
        });
        foreach (var product in Purchases.InAppData)
            yield return new DeveloperLine($"   {product.inappdescription}, {product.price}", "buy", () => Purchases.PurchaseProduct(product.sku));
    }
}
