/*
 * Tests the banner that turns from game to game, through its shared Instance. Make spawns it from
 * its template and Show places it at the top left; after that a test lets time pass, resizes the
 * window, shows a film or grants the removal of advertising. The results are read from Shown, the
 * game's name or "none", and from Scale, which is zero while the banner has no room.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The banner that advertises other games of this maker, one after the other.</summary>
public sealed class HouseBannerTests : StageTest
{
    private static OtherGamesBannerController Banner => OtherGamesBannerController.Instance!;

    private static string Shown => Banner.IsShown ? Banner.ShownGame!.GameName : "none";

    private static Vector3 Scale => Banner.Object.Require("MainContent").LocalScale;

    /// <summary>
    /// Spawned inactive so that set can change the list of games before the banner first wakes up.
    /// The window is resized first because 1280 by 800 is a size with room for the banner.
    /// </summary>
    private void Make(Action<OtherGamesBannerController>? set = null)
    {
        Stage.View.Resize(1280, 800);
        var made = Templates.Load("Interface/StaticBanner")!.Spawn(active: false);
        set?.Invoke(made.Require<OtherGamesBannerController>());
        made.SetActive(true);
        Stage.Step();
    }

    private static void Show(BannerShape type = BannerShape.Square) =>
        Banner.ShowBanner(type, new BannerPlace(VerticalAlignment.Top, HorizontalAlignment.Left, new(20, 30)));

    [Fact]
    public void It_goes_from_game_to_game_in_their_order()
    {
        Make(banner => banner.Games[0].Priority = 9);
        Show();
        List<string> seen = [Shown];
        // A new game comes every 4. There are four games, so the fifth name is the first again.
        for (var i = 0; i < 4; i++)
        {
            Stage.Run(4);
            seen.Add(Shown);
        }

        Assert.Equal(["Pawlas", "Moonleak", "Cloud Barber", "Moth Post", "Pawlas"], seen);

        Stage.Run(1);
        Assert.Equal("banner-square-PAWLAS", Banner.Picture!.Object.Require<ImageView>().Sprite);
        // The place asks for 30 down from the top edge, which becomes -30 because the anchored
        // position counts upwards.
        Assert.Equal(new Vector2(20, -30), Banner.AdViewPanel!.AnchoredPosition);
        Banner.RemoveBanner();

        // It begins with the first one again.
        Stage.Run(5);
        Show();
        Assert.Equal("Pawlas", Shown);
    }

    [Fact]
    public void Its_button_is_seen_again_if_the_banner_was_hidden_on_the_way_to_the_next_game()
    {
        Make();
        Show();
        // At 4.5 the change that began at 4 is still under way, so the banner is removed in the
        // middle of it. One step after the next showing the button must already have its full
        // size.
        Stage.Run(4.5f);
        Banner.RemoveBanner();
        Stage.Run(2);
        Show();
        Stage.Step();
        Assert.Equal(Vector3.One, Banner.Picture!.PlayButton!.LocalScale);
    }

    [Fact]
    public void Games_without_a_picture_of_that_shape_or_switched_off_are_left_out()
    {
        Make(banner =>
        {
            banner.Games[0].FlatPicture = "";
            banner.Games[1].IsEnabledForAds = false;
        });
        // The first game has no flat picture and the second is switched off, so the turn falls to
        // the next one that has both.
        Show(BannerShape.Flat);
        Assert.Equal("Moonleak", Shown);

        Make(banner => banner.Games.Clear());
        Show();
        Assert.Equal("none", Shown);
    }

    [Theory]
    [InlineData(800, 1280, 0)]
    [InlineData(800, 800, 0)]
    [InlineData(1280, 800, 1)]
    [InlineData(2400, 1000, 0)]
    public void Only_wide_windows_have_room_for_it(int width, int height, int scale)
    {
        Make();
        Show();
        // Resized after showing, so the banner has to react to the new size. Width to height is
        // 1.6 in the case with room and 2.4 in the last one, which is too wide.
        Stage.View.Resize(width, height);
        Stage.Step();
        Assert.Equal(new Vector3(scale), Scale);
    }

    [Fact]
    public void It_stays_away_from_a_film_when_the_window_is_resized()
    {
        Make();
        Show();
        Banner.Room.SetFilmShown(true);
        // 1200 by 800 has room for the banner, as the last check shows, so only the film keeps it
        // at zero.
        Stage.View.Resize(1200, 800);
        Stage.Step();
        Assert.Equal(Vector3.Zero, Scale);

        Banner.Room.SetFilmShown(false);
        Assert.Equal(Vector3.One, Scale);
    }

    [Fact]
    public void Who_has_bought_the_game_free_of_advertising_sees_none()
    {
        Make();
        Show();
        // Takes away the banner that is being shown, at once, and makes later calls of Show do
        // nothing.
        AdRemoval.Grant();
        Assert.Equal("none", Shown);
        Show();
        Assert.Equal("none", Shown);
    }

    /// <summary>
    /// The two captions are chosen separately: for "SK" only the second is translated, and the
    /// first stays English.
    /// </summary>
    [Theory]
    [InlineData("DE", "JETZT SPIELEN", "Werbung entfernen")]
    [InlineData("SK", "PLAY NOW", "Odstránenie reklám")]
    [InlineData("en", "PLAY NOW", "Remove Ads")]
    public void Its_buttons_speak_more_languages_than_the_game(string language, string play, string remove) =>
        Assert.Equal((play, remove), BannerCaptions.Of(language));
}
