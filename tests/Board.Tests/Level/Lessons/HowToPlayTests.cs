using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// The window "How to play" with its pages. In a level it begins with the things on the board.
/// </summary>
public sealed class HowToPlayTests : StageTest
{
    [Fact]
    public void Pages_come_in_their_order_and_the_loading_screen_keeps_its_tips()
    {
        var pages = Open(3, -1, 1, 2);
        Assert.Equal("howto-1 next", State(pages));
        pages.ShowNextPage();
        Assert.Equal("howto-2 back next", State(pages));
        pages.ShowNextPage();
        pages.ShowNextPage();
        Assert.Equal("howto-3 back", State(pages));
        pages.ShowPreviousPage();
        pages.ShowPreviousPage();
        Assert.Equal("howto-1 next", State(pages));
        Assert.Equal(4, GameUIController.Instance.LoadingHintScreen!.Require<LoadingHint>().AllTips.Count);
    }

    [Fact]
    public void A_single_page_leads_nowhere()
    {
        var pages = Open(1);
        Assert.Equal("howto-1", State(pages));
        pages.ShowNextPage();
        Assert.Equal("howto-1", State(pages));
    }

    [Fact]
    public void Without_a_page_both_buttons_are_dim()
    {
        var pages = Open(-1);
        Assert.False(pages.PreviousButton!.Interactable);
        Assert.False(pages.NextButton!.Interactable);
        pages.ShowNextPage();
        pages.ShowPreviousPage();
    }

    /// <summary>
    /// The things on the board are explained first: the player may have seen their lessons months ago.
    /// </summary>
    /// <param name="level">A level of the road. If it was made anew, these tests need another one for the same
    /// case.</param>
    /// <param name="things">Pictures of the pages before the usual ones.</param>
    [Theory]
    [InlineData("612", "tube-worm boss objSixLayer")] // a boss with worms
    [InlineData("2109", "frog Licorice")] // creatures
    [InlineData("1090", "counter_1 water-drop Obj_Frozenfruit objLayer")] // counters that enter from the top
    [InlineData("1957", "HoneyBee-4 shapedHcObj objHoneyComb Health_4")] // bees that make honey jars
    [InlineData("1645", "mine objHoneyComb clock objLayer")] // belts that go by the clock
    [InlineData("1257", "positive-egg Health_4 objLayer")] // eggs
    [InlineData("1", "")] // nothing but sweets
    public void In_a_level_the_pages_begin_with_the_things_on_its_board(string level, string things)
    {
        GameStart.OpenLevel(level);
        while (Board.Instance == null || Board.Instance.Document is null)
            Stage.Step();
        Stage.Run(2);
        Assert.Equal($"{things} howto-1 howto-2 howto-3 howto-4 howto-5 howto-6".Trim(), Pages());

        // A level that can't be read has only the usual pages.
        Board.Instance!.Document = new LevelDocument(
            System.Xml.Linq.XDocument.Parse("<Level><Objectives>maybe</Objectives></Level>")
        );
        Assert.StartsWith("howto-1", Pages(), StringComparison.Ordinal);

        static string Pages() =>
            string.Join(
                ' ',
                ScreenStack.Instance.OpenScreen("HowToPlay")!.Require<HowToPlay>().Pages.Select(page => page.Picture)
            );
    }

    /// <summary>Opens the window where the loading screen has these tips.</summary>
    /// <param name="orders">For each tip its page in the window; -1 if it is none of its pages.</param>
    private HowToPlay Open(params int[] orders)
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        var tips = GameUIController.Instance.LoadingHintScreen!.Require<LoadingHint>().AllTips;
        tips.Clear();
        tips.AddRange(orders.Select(order => new GameTip { Picture = $"howto-{order}", PageInHowToPlay = order }));
        return ScreenStack.Instance.OpenScreen("HowToPlay")!.Require<HowToPlay>();
    }

    /// <summary>The page that is shown, and the buttons that lead on from it: "howto-2 back next".</summary>
    private static string State(HowToPlay pages)
    {
        var state = pages.PageImage!.Sprite;
        if (pages.PreviousButton!.Interactable)
            state += " back";
        if (pages.NextButton!.Interactable)
            state += " next";
        return state;
    }
}
