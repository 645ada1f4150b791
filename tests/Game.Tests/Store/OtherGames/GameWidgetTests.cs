/*
 * Checks the small advertisements by what a player would see: names of pages, sprites, widths and
 * the store address that a tap leads to. Most tests call Begin first, which makes a profile and
 * loads the pictures, then open a window with Open or spawn a template with Put, let stage time
 * pass and look at the result. The tests of the map's icon and of the strips skip Begin and fill
 * the lists of OtherGamesController themselves. Pictures, game lists and settings are reached
 * through shared instances, so a test changes them before the widget that reads them is shown.
 */
using Pelloria.Engine;
using Pelloria.Game.Tests.Shell;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// Small advertisements for other games: a popup with banners, a round button on the map, and strips of icons below a
/// screen.
/// </summary>
public sealed class GameWidgetTests : ScreenTests
{
    /// <summary>
    /// The order matters: pages are compared with it one by one, and the round button must follow
    /// it. A sixth game would also change the walk 0 to 4 and back that is written out for the
    /// pages below a won level.
    /// </summary>
    private static readonly string[] Games =
    [
        "Moth Post",
        "Inkwell Deep",
        "Cactus Quartet",
        "The Drifting Inn",
        "Snail Bus Seven",
    ];

    /// <summary>
    /// Asks for the instance at each use, so a test can destroy the manager's object and go on
    /// without holding the old one.
    /// </summary>
    private static GamePictureManager Pictures => GamePictureManager.Instance;

    /// <summary>
    /// The profile gets a moment to start before the pictures are loaded, and the second wait lets
    /// the pictures arrive. Widgets shown earlier might still be waiting for them.
    /// </summary>
    private void Begin()
    {
        new SceneObject("UserProfile").Add<UserProfile>();
        Stage.Run(1);
        Pictures.LoadPictures();
        Stage.Run(1.2f);
    }

    private static SceneObject Put(string template) => Templates.Load(template)!.Spawn(Canvas);

    /// <summary>
    /// Counts only active pages, in the order in which they lie in the panel, so a page that exists
    /// but is hidden does not show up here.
    /// </summary>
    private static string[] Pages(SceneObject window) =>
        [
            .. window
                .GetAllBelow<TryOtherGameScreen>()[0]
                .GamePanel!.Children.Where(page => page.ActiveSelf)
                .Select(page => page.Name),
        ];

    // ---- The popup ----

    [Fact]
    public void Each_game_has_a_page_however_often_the_popup_is_shown_and_a_tap_leads_to_its_page()
    {
        Begin();
        var window = Open("MoreGames");
        Stage.Run(0.5f);
        Assert.Equal(Games, Pages(window));

        // Showing the popup a second time must give the same five pages, neither doubled nor in
        // another order.
        window.SetActive(false);
        window.SetActive(true);
        Stage.Run(0.5f);
        Assert.Equal(Games, Pages(window));

        // The quotation marks are part of the text given to Tap, unlike the plain object name
        // "btn-yes" further below.
        Tap("\"Moth Post\"");
        Stage.Run(1);
        Assert.Equal("/store/apps/details?id=com.talmesh.mothpost", StorePage.Address);
        Assert.DoesNotContain("MoreGames", Names);
    }

    [Fact]
    public void Pictures_that_never_come_are_waited_for_only_a_while()
    {
        Begin();
        // The first game waits for a banner that does not exist.
        var first = LocalGameList.Games[0];
        // BannerName is a list separated by commas, so this adds one more picture to wait for. It
        // holds back all pages, not just the first game's: none is there after 2, and all five are
        // there after 4, the first game's included.
        first.BannerName += ",lost.png";
        var window = Open("MoreGames");
        Stage.Run(2);
        Assert.Empty(Pages(window));
        Stage.Run(2);
        Assert.Equal(Games, Pages(window));

        // Without a banner a game has no page.
        Pictures.PicturesOf("Inkwell Deep")!.Banners.Clear();
        window.SetActive(false);
        // Cuts off the name added above, from the last comma on, so that the next showing has no
        // lost picture to wait for.
        first.BannerName = first.BannerName[..first.BannerName.LastIndexOf(',')];
        // The name is emptied as well as the loaded banners, so nothing is left to wait for
        // either. Four of the five pages remain.
        LocalGameList.Games.Single(game => game.GameName == "Inkwell Deep").BannerName = "";
        window.SetActive(true);
        Stage.Run(0.5f);
        Assert.Equal(Games.Length - 1, Pages(window).Length);
    }

    /// <summary>
    /// The number is part of the banner's name: 2 picks the second one. Both 5 and -3 lead to the
    /// first, so a number that fits no banner still gives a picture.
    /// </summary>
    [Theory]
    [InlineData(2, "banner_Moth Post_2")]
    [InlineData(5, "banner_Moth Post_1")]
    [InlineData(-3, "banner_Moth Post_1")]
    public void Which_banner_is_shown_is_chosen_from_outside_and_kept(int number, string banner)
    {
        Begin();
        // As if nothing had come from outside before.
        EngineObject.Destroy(Pictures.Object);
        Pictures.LoadPictures();
        FirebaseController.Instance.Config.Take(
            new Dictionary<string, string> { ["spotad_banner_Moth Post"] = $"{number}" }
        );

        Stage.Run(0.5f);
        Assert.StartsWith(banner, Pictures.BannerOf("Moth Post"), StringComparison.Ordinal);

        // Settings without an entry for this game must leave the earlier choice as it is.
        FirebaseController.Instance.Config.Take(new Dictionary<string, string>());
        Assert.StartsWith(banner, Pictures.BannerOf("Moth Post"), StringComparison.Ordinal);
    }

    [Fact]
    public void Below_a_won_level_pages_turn_to_the_last_one_and_back()
    {
        Begin();
        var window = Open("TryOtherGameScreenLC");
        var pages = window.GetBelow<OtherGamePages>()!;
        List<int> seen = [0];
        // Looks once per step and notes only changes of page. Fifty steps leave time for the eight
        // turns compared below; later turns are ignored.
        for (var i = 0; i < 50; i++)
        {
            Stage.Run(1);
            if (pages.CurrentPage != seen[^1])
                seen.Add(pages.CurrentPage);
        }

        Assert.Equal([0, 1, 2, 3, 4, 3, 2, 1, 0], seen.Take(9));
        Assert.Equal(Games.Length, pages.DotPanel!.Children.Count);
    }

    // ---- The round button ----

    [Fact]
    public void The_round_button_goes_on_at_each_showing_and_lights_up()
    {
        Begin();
        var button = Put("Map/GamesButton").GetBelow<OtherGameButton>()!;
        var picture = button.Object.Require<ImageView>();
        List<string> seen = [];
        for (var i = 0; i < 6; i++)
        {
            // Each showing starts over with the dim picture and no label, and both change within
            // 1.2. Six showings of five games make the order wrap around once.
            button.Object.SetActive(false);
            button.Object.SetActive(true);
            Assert.Contains("Disabled", picture.Sprite);
            Assert.False(button.Object.Require("label").ActiveSelf);
            Stage.Run(1.2f);
            Assert.Contains("Enabled", picture.Sprite);
            Assert.True(button.Object.Require("label").ActiveSelf);
            seen.Add(picture.Sprite.Split('_')[1]);
        }

        // It begins anywhere, and goes on in the order of the games.
        var first = Array.IndexOf(Games, seen[0]);
        // If the first game seen has index 3, the expected indices are 3, 4, 0, 1, 2, 3. A name
        // that is not in Games gives index -1 and makes the test fail with an exception.
        Assert.Equal(Enumerable.Range(first, 6).Select(i => Games[i % Games.Length]), seen);
    }

    [Fact]
    public void The_maps_game_is_seen_once_one_is_known()
    {
        var list = OtherGamesController.Instance.BuiltInGames;
        var game = list[0];
        list.Clear();
        var button = new SceneObject("games", Canvas);
        // Kept inactive until Icon is set, so the banner does not wake up without its picture.
        button.SetActive(false);
        var icon = button.Add<MenuGameBanner>().Icon = button.Add<ImageView>();
        button.SetActive(true);
        Assert.False(icon.Enabled);

        list.Add(game);
        // The button is not shown anew here: the banner has to notice the added game by itself.
        Stage.Run(1);
        Assert.True(icon.Enabled);
        Assert.Equal(OtherGamesController.Instance.IconOf(game), icon.Sprite);
    }

    // ---- Strips ----

    /// <param name="template">The strip.</param>
    /// <param name="games">How many there are.</param>
    /// <param name="width">At first.</param>
    /// <param name="later">The width when the icons have come.</param>
    /// <param name="whenOffline">The window that opens without a network.</param>
    [Theory]
    [InlineData("UIScreeens/HouseAds", 3, 315, 355, "ConnectionLostPopup")]
    [InlineData("UIScreeens/HouseAds_Levelcomplete", 3, 435, 435, "CommonPopup")]
    [InlineData("UIScreeens/HouseAds_Levelcomplete", 16, 640, 640, "CommonPopup")]
    public void A_strip_is_as_wide_as_its_icons_and_asks_before_it_leads_away(
        string template,
        int games,
        float width,
        float later,
        string whenOffline
    )
    {
        OtherGamesController.Instance.Begin();
        Stage.Run(1);
        OtherGamesController.Instance.ShownGames.AddRange(OtherGamesController.Instance.BuiltInGames.Take(games));
        var strip = Put(template).Require<FittedGameStrip>();
        Stage.Step();
        // Three icons make the second strip 435 wide, but sixteen only 640: the width stops
        // growing, while all sixteen icons are still in the content to be scrolled to.
        Assert.Equal(width, strip.ScrollRect!.Rect!.Size.X);
        Stage.Run(0.5f);
        Assert.Equal(later, strip.ScrollRect.Rect.Size.X);
        Assert.Equal(games, strip.Content!.Children.Count);

        // Of two quick taps the first one counts.
        strip.OnGameIconClick(strip.Content.Children[1]);
        // No stage time passes between the taps, so the address checked after "btn-yes" has to be
        // that of child 1.
        strip.OnGameIconClick(strip.Content.Children[2]);
        Stage.Run(1);
        Tap("btn-yes");
        Stage.Run(0.5f);
        // The closing "&" makes sure that the product id ends there and is not the beginning of a
        // longer one.
        Assert.StartsWith("market://details?id=com.talmesh.kettlepeak&", StorePage.Address, StringComparison.Ordinal);
        ServiceWindow.Newest!.OnClose();
        Stage.Run(1);

        // The same icon now opens a window about the network, and which one depends on the strip.
        Online.Switches.Offline = true;
        strip.OnGameIconClick(strip.Content.Children[1]);
        Stage.Run(0.6f);
        Assert.Equal(whenOffline, Stack.PeekScreen()!.Name);
    }
}
