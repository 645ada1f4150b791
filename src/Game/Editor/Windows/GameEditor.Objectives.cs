using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for what the player has to do.</summary>
public sealed partial class GameEditor
{
    /// <summary>The orders that can be chosen, in the order of the list.</summary>
    private static readonly (int Id, string Text)[] OrderRows =
    [
        (OrderId.Sweet1, "Blue"), (OrderId.Sweet2, "Orange"), (OrderId.Sweet3, "Cream"), (OrderId.Sweet4, "Yellow"), (OrderId.Sweet5, "Green"), (OrderId.Sweet6, "Red"),
        (OrderId.Sweet7, "Pink"), (OrderId.GiftBox, "SurPower"), (OrderId.Licorice, "Tin"), (OrderId.HoneyJar, "HoneyComb"), (OrderId.Cherry, "Collectible"),
        (OrderId.PartyPack, "Partypack"), (OrderId.IceBag, "Ice Bag"), (OrderId.Cone, "Decorative"), (OrderId.LayerStack, "SixLayer"), (OrderId.Cloud, "Parachute"),
        (OrderId.IceCream, "IceCream"), (OrderId.CandyBag, "Candybag"), (OrderId.Butterfly, "Butterfly"), (OrderId.PretzelJar, "PretzelJar"), (OrderId.SpreadJam, "SpreadCloude"),
        (OrderId.Cage, "OpenClose"), (OrderId.Mine, "StoveMine"), (OrderId.Oven, "EMOpenClose"), (OrderId.BigBombRing, "BigBomb"), (OrderId.Popsicle, "PopSicle"),
        (OrderId.Cookie, "Cookie"), (OrderId.HiddenObject, "HiddenObj"), (OrderId.WobbleToy, "WobbleToy"), (OrderId.PowerBreaker, "PowerBreak"), (OrderId.Gift, "Gift"),
        (OrderId.Pineapple, "Pineapple"), (OrderId.BigWorm, "BigWorm"), (OrderId.LockerCake, "LockerCake"), (OrderId.Lock, "LockObj"), (OrderId.BigBomb, "Big Bomb"),
        (OrderId.Honeycomb, "ShapedHC"), (OrderId.FrozenFruit, "FrozenFruit"), (OrderId.ShelledLicorice, "ColorShell"), (OrderId.JamSlice, "JamSlice"), (OrderId.GoodBug, "BugPos"),
    ];

    /// <summary>
    /// What designers call an order. Some have no row, and are only in levels that were made elsewhere.
    /// </summary>
    internal static string OrderName(int id) => Array.Find(OrderRows, row => row.Id == id).Text ?? $"Order {id}";

    /// <summary>
    /// What the window's reset gives back. Birds, cakes, cones and bombs go from the board with their goals.
    /// </summary>
    private static readonly HashSet<string> ObjectiveFields =
    [
        // Goals
        nameof(HasScoreGoal), nameof(HasJellyGoal), nameof(HasStoneGoal), nameof(HasTrayGoal), nameof(HasBirdGoal),
        // Orders
        nameof(HasOrders), nameof(Orders), nameof(OrdersSeen), nameof(OrderCounts), nameof(OrderChances),
        // Ingredients and other things that enter
        nameof(HasIngredientGoal), nameof(IngredientCount), nameof(IngredientEntryColumns), nameof(IngredientExitColumns), nameof(FlowerEntryColumns),
        nameof(CandyBagEntryColumns), nameof(IceBagExitColumns), nameof(BlueIceBagEntryColumns), nameof(OrangeIceBagEntryColumns), nameof(PurpleIceBagEntryColumns),
        nameof(YellowIceBagEntryColumns), nameof(GreenIceBagEntryColumns), nameof(RedIceBagEntryColumns), nameof(PinkIceBagEntryColumns),
        // Colours by move
        nameof(HasColourStages), nameof(StageCount), nameof(StageEnds), nameof(StageWeights),
        // Bosses
        nameof(HasFirstBoss), nameof(HasSecondBoss), nameof(HasFirstFireCondition), nameof(HasSecondFireCondition), nameof(HasBears), nameof(AreBearCellsFilled),
        nameof(IsBearCoverDouble), nameof(HasWorms), nameof(HasFirstBossColours), nameof(HasSecondBossColours), nameof(HasSmallRocketDamage),
        nameof(HasLargeRocketDamage), nameof(SmallRocketDamage), nameof(LargeRocketDamage), nameof(MatchesForFire), nameof(BearRows), nameof(BearColumns),
        nameof(BearShapes), nameof(BearWidths), nameof(HasBearShape), nameof(IsBearFlipped), nameof(FirstBossColours), nameof(SecondBossColours),
        nameof(FirstBossColourDamage), nameof(SecondBossColourDamage),
        // Objects of several cells
        nameof(HasBirds), nameof(HasHoneycombs), nameof(HasRings), nameof(HasBigBombRings), nameof(AreBirdCellsFilled), nameof(IsBirdGlassDouble), nameof(HasCones),
        nameof(BirdRows), nameof(BirdColumns), nameof(BirdShapes), nameof(BirdWidths), nameof(HasBirdShape), nameof(IsBirdFlipped), nameof(HoneycombRows),
        nameof(HoneycombColumns), nameof(HoneycombShapes), nameof(HoneycombWidths), nameof(HoneycombColours), nameof(HoneycombCounts), nameof(HasHoneycombShape),
        nameof(RingRows), nameof(RingColumns), nameof(RingShapes), nameof(RingWidths), nameof(RingBombColours), nameof(RingBombCounts), nameof(HasRingShape),
        nameof(BigBombRingRows), nameof(BigBombRingColumns), nameof(BigBombRingShapes), nameof(BigBombRingWidths), nameof(BigBombRingBombColours),
        nameof(BigBombRingBombCounts), nameof(HasBigBombRingShape), nameof(BigBombRingSpecials), nameof(BigBombRingSpecialChances), nameof(BigBombRows),
        nameof(BigBombColumns), nameof(BigBombShapes), nameof(BigBombTargetColumns), nameof(ConeRows), nameof(ConeColumns), nameof(ConeShapes), nameof(ConeWidths),
        nameof(ConeVariations), nameof(HasConeShape),
    ];

    private Vector2 orderScroll;

    private void ObjectiveWindow()
    {
        if (Press(30, 300, 80, "Reset"))
            Leave(ResetObjectives);
        if (Press(145, 300, 80, "Menu"))
            OpenPanel();
        if (Press(260, 300, 80, "Bosses"))
            Open(EditorScreen.Bosses);
        if (Press(372, 300, 80, "Ice Cake"))
            Open(EditorScreen.Rings);
        if (Press(372, 260, 80, "BigBomb"))
            Open(EditorScreen.BigBombRings);
        if (Press(260, 260, 80, "Cones"))
            Open(EditorScreen.Cones);
        if (Toggle(5, 5, 100, ref HasIngredientGoal, "Ingredient"))
        {
            IngredientField(5, "Count", ref IngredientCount, 10);
            IngredientField(60, "Entry", ref IngredientEntryColumns, 50);
            IngredientField(115, "Exit", ref IngredientExitColumns, 50);
        }

        Toggle(5, 70, 100, ref HasJellyGoal, "Snow");
        Toggle(5, 95, 100, ref HasStoneGoal, "Wallnut");
        Toggle(120, 120, 75, ref HasTrayGoal, "Ice Tray");
        if (Toggle(120, 95, 60, ref HasFirstBoss, "Boss"))
            Field(180, 95, 50, ref FirstBossHealth, 3);
        if (Toggle(120, 70, 60, ref HasSecondBoss, "Boss2"))
            Field(180, 70, 50, ref SecondBossHealth, 3);
        if (Toggle(5, 120, 100, ref HasOrders, "Order"))
            Scroll(new GuiArea(5, 145, 240, 150), new Vector2(236, OrderRows.Length * 25), ref orderScroll, OrderList);
        if (Press(180, 20, 70, "ByMove"))
            Open(EditorScreen.ColourStages);
    }

    private void ResetObjectives()
    {
        Restore(ObjectiveFields.Contains);
        TargetScore = UsualTarget;
    }

    private static void IngredientField(float x, string label, ref string text, int most)
    {
        Label(x, 20, 50, label);
        Field(x, 35, 50, ref text, most);
    }

    private void OrderList()
    {
        foreach (var (row, (id, text)) in OrderRows.Index())
        {
            var y = row * 25;
            var isChosen = Toggle(0, y, 88, Orders, id, text);
            if (OrderIcons.OrderIcon(id) is { } icon)
                Picture(90, y, icon);
            if (!isChosen)
                continue;
            // The others ask for all there is.
            if (!WholeOrders.Contains(id) && id != OrderId.Mine)
                Field(120, y, 30, OrderCounts, id, 3);
            if (id == OrderId.CandyBag)
                Field(155, y, 60, ref CandyBagEntryColumns, 50);
        }
    }
}
