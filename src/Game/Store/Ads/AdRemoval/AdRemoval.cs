using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows whether somebody has paid for a game without advertising on this device, and takes all advertising away as
/// soon as they have. It stays away for whoever plays here later. Clips that pay a reward stay.
/// </summary>
public static class AdRemoval
{
    public const string Sku = "com.talmesh.pelloria.removeads";

    /// <summary>
    /// Settings key: 1 once a player has paid. It belongs to the device: see <see cref="DeviceSettings"/>.
    /// </summary>
    internal const string OwnedKey = "removeAds";

    public static bool IsOwned => Settings.GetInt(OwnedKey) == 1;

    public static void OnBought(BoughtProduct purchase)
    {
        if (IsIn(purchase.Product))
            Grant();
    }

    /// <summary>Whether a product takes the advertising away.</summary>
    internal static bool IsIn(CatalogueProduct product) =>
        product.Rewards.Exists(one => one.Kind == PurchaseReward.NoAds);

    /// <summary>The player has paid, now or on another device.</summary>
    public static void Grant()
    {
        Settings.SetInt(OwnedKey, 1);
        RemoveBannersAndClips();
        ClearMap();
    }

    private static void RemoveBannersAndClips()
    {
        if (AdMobBanner.HasInstance)
            AdMobBanner.Instance.RemoveBanner();
        if (AdMobInterstitial.HasInstance)
            AdMobInterstitial.Instance.DiscardClip();
        if (OtherGamesBannerController.Instance != null)
            OtherGamesBannerController.Instance.RemoveBanner();
    }

    private static void ClearMap()
    {
        var map = MapScreen.Instance;
        if (map == null)
            return;
        map.Object.Require<RemoveAdsButton>().Hide();
        // This hides the other games, as they are advertising, too.
        map.Object.Require<OtherGamesOnMap>().Refresh();
    }
}
