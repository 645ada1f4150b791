namespace Pelloria.Game;

/// <summary>
/// Sends a player who has too few coins for a power to the shop, and brings them back afterwards.
/// </summary>
internal static class ShopDetour
{
    /// <summary>Closes the window that sells the power, and opens the shop.</summary>
    /// <param name="reopen">Opens that window again after the shop. Not called if the player has bought a bundle, which
    /// brings powers.</param>
    internal static void Start(int powerId, Action<int> reopen)
    {
        var bundlesBefore = CountBundles();
        ScreenStack.Instance.SuspendTopWindow(() => reopen(powerId), isSettled: () => CountBundles() > bundlesBefore);
        ShopScreen.Open(new ShopOrigin(nameof(PowerPurchase), powerId));
    }

    private static int CountBundles() => UserProfile.Instance.Purchases.Skus.Count(CatalogueProduct.IsBundleSku);
}
