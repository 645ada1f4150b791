using Pelloria.Engine;
using Pelloria.Game.Tests.Shell;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// The four windows with a catalogue of the makers' other games: how their pages turn, and where a chosen game leads.
/// </summary>
public sealed class CatalogueTests : ScreenTest
{
    /// <summary>
    /// The windows. Two show the banner of the chosen game, which has to be fetched, and the others only icons, which
    /// came with the game. Two are made for wide windows of the desktop.
    /// </summary>
    private const string WithBanners = "MoreGamesMainMenu",
        IconsOnly = "MoreGamesOfflineFinal",
        WideWithBanners = "MoreGamesMainMenu_Windows",
        WideIconsOnly = "MoreGamesMainMenuOfflineWindows";

    /// <summary>Seconds until all pictures have been fetched, and until a page turns by itself.</summary>
    private const float FetchTime = 70,
        PageTime = 6.2f;

    /// <summary>Of the window with banners, when it is upright.</summary>
    private static readonly Page FirstPage = new(Number: 1, Dots: 2, Games: 12),
        SecondPage = new(Number: 2, Dots: 2, Games: 4);

    private static OtherGamesController Lists => OtherGamesController.Instance;

    /// <summary>
    /// The player has agreed to the download, and comes for the third time: all pictures are fetched.
    /// </summary>
    private void FetchAll()
    {
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Settings.SetInt(SessionManager.CountKey, 3);
        Lists.StartLoading();
        Stage.Run(FetchTime);
        Assert.True(Lists.HasAllPictures);
    }

    private GameCatalogue Show(string window, bool isWide = false)
    {
        if (isWide)
            Stage.View.Resize(1280, 720);
        else
            Stage.View.Resize(640, 1136);
        Stage.Run(1);
        var shown = Open(window).Require<GameCatalogue>();
        Stage.Run(0.6f);
        return shown;
    }

    /// <summary>The pages of the open tab.</summary>
    private static SceneObject Pages(GameCatalogue shown) => shown.Object.GetInChildren<CataloguePages>()!.Object;

    private static ChosenGame Choice(GameCatalogue shown) => shown.Object.GetInChildren<ChosenGame>()!;

    /// <param name="Number">The page that is shown, from 1.</param>
    /// <param name="Dots">One for each page; 0 in windows that have none.</param>
    /// <param name="Games">On this page.</param>
    private sealed record Page(int Number, int Dots, int Games);

    /// <summary>What the open tab looks like.</summary>
    private static Page PageOf(GameCatalogue shown)
    {
        var section = Pages(shown);
        var dots = section.Require("Pagging").Children.Where(dot => dot.ActiveSelf).ToList();
        var content = section.Require("view/content");
        var page = (int)MathF.Round(-content.AnchoredPosition.X / content.Children[0].Rect!.Size.X);
        if (dots.Count > 0)
            Assert.Equal(page, dots.FindIndex(dot => dot.Require<ImageView>().Sprite == "page-dot-now"));
        var rows = content.Children[page + 1].Children;
        return new Page(page + 1, dots.Count, rows.Sum(row => row.Children.Count(slot => slot.ActiveSelf)));
    }

    /// <param name="games">How many games each page has.</param>
    /// <param name="gamesForKids">The same in the tab for kids.</param>
    [Theory]
    [InlineData(WithBanners, false, new[] { 12, 4 }, new[] { 9 })]
    [InlineData(WithBanners, true, new[] { 8, 8 }, new[] { 8, 1 })]
    [InlineData(IconsOnly, false, new[] { 16 }, new[] { 9 })]
    [InlineData(IconsOnly, true, new[] { 16 }, new[] { 9 })]
    [InlineData(WideWithBanners, true, new[] { 16 }, new[] { 9 })]
    [InlineData(WideIconsOnly, false, new[] { 16 }, new[] { 9 })]
    public void Pages_turn_by_themselves_and_the_last_is_followed_by_the_first(
        string window,
        bool isWide,
        int[] games,
        int[] gamesForKids
    )
    {
        FetchAll();
        var shown = Show(window, isWide);
        AssertPage(1, games);
        Stage.Run(PageTime);
        AssertPage(games.Length > 1 ? 2 : 1, games);
        // The time of the second page begins when the strip has stopped moving.
        Stage.Run(PageTime + 0.2f);
        AssertPage(1, games);

        shown.OnKidsButtonClick();
        Stage.Run(0.6f);
        AssertPage(1, gamesForKids);
        Assert.Equal("Child", Settings.GetText("MoreGames_LastSelectedTab"));
        Assert.Equal(1, Settings.GetInt("isChildTabOpen"));

        void AssertPage(int number, int[] gamesOfPages)
        {
            var hasDots = window is WithBanners or IconsOnly;
            Assert.Equal(new(number, hasDots ? gamesOfPages.Length : 0, gamesOfPages[number - 1]), PageOf(shown));
        }
    }

    [Fact]
    public void Whatever_shape_the_window_takes_the_map_is_not_seen_beside_the_games()
    {
        Lists.StartLoading();
        var shown = Show(IconsOnly);
        foreach (var (width, height) in new[] { (1136, 640), (1300, 365), (400, 1200), (700, 700) })
        {
            Stage.View.Resize(width, height);
            Stage.Run(1);
            var ground = shown.Object.Require("ground").Rect!.Size;
            var window = shown.Object.Rect!.Size;
            Assert.True(
                ground.X >= window.X - 0.1f && ground.Y >= window.Y - 0.1f,
                $"{width} by {height}: {ground} behind {window}"
            );
        }
    }

    [Fact]
    public void A_swipe_turns_a_page_and_a_short_one_does_not()
    {
        FetchAll();
        var shown = Show(WithBanners);
        Swipe(400, 330);
        Assert.Equal(FirstPage, PageOf(shown));
        Swipe(400, 300);
        Assert.Equal(SecondPage, PageOf(shown));
        Swipe(400, 200);
        Assert.Equal(SecondPage, PageOf(shown));
        Swipe(200, 400);
        Assert.Equal(FirstPage, PageOf(shown));

        // Released above the pages.
        Stage.Service<InputService>().Script = new InputScript(Stage, "drag 400,300 200,900 0.2");
        Stage.Run(1);
        Assert.Equal(FirstPage, PageOf(shown));

        void Swipe(int fromX, int toX)
        {
            Stage.Service<InputService>().Script = new InputScript(Stage, $"drag {fromX},300 {toX},300 0.2");
            Stage.Run(1);
        }
    }

    [Fact]
    public void Arrows_turn_pages_and_say_where_there_is_another()
    {
        // With the games twice there is a second page.
        FetchAll();
        Lists.ShownGames.AddRange(Lists.ShownGames.ToList());
        var shown = Show(WideWithBanners, isWide: true);
        Assert.Equal(FirstPage with { Games = 28 }, PageOf(shown));
        Assert.Equal(("page-arrow-off", "page-arrow"), (Arrow("Previous"), Arrow("Next")));

        Tap("Next");
        Stage.Run(0.7f);
        Assert.Equal(SecondPage, PageOf(shown));
        Assert.Equal(("page-arrow", "page-arrow-off"), (Arrow("Previous"), Arrow("Next")));

        Stage.Run(PageTime);
        Assert.Equal(FirstPage with { Games = 28 }, PageOf(shown));
        Assert.Equal(("page-arrow-off", "page-arrow"), (Arrow("Previous"), Arrow("Next")));

        string Arrow(string name) =>
            shown.Object.Require($"Landscape/Parent/BottomPart/Navigation/{name}/Image").Require<ImageView>().Sprite;
    }

    [Fact]
    public void A_chosen_game_has_the_frame_in_both_layouts_and_its_banner_leads_to_its_page()
    {
        FetchAll();
        var shown = Show(WithBanners);
        Assert.Equal("MOTHPOST", Choice(shown).Frame!.Parent!.Name);

        Tap("TIDECLOCK");
        Stage.Run(0.5f);
        Assert.Equal("Tideclock", shown.Object.Require("Portrait/Parent/TopParent/txt-name").Require<TextView>().Text);

        Stage.View.Resize(1280, 720);
        Stage.Run(1);
        Assert.Equal("TIDECLOCK", Choice(shown).Frame!.Parent!.Name);
        Assert.True(Choice(shown).Frame!.ActiveInTree);

        Choice(shown).OnBannerClick();
        Stage.Run(0.5f);
        Assert.Equal(
            "market://details?id=com.talmesh.tideclock&referrer=utm_source%3DSA%26utm_campaign%3DPELLORIA",
            StorePage.Address
        );
        Assert.Equal(
            "Tideclock",
            ServiceWindow.Newest!.Object.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().Text
        );
    }

    [Fact]
    public void A_chosen_game_that_left_the_list_gives_way_to_the_first()
    {
        FetchAll();
        Settings.SetText("MoreGames_LastSelectedGameParent", "GONE");
        Show(WithBanners);
        Assert.Equal(Lists.ShownGames[0].GameId, Settings.GetText("MoreGames_LastSelectedGameParent"));
    }

    [Fact]
    public void Until_the_banners_have_come_their_catalogue_has_the_games_that_came_with_this_one()
    {
        Lists.StartLoading();
        var shown = Show(WithBanners);
        Assert.Equal(FirstPage, PageOf(shown));
        Tap("TIDECLOCK");
        Stage.Run(0.5f);
        Choice(shown).OnBannerClick();
        Stage.Run(0.5f);
        Assert.StartsWith("market://details?id=com.talmesh.tideclock&", StorePage.Address, StringComparison.Ordinal);
    }

    /// <summary>The window, and the one that opens in place of a game's page without a network.</summary>
    [Theory]
    [InlineData(IconsOnly, "CommonPopup")]
    [InlineData(WideIconsOnly, "ConnectionLostPopup")]
    public void Before_anything_has_come_a_tap_on_an_icon_leads_to_its_page(string window, string whenOffline)
    {
        Lists.StartLoading();
        var shown = Show(window, isWide: true);
        Assert.False(shown.Object.Require("Landscape/Head/TopPanel").ActiveSelf);

        var icon = shown.Object.SelfAndDescendants().First(icon => icon.Name == "MOONLEAK");
        shown.OnStoreIconClick(icon);
        Stage.Run(0.5f);
        Assert.StartsWith("market://details?id=com.talmesh.moonleak&", StorePage.Address, StringComparison.Ordinal);
        ServiceWindow.Newest!.OnClose();
        Stage.Run(0.5f);

        Online.Switches.IsOffline = true;
        shown.OnStoreIconClick(icon);
        Stage.Run(0.5f);
        Assert.Equal(whenOffline, Stack.PeekScreen()!.Name);
        Assert.Equal(1, Settings.GetInt("MoreGamesOpen"));
    }
}
