using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes room for an advertising banner at the lower edge while a level is played, and hides the banner while a window
/// that asks for that lies over the board.
/// </summary>
public sealed class LevelAdBanner : Component
{
    /// <summary>A window that is so much wider than high has room for the banner beside the board.</summary>
    private const float WideRatio = 1.5f;

    private const float StartDelay = 1;

    /// <summary>
    /// A banner was there when the level began. If not, this class leaves the banner alone until the level ends.
    /// </summary>
    private bool hadBannerAtStart;

    protected override void OnEnable()
    {
        ScreenEvents.OnScreenChanged += OnScreenChanged;
        CallLater(nameof(ShowFirstBanner), StartDelay);
    }

    protected override void OnDisable()
    {
        ScreenEvents.OnScreenChanged -= OnScreenChanged;
        CancelCalls(nameof(ShowFirstBanner));
    }

    public void ShowFirstBanner()
    {
        hadBannerAtStart = AdMobBanner.Instance.TryPrepareBanner();
        if (!hadBannerAtStart)
        {
            BannerAdController.HideBanner();
            return;
        }

        var hasRoomBesideBoard = Stage.Current.View.Aspect >= WideRatio;
        if (!hasRoomBesideBoard && LevelScreen.BuiltBoard != null)
            BannerAdController.ExpectBanner();
        BannerAdController.ShowBanner();
        MakeRoom();
    }

    private static void MakeRoom()
    {
        var screen = LevelScreen.Instance;
        if (screen == null || !BannerAdController.IsBannerExpected)
            return;
        foreach (var part in screen.Object.GetAllInChildren<BannerAwarePosition>())
            part.UpdatePosition();
        foreach (var part in screen.Object.GetAllInChildren<BannerAwareSize>())
            part.SetRectSize();
        if (OrientationDetector.IsLandscape)
            BoardPlacer.LayOutLandscape(screen.Object);
        else
            BoardPlacer.LayOutPortrait(screen.Object, hasBanner: true);
    }

    /// <summary>A window has opened or closed over the board.</summary>
    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (Board.Instance == null || !hadBannerAtStart)
            return;
        // Each window says itself what the banner does.
        var change = ScreenEvents.ChangingScreen.Query(window =>
            isSpawned ? window.BannerWhenOpened : window.BannerWhenClosed
        );
        // Only the banner itself goes and comes. BannerAdController would also give its room to the board.
        if (change == BannerChange.Hide)
            AdMobBanner.Instance.HideBanner();
        if (change == BannerChange.Show && !OrientationDetector.IsLandscape)
            AdMobBanner.Instance.ShowOrRequestBanner();
    }
}
