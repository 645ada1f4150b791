/*
 * Setting the shared flag comes before showing the banner, and hiding it happens only while that
 * flag is set.
 */
namespace Pelloria.Game;

/// <summary>Whether screens have to leave room for the banner.</summary>
public static class BannerAdController
{
    public static bool isBannerAdLoaded;

    public static void LoadBannerAd()
    {
        // Without a GamePlayInput instance, help counts as closed.
        var isHelpOpen = GamePlayInput.instance != null && GamePlayInput.instance.isHelpOnScreen;
        if (isHelpOpen || !AdMobController_Banner.Instance.isBannerAvaiable()) return;
        isBannerAdLoaded = true;
        AdMobController_Banner.Instance.ShowBanner();
    }

    public static void UnloadBannerAd()
    {
        // A repeated call ends here without hiding again.
        if (!isBannerAdLoaded) return;
        isBannerAdLoaded = false;
        AdMobController_Banner.Instance.HideBanner();
    }
}
