/*
 * Checks when the advertising banner may be on the screen, and how parts of the layout make room
 * for it. The first class opens the map, starts the advertising and lets stage time pass, then
 * compares what the game expects of the banner with what is really in the scene. The second sets
 * the banner's state directly and reads the position or size that a layout component gives its
 * part. Both work on shared singletons and switches, so the order within a test counts: a switch
 * acts only on the stage time that runs after it is set.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

public sealed class BannerTests : WindowPlayTest
{
    private static AdMobBanner Banner => AdMobBanner.Instance;

    /// <summary>
    /// Three answers that must agree: the game expects a banner, the banner counts as shown, and
    /// its strip is in the scene. Comparing them together catches a strip left behind, or room kept
    /// for nothing.
    /// </summary>
    private static (bool IsMeant, bool IsShown, bool IsSeen) State =>
        (BannerAdController.IsBannerExpected, Banner.IsShown, Stage.Current.Find("Services/BannerStrip") != null);

    /// <summary>
    /// Leaves a banner on the map of level 13. NoClips has to be off before the banner is switched
    /// on, since a request that fails is not repeated.
    /// </summary>
    private void Open()
    {
        OpenMap(13);
        Online.Switches.NoClips = false;
        AdMobController.Instance.InitializeAds();
        Stage.Run(0.5f);
        Banner.Switch(true);
        Stage.Run(6);
    }

    [Fact]
    public void It_keeps_the_game_upright_and_leaves_when_a_window_needs_the_room_or_it_is_bought_away()
    {
        Open();
        // The window is wider than tall, yet the layout must stay portrait as long as the banner
        // is there.
        Stage.View.Resize(1280, 800);
        Stage.Run(1);
        Assert.Equal((true, true, true), State);
        Assert.Equal(OrientationDetector.Portrait, OrientationDetector.Instance.CurrentOrientation);
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal((false, false, false), State);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal((true, true, true), State);
        AdRemoval.Grant();
        Stage.Run(1);
        Assert.Equal((false, false, false), State);
        Assert.Equal(OrientationDetector.LandscapeLeft, OrientationDetector.Instance.CurrentOrientation);
        // Closing a window brought the banner back before; after the purchase the same steps must
        // not.
        ScreenStack.Instance.OpenScreen("LifeScreen");
        Stage.Run(1);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal((false, false, false), State);
    }

    [Fact]
    public void On_the_desktop_there_is_none_until_it_is_switched_on_and_after_it_is_switched_off()
    {
        OpenMap(13);
        Online.Switches.NoClips = false;
        AdMobController.Instance.InitializeAds();
        // Longer than the wait that follows Switch(true), so the missing request is not just a
        // late one.
        Stage.Run(8);
        Assert.False(Banner.HasBannerOrRequestsOne());
        Assert.DoesNotContain(Online.Current.History, line => line.StartsWith("load banner", StringComparison.Ordinal));
        Banner.Switch(true);
        Stage.Run(6);
        Assert.True(Banner.HasBannerOrRequestsOne());
        Banner.Switch(false);
        Stage.Run(0.2f);
        Assert.Equal((false, false, false), State);
        Assert.False(Banner.HasBannerOrRequestsOne());
    }

    [Fact]
    public void A_banner_that_arrives_while_there_is_no_room_waits()
    {
        Open();
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        Banner.RequestBanner();
        Stage.Run(1);
        // Loaded and shown are separate: the banner is kept while the shop covers the map, and
        // appears on the way back without another request.
        Assert.Equal((true, (false, false, false)), (Banner.IsLoaded, State));
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal((true, true, true), State);
    }

    [Fact]
    public void After_a_failure_nobody_is_asked_again()
    {
        OpenMap(13);
        AdMobController.Instance.InitializeAds();
        Stage.Run(0.5f);
        Banner.Switch(true);
        Stage.Run(6);
        // Clips become available only now, after the one request has failed, so a second request
        // would succeed and show up in the history.
        Online.Switches.NoClips = false;
        Assert.False(Banner.HasBannerOrRequestsOne());
        Stage.Run(3);
        Assert.Single(Online.Current.History, line => line.StartsWith("load banner", StringComparison.Ordinal));
    }

    /// <summary>
    /// The two flags are the answers on a usual screen and on an extra tall one: ShopScreen gets a
    /// banner only on the tall one, ShopScreen_4 on neither.
    /// </summary>
    [Theory]
    [InlineData("League_Upgrade", false, false)]
    [InlineData("ShopScreen_4", false, false)]
    [InlineData("ShopScreen", false, true)]
    [InlineData("DailyRewards", false, true)]
    [InlineData("EpisodeScreen", true, true)]
    public void Some_windows_have_no_room_for_it(string window, bool usual, bool tall)
    {
        ScreenShape.Instance.IsExtraTall = false;
        Assert.Equal(usual, BannerAdController.AllowsBanner(window));
        ScreenShape.Instance.IsExtraTall = true;
        Assert.Equal(tall, BannerAdController.AllowsBanner(window));
    }
}

public sealed class BannerLayoutTests : StageTest
{
    private static void Load(bool isLoaded)
    {
        if (isLoaded)
            BannerAdController.LeaveRoom();
        else
            BannerAdController.HideWithLevel();
        // Layouts look again when they are told that the window has been turned, as when the banner comes.
        OrientationDetector.Instance.NotifyOrientationChanged();
    }

    /// <summary>
    /// Builds a part of 100 by 50 in portrait. The object is inactive while the component is added,
    /// so that set has filled in the fields before the part first becomes active.
    /// </summary>
    private static T Make<T>(string name, Action<T> set)
        where T : Component, new()
    {
        OrientationDetector.Instance.LayOut(OrientationDetector.Portrait);
        var part = new SceneObject(name);
        part.AddRect().SizeDelta = new Vector2(100, 50);
        part.SetActive(false);
        var component = part.Add<T>();
        set(component);
        part.SetActive(true);
        return component;
    }

    [Theory]
    [InlineData("btn", 80)]
    [InlineData("ComingSoon-Pre", 40)]
    public void What_has_gone_up_comes_down_by_the_same(string name, float rise)
    {
        var part = Make<BannerAwareShift>(name, part => (part.Rises, part.Grows) = (true, true)).Object;
        // Three rounds show that nothing adds up. For "btn", switching the part off and on under a
        // banner must leave it at 80, not 160, and its height at 50 + 110 = 160. The banner then
        // goes while the part is inactive, so the part has to come down when it is activated
        // again.
        for (var i = 0; i < 3; i++)
        {
            Load(true);
            part.SetActive(false);
            part.SetActive(true);
            Assert.Equal((rise, 160), (part.AnchoredPosition.Y, part.Rect!.SizeDelta.Y));
            part.SetActive(false);
            Load(false);
            part.SetActive(true);
            Assert.Equal((0, 50), (part.AnchoredPosition.Y, part.Rect!.SizeDelta.Y));
        }
    }

    /// <summary>
    /// At level 841 a part that does not stay goes to -400, which is neither of its two configured
    /// places; with StaysInDeepLevel it keeps 72.
    /// </summary>
    [Theory]
    [InlineData(false, 1, true, 72)]
    [InlineData(false, 1, false, 5)]
    [InlineData(false, 841, true, -400)]
    [InlineData(true, 841, true, 72)]
    public void A_part_has_a_place_with_and_one_without(
        bool staysInDeepLevel,
        int level,
        bool hasBanner,
        float expected
    )
    {
        UserProfile.SetCurrentLevel(level);
        var part = Make<BannerAwarePosition>("btn", part =>
            (part.PortraitPositionWithBanner, part.PortraitPositionWithoutBanner, part.StaysInDeepLevel) = (
                new(0, 72),
                new(0, 5),
                staysInDeepLevel
            )
        );
        Load(hasBanner);
        Assert.Equal(expected, part.Object.AnchoredPosition.Y);
        // Without a network there is no banner.
        Online.Switches.Offline = true;
        // The banner state from Load is unchanged here, so being offline alone must bring the part
        // to 5, even from -400.
        part.UpdatePosition(false);
        Assert.Equal(5, part.Object.AnchoredPosition.Y);
    }

    [Fact]
    public void The_pause_menu_goes_up_only_for_a_banner_that_is_seen()
    {
        var part = Make<BannerAwarePosition>("Settings-Content", part => part.PortraitPositionWithBanner = new(0, 72));
        Load(true);
        // With true, reserved room is not enough: the part stays at 0 until the banner itself has
        // been loaded and shown.
        part.UpdatePosition(true);
        Assert.Equal(0, part.Object.AnchoredPosition.Y);
        AdMobBanner.Instance.NoteLoaded();
        AdMobBanner.Instance.ShowBanner();
        Stage.Step();
        part.UpdatePosition(true);
        Assert.Equal(72, part.Object.AnchoredPosition.Y);
    }

    [Fact]
    public void A_part_has_a_size_with_and_one_without()
    {
        var part = Make<BannerAwareSize>("bar", part =>
            (part.PortraitSizeWithBanner, part.PortraitSizeWithoutBanner, part.LandscapeSizeWithoutBanner) = (
                new(10, 20),
                new(10, 40),
                new(70, 10)
            )
        ).Object;
        Load(true);
        Assert.Equal(new Vector2(10, 20), part.Rect!.SizeDelta);
        Load(false);
        Assert.Equal(new Vector2(10, 40), part.Rect!.SizeDelta);
        // No Load follows, so the change of layout alone must make the part choose its landscape
        // size.
        OrientationDetector.Instance.LayOut(OrientationDetector.LandscapeLeft);
        Assert.Equal(new Vector2(70, 10), part.Rect!.SizeDelta);
    }
}
