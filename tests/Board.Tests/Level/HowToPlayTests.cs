using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>The pages of "How to play", and the layout of help screens.</summary>
public sealed class HowToPlayTests : StageTest
{
    private HowToPlay Open(params int[] orders)
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        var tips = GameUIController.instance.loadingHintScreen!.Require<LoadingHint>().LoadingHintsDetailsList;
        tips.Clear();
        tips.AddRange(orders.Select(order => new LoadingHintDetails { ImgToSet = $"howto-{order}", HowtoPlayOrderId = order }));
        return StackManager.instance.SpawnUIScreen("HowToPlay")!.Require<HowToPlay>();
    }

    private static string State(HowToPlay pages) =>
        $"{pages._imgToSet!.Sprite} {pages.previousButton!.Interactable} {pages.nextButton!.Interactable}";

    [Fact]
    public void Pages_come_in_their_order_and_the_loading_screen_keeps_its_tips()
    {
        var pages = Open(3, -1, 1, 2);
        Assert.Equal("howto-1 False True", State(pages));
        pages.OnNextButton();
        Assert.Equal("howto-2 True True", State(pages));
        pages.OnNextButton();
        pages.OnNextButton();
        Assert.Equal("howto-3 True False", State(pages));
        pages.OnPreviousButton();
        pages.OnPreviousButton();
        Assert.Equal("howto-1 False True", State(pages));
        Assert.Equal(4, GameUIController.instance.loadingHintScreen!.Require<LoadingHint>().LoadingHintsDetailsList.Count);
    }

    /// <summary>What the tips from the seventh on speak of.</summary>
    private static readonly Dictionary<string, Func<GamePlay, bool>> Told = new()
    {
        ["help_licorice"] = Has(ObjectKind.Licorice),
        ["help_mines"] = Has(ObjectKind.Mine),
        ["help_flowers"] = Has(ObjectKind.Flower),
        ["help_oven"] = Has(ObjectKind.Oven),
        ["help_pineapple"] = Has(ObjectKind.Pineapple),
        ["help_cage"] = Has(ObjectKind.Cage),
        ["help_party_pack"] = Has(ObjectKind.PartyPack),
        ["help_pretzels"] = board => board.PretzelJars.jarContainer.Count > 0,
        ["help_cookie_jar"] = Has(ObjectKind.FruitBasket),
        ["help_trays"] = board => board.Trays.flowerContainer.Count > 0,
        ["help_ring"] = board => board.Rings.groupOfRinggg.Count > 0,
        ["help_popsicle"] = board => board.Popsicles.iceCreamBlocksList.Count > 0,
        ["help_big_bomb"] = board => board.BigBombs.bigBombBlocksList.Count > 0,
        ["help_locker_cake"] = Has(ObjectKind.LockerCake),
        ["help_candy_bag"] = Has(ObjectKind.CandyBag),
        ["help_thick"] = board => Cells(board).Any(cell => CellLook.Of(cell._BlockType) is { Hits: > 1 } or { JellyCount: > 1 }),
    };

    private static IEnumerable<BlockManager> Cells(GamePlay board) => board._BlockList.SelectMany(row => row);

    private static Func<GamePlay, bool> Has(int kind) => board => Cells(board).Any(cell => GamePlay.HoldsKind(cell, kind));

    /// <summary>The road has been put in another order before, and the tips were forgotten.</summary>
    [Fact]
    public void The_loading_screen_explains_what_the_level_has()
    {
        foreach (var tip in GameData.Load<LoadingHintData>("LoadingHints")!.LoadingHintsDetailsList.Where(tip => tip.HowtoPlayOrderId < 0))
            foreach (var level in tip.LevelNo.Split(','))
            {
                Stage.Dispose();
                Stage = new Stage(StageOptions.Test);
                LevelScene.Open(level);
                Stage.Run(0.1f);
                Assert.True(Told[tip.DescToSet](GamePlay.instance!), $"Level {level}: {tip.DescToSet}");
            }
    }

    [Fact]
    public void Without_a_page_both_buttons_are_dim()
    {
        var pages = Open(-1);
        Assert.EndsWith("False False", State(pages), StringComparison.Ordinal);
        pages.OnNextButton();
        pages.OnPreviousButton();
    }

    [Fact]
    public void The_box_of_powers_takes_its_place_later_and_then_turns_with_the_window()
    {
        var box = new SceneObject("Power-Container");
        box.Add<CustomAnchorSetterHelp>().Position_L = new System.Numerics.Vector2(7, 7);
        Assert.Equal(0, box.AnchoredPosition.X);
        Stage.Run(0.7f);
        Assert.Equal(new System.Numerics.Vector2(30, -150), box.AnchoredPosition);
        OrientationDetector.instance.currentOrientation = OrientationDetector.LandscapeLeft;
        OrientationDetector.instance.ChangeOrientation();
        Assert.Equal(new System.Numerics.Vector2(7, 7), box.AnchoredPosition);
    }
}
