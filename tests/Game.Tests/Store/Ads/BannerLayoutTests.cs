/*
 * Checks how the three components that make room for the banner place or size the part they sit
 * on. Make builds a part with the component under test, and SetBanner then changes what the game
 * expects of the banner and tells the layouts to look again. Where no turning of the window is
 * reported, a test calls UpdatePosition itself or switches the part off and on.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Buttons and panels that move, or change their size, to make room for the advertising banner.</summary>
public sealed class BannerLayoutTests : StageTest
{
    private const float PlaceWithBanner = 72,
        PlaceWithoutBanner = 5;

    /// <summary>
    /// The banner's state is changed first, because the layouts read it when the orientation is
    /// reported. The window ends upright each time, so a test that needs landscape must turn it
    /// afterwards.
    /// </summary>
    private static void SetBanner(bool isThere)
    {
        if (isThere)
            BannerAdController.ExpectBanner();
        else
            BannerAdController.HideBanner();
        // Layouts look again when they are told that the window has been turned, as when the banner comes.
        OrientationDetector.Instance.SetOrientation(Orientation.Portrait);
    }

    /// <summary>Makes an upright window with one part of 100 by 50 in it.</summary>
    private static T Make<T>(string name, Action<T> set)
        where T : Component, new()
    {
        OrientationDetector.Instance.SetOrientation(Orientation.Portrait);
        var part = new SceneObject(name);
        part.GetOrAddRect().SizeDelta = new Vector2(100, 50);
        // The part is off while the component is added and set, so it is first switched on with
        // its values in place.
        part.SetActive(false);
        var component = part.Add<T>();
        set(component);
        part.SetActive(true);
        return component;
    }

    [Fact]
    public void What_has_gone_up_comes_down_by_the_same()
    {
        // The height equals the one Make gives the part, so the growth is 160 - 50 = 110.
        const float rise = 80,
            height = 50,
            heightWithBanner = 160;
        var part = Make<BannerAwareShift>("btn", shift =>
        {
            shift.Rise = rise;
            shift.Growth = heightWithBanner - height;
        }).Object;
        // One round would not show a shift that adds up: if the part did not come down fully, the
        // second round would start too high and miss 80.
        for (var i = 0; i < 3; i++)
        {
            SetBanner(isThere: true);
            part.SetActive(false);
            part.SetActive(true);
            Assert.Equal((rise, heightWithBanner), (part.AnchoredPosition.Y, part.Rect!.SizeDelta.Y));

            // The banner leaves while the part is off, so the part has to be right again once it
            // is back on.
            part.SetActive(false);
            SetBanner(isThere: false);
            part.SetActive(true);
            Assert.Equal((0, height), (part.AnchoredPosition.Y, part.Rect!.SizeDelta.Y));
        }
    }

    [Theory]
    [InlineData(true, PlaceWithBanner)]
    [InlineData(false, PlaceWithoutBanner)]
    public void A_part_has_a_place_with_and_one_without(bool hasBanner, float expected)
    {
        var part = Make<BannerAwarePosition>("btn", position =>
        {
            position.PortraitPositionWithBanner = new(0, PlaceWithBanner);
            position.PortraitPositionWithoutBanner = new(0, PlaceWithoutBanner);
        });
        SetBanner(hasBanner);
        Assert.Equal(expected, part.Object.AnchoredPosition.Y);

        // Without a network there is no banner.
        Online.Switches.IsOffline = true;
        // Going offline reports no turning, so the update is asked for by hand. The first case
        // moves from 72 to 5, the second stays at 5.
        part.UpdatePosition();
        Assert.Equal(PlaceWithoutBanner, part.Object.AnchoredPosition.Y);
    }

    [Fact]
    public void The_pause_menu_goes_up_only_for_a_banner_that_is_seen()
    {
        var part = Make<BannerAwarePosition>("Settings-Content", position =>
        {
            position.PortraitPositionWithBanner = new(0, PlaceWithBanner);
            position.WaitsForBanner = true;
        });
        // The banner is only expected here, not yet loaded or shown, so a part with WaitsForBanner
        // stays at 0. No place without a banner is set in this test.
        SetBanner(isThere: true);
        part.UpdatePosition();
        Assert.Equal(0, part.Object.AnchoredPosition.Y);

        BannerLoader.Instance.SimulateLoaded();
        AdMobBanner.Instance.ShowOrRequestBanner();
        Stage.Step();
        part.UpdatePosition();
        Assert.Equal(PlaceWithBanner, part.Object.AnchoredPosition.Y);
    }

    [Fact]
    public void A_part_has_a_size_with_and_one_without()
    {
        // The three sizes differ, so each check shows which one was taken.
        Vector2 withBanner = new(10, 20),
            withoutBanner = new(10, 40),
            inLandscape = new(70, 10);
        var part = Make<BannerAwareSize>("bar", size =>
        {
            size.PortraitSizeWithBanner = withBanner;
            size.PortraitSizeWithoutBanner = withoutBanner;
            size.LandscapeSizeWithoutBanner = inLandscape;
        }).Object;

        SetBanner(isThere: true);
        Assert.Equal(withBanner, part.Rect!.SizeDelta);
        SetBanner(isThere: false);
        Assert.Equal(withoutBanner, part.Rect!.SizeDelta);
        // The banner is already gone at this point, so only the turning can bring the third size.
        OrientationDetector.Instance.SetOrientation(Orientation.Landscape);
        Assert.Equal(inLandscape, part.Rect!.SizeDelta);
    }
}
