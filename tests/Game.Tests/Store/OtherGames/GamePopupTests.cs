/*
 * Checks the popup with a page for each other game, the choice of the banner on such a page, and
 * the pages that turn by themselves below a won level. Tests change the game list or the pictures
 * after Begin and before they open the window, because the pages are made from that data.
 * Stage.Run then lets time pass, and Pages reads the names of the visible pages in their order.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>A popup that has a page with a banner for each of the makers' other games.</summary>
public sealed class GamePopupTests : GameWidgetTest
{
    [Fact]
    public void Each_game_has_a_page_however_often_the_popup_is_shown_and_a_tap_leads_to_its_page()
    {
        Begin();
        var window = Open("MoreGames");
        Stage.Run(0.5f);
        Assert.Equal(Games, Pages(window));

        // The same window is shown again instead of a new one, so pages left over from the first
        // showing would appear twice in the list.
        window.SetActive(false);
        window.SetActive(true);
        Stage.Run(0.5f);
        Assert.Equal(Games, Pages(window));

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
        LocalGameList.Games[0].BannerName += ",lost.png";
        // One missing banner holds back all pages, not just its own. The wait ends between two and
        // four seconds after opening, and then the first game has a page too.
        var window = Open("MoreGames");
        Stage.Run(2);
        Assert.Empty(Pages(window));
        Stage.Run(2);
        Assert.Equal(Games, Pages(window));
    }

    [Fact]
    public void A_game_without_a_banner_has_no_page()
    {
        const string game = "Inkwell Deep";
        Begin();
        // A banner can come from the loaded pictures or from the name in the list, so both are
        // emptied.
        Pictures.PicturesOf(game)!.Banners.Clear();
        LocalGameList.Games.Single(one => one.GameName == game).BannerName = "";
        var window = Open("MoreGames");
        Stage.Run(0.5f);
        Assert.Equal(Games.Except([game]), Pages(window));
    }

    [Theory]
    [InlineData(2, "banner_Moth Post_2")]
    // There are no banners with these numbers: the first one is shown.
    [InlineData(5, "banner_Moth Post_1")]
    [InlineData(-3, "banner_Moth Post_1")]
    public void Which_banner_is_shown_is_chosen_from_outside_and_kept(int number, string banner)
    {
        Begin();
        // As if nothing had come from outside before.
        EngineObject.Destroy(Pictures.Object);
        Pictures.LoadPictures();
        // The number arrives as text, under a key that ends with the game's name.
        FirebaseController.Instance.Config.Apply(
            new Dictionary<string, string> { ["spotad_banner_Moth Post"] = $"{number}" }
        );

        Stage.Run(0.5f);
        Assert.StartsWith(banner, Pictures.BannerOf("Moth Post"), StringComparison.Ordinal);

        // The key is now gone from the configuration, but the choice made before must stay.
        FirebaseController.Instance.Config.Apply(new Dictionary<string, string>());
        Assert.StartsWith(banner, Pictures.BannerOf("Moth Post"), StringComparison.Ordinal);
    }

    [Fact]
    public void Below_a_won_level_pages_turn_to_the_last_one_and_back()
    {
        Begin();
        var window = Open("TryOtherGameScreenLC");
        var pages = window.GetInChildren<OtherGamePages>()!;
        // Page 0 is entered beforehand, as only changes are recorded from here on.
        List<int> seen = [0];
        for (var i = 0; i < 50; i++)
        {
            Stage.Run(1);
            if (pages.CurrentPage != seen[^1])
                seen.Add(pages.CurrentPage);
        }

        // Five pages take four turns up and four back, which makes nine entries with the first
        // one.
        Assert.Equal([0, 1, 2, 3, 4, 3, 2, 1, 0], seen.Take(9));
        Assert.Equal(Games.Length, pages.DotPanel!.Children.Count);
    }

    private static string[] Pages(SceneObject window) =>
        [
            .. window
                .GetAllInChildren<TryOtherGameScreen>()[0]
                .GamePanel!.Children.Where(page => page.ActiveSelf)
                .Select(page => page.Name),
        ];
}
