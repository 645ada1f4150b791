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

    internal static bool IsIn(SkuData product) => product.purchaserewardsdata.Exists(one => one.rewardtype == PurchaseRewards.NoAds);

    public static void Grant()
    {
        Settings.SetInt(Key, 1);
        if (AdMobController_Banner.HasInstance) AdMobController_Banner.Instance.Drop();
        if (AdMobController_Interstitial.HasInstance) AdMobController_Interstitial.Instance.Drop();
        if (StaticBannerAdsController.Instance != null) StaticBannerAdsController.Instance.DisableBannerAd();
        if (EpisodeScreen.instance is not { } map || map == null) return;
        if (map.removeAdsContent != null) map.removeAdsContent.SetActive(false);
        map.Object.ShowPart("SafeArea/btn-removeAds", false);
        map.CheckForSpotAds();
    }
}
