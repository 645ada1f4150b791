using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes room for an advertising banner at the lower edge while a level is played, and hides the banner while a window
/// lies over the board.
/// </summary>
public partial class BoardInput
{
    /// <summary>A window that is so much wider than high has room for the banner beside the board.</summary>
    private const float WideRatio = 1.5f;

    /// <summary>A banner was there when the level began. If not, none is shown until the level ends.</summary>
    private bool hadBannerAtStart;

    public void UpdateBanner()
    {
        var banner = AdMobBanner.Instance;
        hadBannerAtStart = banner.IsBannerAvailable();
        if (hadBannerAtStart)
        {
            if (Stage.Current.View.Aspect < WideRatio && LevelScreen.BuiltBoard != null)
                BannerAdController.LeaveRoom();
            BannerAdController.ShowBanner();
        }
        else
            BannerAdController.HideBanner();
        MakeRoomForBanner();
    }

    public void MakeRoomForBanner()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || !BannerAdController.IsBannerShown || !hadBannerAtStart)
            return;

        foreach (var part in screen.Object.GetAllBelow<BannerAwarePosition>())
            part.UpdatePosition(part.Object.Name == "Settings-Content");
        foreach (var part in screen.Object.GetAllBelow<BannerAwareSize>())
            part.SetRectSize();
        if (OrientationDetector.IsLandscape)
            BoardLayout.LayOutWide(screen.Object);
        else
            BoardLayout.LayOutUpright(screen.Object, true);
    }

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (Board.Instance == null || !hadBannerAtStart)
            return;
        // Each window says itself what the banner does.
        var change = ScreenStack.Rule(ScreenStack.Instance.ChangingScreen, window =>
            isSpawned ? window.BannerWhenOpened : window.BannerWhenClosed
        );
        if (change == BannerChange.Hide)
            AdMobBanner.Instance.HideBanner();
        if (
            change != BannerChange.Show
            || OrientationDetector.Instance.CurrentOrientation != OrientationDetector.Portrait
        )
            return;
        AdMobBanner.Instance.ShowBanner();
        LevelScreen.Instance!.ShowPowerPanel();
        LevelScreen.Instance!.ShowSettingsPanel();
    }

    public void UnloadBanner() => BannerAdController.HideWithLevel();
}
