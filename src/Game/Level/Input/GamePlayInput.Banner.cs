/*
 * Lets one check for a banner decide how the board is laid out and whether windows may switch the
 * banner. OnEnable schedules CheckForLoadBannerAd, which stores the answer and then arranges the
 * board. The window handler returns early if that answer was no, so a banner that arrives later is
 * not shown by it. The layout also depends on the shared flag BannerAdController.isBannerAdLoaded.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes room for the banner while a level is played, and hides it while windows lie over the board.</summary>
public partial class GamePlayInput
{
    private const float WideRatio = 1.5f;

    /// <summary>A banner was there when the present level began.</summary>
    public bool isbannerAdAvaliableforThis;

    public void CheckForLoadBannerAd()
    {
        var banner = AdMobController_Banner.Instance;
        isbannerAdAvaliableforThis = banner.isBannerAvaiable();
        if (isbannerAdAvaliableforThis)
        {
            // A 1080 by 1920 view has an aspect of about 0.56 and sets the flag once a board is
            // built; 1920 by 1080 gives about 1.78 and skips this.
            if (Stage.Current.View.Aspect < WideRatio && GamePlayUI.BuiltBoard != null) BannerAdController.isBannerAdLoaded = true;
            BannerAdController.LoadBannerAd();
        }
        else BannerAdController.UnloadBannerAd();
        // Must come last, as it reads both flags.
        SetBoardOrientation();
    }

    public void SetBoardOrientation()
    {
        var screen = GamePlayUI.instance;
        if (screen == null) return;
        if (!BannerAdController.isBannerAdLoaded || !isbannerAdAvaliableforThis)
        {
            if (screen.BannerAdSeparator != null) screen.BannerAdSeparator.SetActive(false);
            return;
        }

        // The argument is true just for the object with this exact name, so renaming that object
        // changes its placement.
        foreach (var part in screen.Object.GetAllBelow<BannerAdPlaceMaker_PositionShift>()) part.PosionSetter(part.Object.Name == "Settings-Content");
        foreach (var part in screen.Object.GetAllBelow<BannerAdPlaceMaker>()) part.SetRectSize();
        if (OrientationDetector.IsLandscape) OrientationChangedTrigger.LayOutWide(screen.Object);
        else OrientationChangedTrigger.LayOutUpright(screen.Object, true);
    }

    public void OnScreenStatusUpdatedForBanner(bool isSpawned, string screenName)
    {
        if (GamePlay.instance == null || !isbannerAdAvaliableforThis) return;
        var change = StackManager.Rule(StackManager.instance.ChangingScreen,
            window => isSpawned ? window.BannerWhenOpened : window.BannerWhenClosed);
        if (change == BannerChange.Hide) AdMobController_Banner.Instance.HideBanner();
        // Hiding works in either orientation, but showing goes on only in portrait.
        if (change != BannerChange.Show || OrientationDetector.instance.currentOrientation != OrientationDetector.Portrait) return;
        AdMobController_Banner.Instance.ShowBanner();
        GamePlayUI.instance!.ShowPowerPanel();
        GamePlayUI.instance!.ShowSettingPanel();
    }

    public void UnLoadBannerAdFromGameplay()
    {
        BannerAdController.isBannerAdLoaded = false;
        AdMobController_Banner.Instance.HideBanner();
    }
}
