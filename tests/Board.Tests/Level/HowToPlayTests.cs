using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// The window "How to play" with its pages. In a level it begins with the things on the board. The loading screen shows
/// pages, too, as tips.
/// </summary>
public sealed class HowToPlayTests : StageTest
{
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

    /// <summary>
    /// The lessons about them may have been seen months ago, and some things are explained nowhere else. In level 1090
    /// the counters enter from the top, in 1957 bees make the honey jars, in 1645 the belts go by the clock.
    /// </summary>
    /// <param name="things">Pictures of the pages before the usual ones.</param>
    [Theory]
    [InlineData("612", "tube-worm boss objSixLayer")]
    [InlineData("2109", "frog Licorice")]
    [InlineData("1090", "counter_1 water-drop Obj_Frozenfruit objLayer")]
    [InlineData("1957", "HoneyBee-4 shapedHcObj objHoneyComb Health_4")]
    [InlineData("1645", "mine objHoneyComb clock objLayer")]
    [InlineData("1257", "positive-egg Health_4 objLayer")]
    [InlineData("1", "")]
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

    [Fact]
    public void Each_thing_has_a_picture_and_a_lesson()
    {
        var lessons = TaughtThing.FirstLevels();
        Assert.All(TaughtThing.All, thing =>
            Assert.True(
                PictureCatalog.Exists(thing.Picture) && lessons.ContainsKey(thing.Lesson),
                $"{thing.Picture} {thing.Lesson}"
            )
        );
    }

    /// <summary>
    /// Tips name the levels before which they are shown. When a level changes, its tips are easily forgotten.
    /// </summary>
    [Fact]
    public void The_loading_screen_explains_what_the_level_has()
    {
        var hints = GameData.Load<GameTips>("LoadingHints")!.All;
        var pages = hints.Where(hint => hint.PageInHowToPlay >= 0).Select(page => page.Picture).ToHashSet();
        var tips = hints
            .Where(hint => !pages.Contains(hint.Picture))
            .SelectMany(
                tip => tip.Levels.Split(',', StringSplitOptions.RemoveEmptyEntries),
                (tip, level) => (Level: level.ToIntOrDefault(0), Picture: tip.Picture)
            );
        var wrong = tips.Where(one => !Tips.For(one.Level).Exists(tip => tip.Picture == one.Picture))
            .Select(one => $"Level {one.Level}: {one.Picture}")
            .ToList();
        Assert.True(
            wrong.Count == 0,
            $"These levels don't have what their tip shows, or it is taught later. Start the level workshop without a number.\n{string.Join('\n', wrong)}"
        );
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
}
