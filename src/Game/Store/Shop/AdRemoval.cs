/*
 * Keeps the ad-free state in one integer setting and applies a new grant to whatever advertising
 * exists at that moment. A purchase arrives through Bought, which looks at the product's rewards,
 * while purchases restored or read from the cloud call Grant directly.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The game free of advertising. It holds from the moment it is bought, wherever the player is then.</summary>
public static class AdRemoval
{
    public const string Product = "com.talmesh.pelloria.removeads";

    internal const string Key = "removeAds";

    public static bool IsOwned => Settings.GetInt(Key) == 1;

    public static void Bought(BoughtProduct purchase)
    {
        if (IsIn(purchase.Product)) Grant();
    }

    internal static bool IsIn(CatalogueProduct product) => product.Rewards.Exists(one => one.Kind == PurchaseReward.NoAds);

    public static void Grant()
    {
        Settings.SetInt(Key, 1);
        if (AdMobBanner.HasInstance) AdMobBanner.Instance.Drop();
        if (AdMobInterstitial.HasInstance) AdMobInterstitial.Instance.Drop();
        if (OtherGamesBannerController.Instance != null) OtherGamesBannerController.Instance.DisableBannerAd();
        // The setting is already written by now, so without a map only the display work is
        // skipped.
        if (MapScreen.Instance is not { } map || map == null) return;
        if (map.RemoveAdsContent != null) map.RemoveAdsContent.SetActive(false);
        map.Object.ShowPart("SafeArea/btn-removeAds", false);
        map.ShowOtherGames();
    }
}
