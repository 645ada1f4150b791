using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// The page of another game in the store, and the strip that leads there from the foot of a screen.
/// </summary>
public sealed class StorePageTests : StageTest
{
    [Fact]
    public void With_a_store_the_browser_shows_the_page_and_nothing_else_gets_into_its_address()
    {
        BuildSettings.Instance.AllValues.Find(value => value.Name == "StoreHost")!.Value = "store.example";
        List<string> opened = [];
        WebPage.Opener = page => opened.Add(page.AbsoluteUri);

        StorePage.Open("com.talmesh.pawlas", "A&B=1");
        StorePage.OpenInBrowser("com.talmesh.pawlas");
        StorePage.Open("com.talmesh.pawlas&id=other");
        Assert.Equal(
            [
                "https://store.example/store/apps/details?id=com.talmesh.pawlas&referrer=utm_source%3DSA%26utm_campaign%3DA%2526B%253D1",
                "https://store.example/store/apps/details?id=com.talmesh.pawlas",
            ],
            opened
        );
    }

    /// <summary>
    /// The strip below the screen "LevelFail": 0 is a row of icons, any other number a wide banner. "12;" stands for
    /// all screens, "Other_3;" only for those that it names, in small or in capital letters. The last entry of a screen
    /// counts.
    /// </summary>
    [Theory]
    [InlineData("1", true)]
    [InlineData("12;", true)]
    [InlineData("", false)]
    [InlineData("levelfail_2,Other_0;", true)]
    [InlineData("LevelFail_2,LevelFail_0;", false)]
    [InlineData("Other_3;", false)]
    public void The_strip_below_a_screen_is_chosen_from_outside(string value, bool isWideBanner) =>
        Assert.Equal(isWideBanner, OtherGameStrips.WantsBannerBelow("LevelFail", value));
}
