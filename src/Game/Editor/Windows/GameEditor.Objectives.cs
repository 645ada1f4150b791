using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player has to do.</summary>
public sealed partial class GameEditor
{
    /// <summary>Orders in the order in which they are listed; some always ask for all there is.</summary>
    private static readonly (int Id, string Text)[] OrderRows =
    [
        (OrderId.Candy1, "Blue"), (OrderId.Candy2, "Orange"), (OrderId.Candy3, "Cream"), (OrderId.Candy4, "Yellow"), (OrderId.Candy5, "Green"), (OrderId.Candy6, "Red"),
        (OrderId.Candy7, "Pink"), (OrderId.SurprisePower, "SurPower"), (OrderId.Licorice, "Tin"), (OrderId.HoneyJar, "HoneyComb"), (OrderId.Cherry, "Collectible"),
        (OrderId.PartyPack, "Partypack"), (OrderId.ColourDiamond, "Ice Bag"), (OrderId.Cone, "Decorative"), (OrderId.SixLayer, "SixLayer"), (OrderId.Parachute, "Parachute"),
        (OrderId.IceCream, "IceCream"), (OrderId.CandyBag, "Candybag"), (OrderId.Butterfly, "Butterfly"), (OrderId.PretzelJar, "PretzelJar"), (OrderId.SpreadJam, "SpreadCloude"),
        (OrderId.Cage, "OpenClose"), (OrderId.Mine, "StoveMine"), (OrderId.Oven, "EMOpenClose"), (OrderId.BigBombRing, "BigBomb"), (OrderId.Popsicle, "PopSicle"),
        (OrderId.Cookie, "Cookie"), (OrderId.HiddenObject, "HiddenObj"), (OrderId.WobbleToy, "WobbleToy"), (OrderId.PowerBreaker, "PowerBreak"), (OrderId.Gift, "Gift"),
        (OrderId.Pineapple, "Pineapple"), (OrderId.BigWorm, "BigWorm"), (OrderId.LockerCake, "LockerCake"), (OrderId.Lock, "LockObj"), (OrderId.BigBomb, "Big Bomb"),
        (OrderId.ShapedHoneycomb, "ShapedHC"), (OrderId.FrozenFruit, "FrozenFruit"), (OrderId.ColourShell, "ColorShell"), (OrderId.JamSlice, "JamSlice"), (OrderId.GoodBug, "BugPos"),
    ];

    /// <summary>Some orders have no row: only opened levels have them.</summary>
    internal static string OrderName(int id) => Array.Find(OrderRows, row => row.Id == id).Text ?? $"Order {id}";

    private static readonly HashSet<string> ObjectiveFields =
    [
        nameof(score), nameof(ingredient), nameof(princess), nameof(shapedHC), nameof(ringggUsed), nameof(newringggUsed), nameof(jelly), nameof(stone), nameof(flower), nameof(boss1),
        nameof(boss2), nameof(order), nameof(ProbabilityByMove), nameof(fillPrincess), nameof(doubleLayerPrincess), nameof(onFireOne), nameof(onFireTwo), nameof(isCone), nameof(bears),
        nameof(fillBears), nameof(doubleLayerBears), nameof(worms), nameof(BossAttackIceCreamHealth), nameof(Boss2AttackIceCreamHealth), nameof(rocket2x2Health), nameof(rocket3x3Health),
        nameof(isPrincessObj), nameof(lap), nameof(rocket2x2HealthValue), nameof(rocket3x3HealthValue), nameof(totalMatchForOnFire), nameof(targetIngredient), nameof(ingredientEntryCol),
        nameof(ingredientExitCol), nameof(CookiesEntryCol), nameof(CandybagEntryCol), nameof(diamondExitCol), nameof(blueDiamondEntryCol), nameof(orangeDiamondEntryCol),
        nameof(purpleDiamondEntryCol), nameof(yellowDiamondEntryCol), nameof(greenDiamondEntryCol), nameof(redDiamondEntryCol), nameof(pinkDiamondEntryCol), nameof(Orders), nameof(OrdersSeen), nameof(OrdersCount),
        nameof(OrdersProb), nameof(princessX), nameof(princessY), nameof(princessRow), nameof(princessCol), nameof(customDesign), nameof(flipShape), nameof(shapedHCX), nameof(shapedHCY),
        nameof(shapedHCRow), nameof(shapedHCCol), nameof(shapedHCColor), nameof(shapedHCCount), nameof(customShapedHC), nameof(ringggX), nameof(ringggY), nameof(ringggRow), nameof(ringggCol),
        nameof(ringggCandyId), nameof(ringggCandyCount), nameof(customRinggg), nameof(newringggX), nameof(newringggY), nameof(newringggRow), nameof(newringggCol), nameof(newringggCandyId),
        nameof(newringggCandyCount), nameof(customnewRinggg), nameof(newRingggPowerList), nameof(newRingggPowerProb), nameof(bigBombX), nameof(bigBombY), nameof(bigBombShape),
        nameof(bigBombColumn), nameof(bearsX), nameof(bearsY), nameof(bearsRow), nameof(bearsCol), nameof(customBears), nameof(flipShapeBears), nameof(byMoveInterval),
        nameof(ColorToDisplayProbByMove), nameof(ColorToDisplayForBoss), nameof(ColorToDisplayForBoss2), nameof(ColorToDisplayProbForBoss), nameof(ColorToDisplayProbForBoss2),
        nameof(coneX), nameof(coneY), nameof(coneRow), nameof(coneCol), nameof(coneVariationId), nameof(customCone),
    ];

    private Vector2 orderScroll;

    private void ObjectiveWindow()
    {
        if (Press(30, 300, 80, "Reset"))
        {
            // Birds, cakes, cones and bombs go from the board with their goals.
            Leave(() =>
            {
                Restore(ObjectiveFields.Contains);
                targetScore = "1000";
            });
        }

        if (Press(145, 300, 80, "Menu")) OpenPanel();
        if (Press(260, 300, 80, "Bosses")) Open(EditorScreen.MainBossScreen);
        if (Press(372, 300, 80, "Ice Cake")) Open(EditorScreen.ringggScreen);
        if (Press(372, 260, 80, "BigBomb")) Open(EditorScreen.newringggScreen);
        if (Press(260, 260, 80, "Cones")) Open(EditorScreen.coneScreen);
        if (Toggle(5, 5, 100, ref ingredient, "Ingredient"))
        {
            Objective(5, "Count", ref targetIngredient, 10);
            Objective(60, "Entry", ref ingredientEntryCol, 50);
            Objective(115, "Exit", ref ingredientExitCol, 50);
        }

        Toggle(5, 70, 100, ref jelly, "Snow");
        Toggle(5, 95, 100, ref stone, "Wallnut");
        Toggle(120, 120, 75, ref flower, "Ice Tray");
        if (Toggle(120, 95, 60, ref boss1, "Boss")) Field(180, 95, 50, ref bossHealthCount1, 3);
        if (Toggle(120, 70, 60, ref boss2, "Boss2")) Field(180, 70, 50, ref bossHealthCount2, 3);
        if (Toggle(5, 120, 100, ref order, "Order")) Scroll(new GuiArea(5, 145, 240, 150), new Vector2(236, OrderRows.Length * 25), ref orderScroll, OrderList);
        if (Press(180, 20, 70, "ByMove")) Open(EditorScreen.ProbByMoveScreen);
    }

    private static void Objective(float x, string label, ref string text, int most)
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
            if (OrderIcons.OrderIcon(id) is { } icon) Picture(90, y, icon);
            if (!isChosen) continue;
            if (!DocumentWriter.WholeOrders.Contains(id) && id != OrderId.Mine) Field(120, y, 30, OrdersCount, id, 3);
            if (id == OrderId.CandyBag) Field(155, y, 60, ref CandybagEntryCol, 50);
        }
    }
}
