using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>When the advertising banner below the game is there, and that it locks the layout upright.</summary>
public sealed class BannerTests : WindowPlayTest
{
    private static AdMobBanner Banner => AdMobBanner.Instance;

    private const string LoadRequest = "load banner";

    /// <summary>
    /// Room is left for the banner, it is shown, and the strip behind it, too: either all three or none.
    /// </summary>
    private static readonly (bool IsExpected, bool IsShown, bool HasStrip) Visible = (true, true, true),
        Hidden = (false, false, false);

    private static (bool IsExpected, bool IsShown, bool HasStrip) State =>
        (BannerAdController.IsBannerExpected, Banner.IsShown, Stage.Current.Find("Services/BannerStrip") != null);

    private void OpenMapWithBanner()
    {
        OpenMap(level: 13);
        Online.Switches.AreClipsDisabled = false;
        AdService.Instance.StartNow();
        Stage.Run(0.5f);
        Banner.Switch(true);
        Stage.Run(6);
    }

    [Fact]
    public void It_keeps_the_game_upright_and_leaves_when_a_window_needs_the_room_or_it_is_bought_away()
    {
        OpenMapWithBanner();
        Stage.View.Resize(1280, 800);
        Stage.Run(1);
        Assert.Equal(Visible, State);
        Assert.Equal(Orientation.Portrait, OrientationDetector.Instance.CurrentOrientation);

        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal(Hidden, State);

        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(Visible, State);

        AdRemoval.Grant();
        Stage.Run(1);
        Assert.Equal(Hidden, State);
        Assert.Equal(Orientation.Landscape, OrientationDetector.Instance.CurrentOrientation);

        // It does not come back when a window closes.
        ScreenStack.Instance.OpenScreen("LifeScreen");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(Hidden, State);
    }

    [Fact]
    public void On_the_desktop_there_is_none_until_it_is_switched_on_and_after_it_is_switched_off()
    {
        OpenMap(level: 13);
        Online.Switches.AreClipsDisabled = false;
        AdService.Instance.StartNow();
        Stage.Run(8);
        Assert.False(Banner.TryPrepareBanner());
        Assert.DoesNotContain(Online.Current.History, line => line.StartsWith(LoadRequest, StringComparison.Ordinal));

        Banner.Switch(true);
        Stage.Run(6);
        Assert.True(Banner.TryPrepareBanner());

        Banner.Switch(false);
        Stage.Run(0.2f);
        Assert.Equal(Hidden, State);
        Assert.False(Banner.TryPrepareBanner());
    }

    [Fact]
    public void A_banner_that_arrives_while_there_is_no_room_waits()
    {
        OpenMapWithBanner();
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);

        // The next banner is loaded while the shop is open.
        BannerLoader.Instance.DiscardBanner();
        Banner.TryPrepareBanner();
        Stage.Run(1);
        Assert.True(BannerLoader.Instance.IsLoaded);
        Assert.Equal(Hidden, State);

        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(Visible, State);
    }

    [Fact]
    public void After_a_failure_nobody_is_asked_again()
    {
        OpenMap(level: 13);
        // Clips and banners cannot be loaded yet, so the first request fails.
        AdService.Instance.StartNow();
        Stage.Run(0.5f);
        Banner.Switch(true);
        Stage.Run(6);

        Online.Switches.AreClipsDisabled = false;
        Assert.False(Banner.TryPrepareBanner());
        Stage.Run(3);
        Assert.Single(Online.Current.History, line => line.StartsWith(LoadRequest, StringComparison.Ordinal));
    }

    /// <summary>Whether there is room on a usual display, and on an extra tall one.</summary>
    [Theory]
    [InlineData("League_Upgrade", false, false)]
    [InlineData("ShopScreen_4", false, false)]
    [InlineData("ShopScreen", false, true)]
    [InlineData("DailyRewards", false, true)]
    [InlineData("EpisodeScreen", true, true)]
    public void Some_windows_have_no_room_for_it(string window, bool hasRoom, bool hasRoomIfTall)
    {
        ScreenShape.Instance.IsExtraTall = false;
        Assert.Equal(hasRoom, BannerRoom.HasRoomIn(window));
        ScreenShape.Instance.IsExtraTall = true;
        Assert.Equal(hasRoomIfTall, BannerRoom.HasRoomIn(window));
    }
}
